#include "velmora/wire/binary_format.h"
#include <gtest/gtest.h>
#include <limits>

namespace Velmora {
namespace {

using Bytes = std::vector<uint8_t>;

Bytes Body(const Dict& dict) {
    const Bytes bytes = SkarnBinaryFormat::Write(dict, 0);
    return {bytes.begin(), bytes.end() - 4};
}

TEST(BinaryFormat, NamesFrequentKeysByNumber) {
    EXPECT_EQ(Body({}), (Bytes{0x02, 0x00, 0x15, 0x00}));
    EXPECT_EQ(Body({{"id", -5}}), (Bytes{0x02, 0x00, 0x15, 0x01, 0x1E, 0x01, 0x21, 0x05}));
    EXPECT_EQ(Body({{"x", true}}), (Bytes{0x02, 0x00, 0x15, 0x01, 0x12, 0x01, 0x78, 0x03, 0x01}));
}

TEST(BinaryFormat, GivesBackWhatWasWritten) {
    using Limits = std::numeric_limits<int64_t>;
    const List numbers = {0, INT32_MAX, INT32_MIN, 3000000000, Limits::min(), Limits::max(), -0.5};
    const Dict dict = {
        {"notified", numbers}, {"own key", Dict{{"name", "Zorva"}, {"left", nullptr}, {"end", false}}}, {"loot", List{nullptr}}};
    EXPECT_EQ(SkarnBinaryFormat::Read(SkarnBinaryFormat::Write(dict)), dict);
}

TEST(BinaryFormat, ReadsWhatOlderWritersMade) {
    const Bytes old = {1, 0, 22, 5, 5, 0xFF, 7, 0xFE, 0xFF, 9, 0, 0, 0, 0x80, 13, 0, 0, 0x80, 0x3F, 31, 3};
    EXPECT_EQ(SkarnBinaryFormat::Read(old), (List{-1, -2, INT32_MIN, 1.0, 3}));
}

TEST(BinaryFormat, RefusesWhatIsMalformed) {
    using SkarnBinaryFormat::ParseException;
    using SkarnBinaryFormat::Read;
    Bytes bytes = SkarnBinaryFormat::Write({{"name", "Zorva"}});
    EXPECT_THROW(Read(SkarnSpan(bytes).first(bytes.size() - 1)), OutOfRangeError);
    bytes[9] ^= 1;
    EXPECT_THROW(Read(bytes), ParseException);
    EXPECT_THROW(Read(Bytes{3, 0, 0}), ParseException);
    EXPECT_THROW(Read(Bytes{1, 1, 0}), ParseException);
    EXPECT_THROW(Read(Bytes{1, 0, 30, 1}), ParseException);
    EXPECT_THROW(Read(Bytes{1, 0, 0x83, 0x02, 1}), ParseException);  // 256 more than the type of a flag
    EXPECT_THROW(Read(Bytes{1, 0, 21, 1, 3, 1, 0}), ParseException);
    EXPECT_THROW(Read(Bytes{1, 0, 21, 1, 30, 9, 0}), KeyNotFoundError);
    EXPECT_THROW(Read(Bytes{1, 0, 22, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F, 0}), OutOfRangeError);

    Bytes deep = {1, 0};
    for (int i = 0; i < 100000; ++i) deep.insert(deep.end(), {22, 1});
    EXPECT_THROW(Read(deep), ParseException);
}

}  // namespace
}  // namespace Velmora
