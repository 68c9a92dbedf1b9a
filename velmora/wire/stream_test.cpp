#include "velmora/wire/stream.h"
#include <gtest/gtest.h>

namespace Velmora {
namespace {

using Bytes = std::vector<uint8_t>;

template <class F>
Bytes Written(F write) {
    SkarnWriteStream out;
    write(out);
    return out.ToArray();
}

TEST(Stream, SignedLebHasItsBytesAndComesBack) {
    const std::pair<int32_t, Bytes> cases[] = {{0, {0x00}},
                                               {-1, {0x7F}},
                                               {63, {0x3F}},
                                               {64, {0xC0, 0x00}},
                                               {-64, {0x40}},
                                               {-65, {0xBF, 0x7F}},
                                               {128, {0x80, 0x01}},
                                               {12345, {0xB9, 0xE0, 0x00}},
                                               {-134217729, {0xFF, 0xFF, 0xFF, 0xBF, 0x7F}},
                                               {INT32_MAX, {0xFF, 0xFF, 0xFF, 0xFF, 0x07}},
                                               {INT32_MIN, {0x80, 0x80, 0x80, 0x80, 0x78}}};
    for (const auto& [value, bytes] : cases) {
        EXPECT_EQ(Written([&](auto& out) { out.WriteILEB(value); }), bytes);
        EXPECT_EQ(SkarnReadStream(bytes).ReadILEB(), value);
    }
}

TEST(Stream, WritesTheBytesThatPeersExpect) {
    EXPECT_EQ(Written([](auto& out) { out.WriteLEB(127), out.WriteLEB(128), out.WriteLEB(UINT32_MAX); }),
              (Bytes{0x7F, 0x80, 0x01, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F}));
    EXPECT_EQ(Written([](auto& out) { out.WriteU16(0x1234), out.WriteU32(0x12345678), out.WriteF32(1); }),
              (Bytes{0x34, 0x12, 0x78, 0x56, 0x34, 0x12, 0, 0, 0x80, 0x3F}));
    EXPECT_EQ(Written([](auto& out) { out.WriteString(""), out.WriteString("\xC3\xA9"); }), (Bytes{0, 2, 0xC3, 0xA9}));
    // Only the low 32 bits of a fixed-point number travel.
    EXPECT_EQ(Written([](auto& out) { out.WriteFixed(Fixed::FromRaw(2147483648)); }), (Bytes{0x80, 0x80, 0x80, 0x80, 0x78}));
}

TEST(Stream, GivesBackWhatWasWritten) {
    const Guid guid{{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16}};
    const std::vector<std::string> names = {"", "Zorva", std::string(600, 'z')};
    const std::vector<uint32_t> ids = {0, 300, UINT32_MAX};
    const std::vector<Fixed> places = {Fixed(-3), Fixed(0.5)};
    const Bytes cells = {0, 255};
    const Bytes bytes = Written([&](SkarnWriteStream& out) {
        out.WriteI8(-1);
        out.WriteI16(-2);
        out.WriteI64(INT64_MIN);
        out.WriteF64(-0.1);
        out.WriteLEB(UINT64_MAX);
        out.WriteGuid(guid);
        out.WriteDateTime(DateTime{});
        out.WriteTick({3000000000});
        out.WriteVarBytes(cells);
        out.WriteList(names);
        out.WriteList(ids);
        out.WriteList(places);
        out.WriteList(cells);
    });
    SkarnReadStream in(bytes);
    EXPECT_EQ(in.ReadI8(), -1);
    EXPECT_EQ(in.ReadI16(), -2);
    EXPECT_EQ(in.ReadI64(), INT64_MIN);
    EXPECT_EQ(in.ReadF64(), -0.1);
    EXPECT_EQ(in.ReadLEB64(), UINT64_MAX);
    EXPECT_EQ(in.ReadGuid(), guid);
    EXPECT_EQ(in.ReadDateTime(), DateTime{});
    EXPECT_EQ(in.ReadTick(), Tick{3000000000});
    EXPECT_EQ(in.ReadVarBytes().size(), cells.size());
    const auto readList = [&]<class T>(std::vector<T> list) {
        in.ReadList(list);
        return list;
    };
    EXPECT_EQ(readList(std::vector<std::string>{"old"}), names);
    EXPECT_EQ(readList(std::vector<uint32_t>{}), ids);
    EXPECT_EQ(readList(std::vector<Fixed>{}), places);
    EXPECT_EQ(readList(Bytes{}), cells);
    EXPECT_EQ(in.Left(), 0);
}

TEST(Stream, NoReadLeavesItsOwnSpan) {
    const Bytes whole = {0x85, 0x00, 'a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'j', 'k', 'l', 'm', 'n', 'o', 'p'};
    const auto span = SkarnSpan(whole).first(4);  // says 5, holds 2 more; the rest belongs to somebody else
    using In = SkarnReadStream;
    void (*const reads[])(In&) = {
        [](In& in) { in.ReadI64(); },
        [](In& in) { in.ReadGuid(); },
        [](In& in) { in.ReadString(); },
        [](In& in) { in.ReadVarBytes(); },
        [](In& in) { in.ReadBytes(5); },
        [](In& in) { in.Skip(SIZE_MAX); },
        [](In& in) { in.ReadCount(); },
        [](In& in) { in.Skip(4), in.ReadU8(); },
        [](In& in) { in.Skip(4), in.ReadLEB(); },
        [](In& in) { in.Skip(4), in.ReadILEB(); },
        [](In& in) {
            std::vector<uint32_t> list;
            in.ReadList(list);
        },
    };
    for (const auto& read : reads) {
        In in(span);
        EXPECT_THROW(read(in), OutOfRangeError) << &read - reads;
    }
}

TEST(Stream, RefusesWhatNoWriterMakes) {
    const Bytes endless(11, 0x80);
    EXPECT_THROW(SkarnReadStream(endless).ReadLEB(), ParseError);
    EXPECT_THROW(SkarnReadStream(endless).ReadILEB(), ParseError);
    EXPECT_THROW(SkarnReadStream(endless).ReadLEB64(), ParseError);
    EXPECT_THROW(SkarnReadStream(Bytes(8, 0x7F)).ReadDateTime(), OutOfRangeError);
    EXPECT_EQ(SkarnReadStream(Bytes{2, 'a', 0xFF}).ReadString(), "a\xEF\xBF\xBD");
}

TEST(Stream, GrowsByDoublingAndKeepsWhatIsThere) {
    SkarnWriteStream out;
    out.WriteU32(1);
    EXPECT_EQ(out.capacity(), 4);
    out.WriteU8(2);
    EXPECT_EQ(out.capacity(), 8);
    EXPECT_EQ(out.ToArray(), (Bytes{1, 0, 0, 0, 2}));
    out.Reset();
    EXPECT_EQ(out.length(), 0);
    EXPECT_EQ(out.capacity(), 8);
}

}  // namespace
}  // namespace Velmora
