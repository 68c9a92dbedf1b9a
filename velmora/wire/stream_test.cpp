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

}  // namespace
}  // namespace Velmora
