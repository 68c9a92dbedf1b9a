#include "velmora/wire/checksum.h"
#include <gtest/gtest.h>

namespace Velmora {
namespace {

using Bytes = std::vector<uint8_t>;

TEST(Checksum, HasTheValueThatPeersCompute) {
    const Bytes body = {'1', '2', '3', '4', '5', '6', '7', '8', '9'};
    uint32_t reg = ~uint32_t{0};  // bit by bit, without a table
    for (const uint8_t byte : body) {
        reg ^= byte;
        for (int bit = 0; bit < 8; ++bit) reg = reg & 1 ? reg >> 1 ^ 0xEB31D82E : reg >> 1;
    }
    EXPECT_EQ(SkarnChecksum::Compute(body), ~reg);
    EXPECT_EQ(SkarnChecksum::Compute({}), 0);
}

TEST(Checksum, SealsAMessageWithASecret) {
    const Bytes secret = {1, 2, 3, 4};
    SkarnWriteStream out;
    out.WriteU16(7);
    out.WriteString("hello there, this is a longer body");
    SkarnChecksum::WriteChecksum(out, secret);
    Bytes message = out.ToArray();

    SkarnReadStream in(message);
    in.Skip(2);
    EXPECT_TRUE(SkarnChecksum::VerifyChecksum(in, secret));
    EXPECT_EQ(SkarnChecksum::GetRestContentWithoutChecksum(in).size(), message.size() - 6);
    EXPECT_FALSE(SkarnChecksum::Verify(message));
    EXPECT_FALSE(SkarnChecksum::Verify(message, Bytes{1, 2, 3, 5}));
    for (uint8_t& byte : message) {
        byte ^= 0x10;
        EXPECT_FALSE(SkarnChecksum::Verify(message, secret));
        byte ^= 0x10;
    }
    EXPECT_THROW(SkarnChecksum::Verify(Bytes{1, 2, 3}, secret), OutOfRangeError);
    in.Skip(in.Left() - 3);
    EXPECT_THROW(SkarnChecksum::GetRestContentWithoutChecksum(in), OutOfRangeError);
}

}  // namespace
}  // namespace Velmora
