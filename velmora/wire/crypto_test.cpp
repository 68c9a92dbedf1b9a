#include "velmora/wire/crypto.h"
#include <gtest/gtest.h>

namespace Velmora {
namespace {

using namespace SkarnCrypto;
using Bytes = std::vector<uint8_t>;

const Guid guid{{0x33, 0x22, 0x11, 0x00, 0x55, 0x44, 0x77, 0x66, 0x88, 0x99, 0xAA, 0xBB, 0xCC, 0xDD, 0xEE, 0xFF}};

TEST(Crypto, HexadecimalGoesBothWays) {
    EXPECT_EQ(ParseHex("0aFf"), (Bytes{0x0A, 0xFF}));
    EXPECT_EQ(ParseHex("abc"), (Bytes{0xAB}));
    EXPECT_EQ(ToHex(Bytes{0x0A, 0xFF}), "0AFF");
    EXPECT_THROW(ParseHex("0g"), ArgumentError);
}

TEST(Crypto, ZBase32GoesBothWays) {
    EXPECT_EQ(ToZBase32(SkarnSpan()), "");
    EXPECT_EQ(ToZBase32(Bytes{0}), "yy");
    EXPECT_EQ(ToZBase32(Bytes{0xF0, 0xBF, 0xC7}), "6n9hq");  // from the published examples
    EXPECT_EQ(ToZBase32(Guid{}), std::string(26, 'y'));
    EXPECT_EQ(GuidFromZ32(ToZBase32(guid)), guid);
    EXPECT_EQ(TryParseGuidFromZ32(ToZBase32(guid)), guid);
    for (const char* wrong : {"Yy", "y y", "yl", "y\xC3\xA9"}) {
        EXPECT_EQ(TryParseZBase32(wrong), std::nullopt) << wrong;
        EXPECT_EQ(TryParseGuidFromZ32(wrong), std::nullopt) << wrong;
        EXPECT_THROW(GuidFromZ32(wrong), ArgumentError) << wrong;
    }
    EXPECT_THROW(GuidFromZ32(std::string(25, 'y')), ArgumentError);
    EXPECT_THROW(TryParseGuidFromZ32(std::string(25, 'y')), ArgumentError);
}

TEST(Crypto, GuidsAndDigests) {
    EXPECT_EQ(ToText(guid), "00112233-4455-6677-8899-aabbccddeeff");
    EXPECT_EQ(ToText(NewGuid())[14], '4');
    EXPECT_NE(NewGuid(), NewGuid());
    EXPECT_EQ(ToHex(MakeAuth(Guid{}, {})), "4AE71336E44BF9BF79D2752E234818A5");
}

}  // namespace
}  // namespace Velmora
