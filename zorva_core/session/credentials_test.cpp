#include "zorva_core/session/credentials.h"
#include "velmora/errors.h"

#include <gtest/gtest.h>

namespace Zorva {
namespace {

TEST(Credentials, SecretText) {
    const ZorvaCredentials v4{{{1, 2, 3}}, {0xAB, 0x01}, {.address = {10, 0, 0, 7}, .port = 65535}};
    EXPECT_TRUE(v4.ToSecretText().ends_with("|AB01|10.0.0.7|65535"));
    const ZorvaCredentials v6{{{9}}, {}, {.address = {0x20, 0x01, 0x0D, 0xB8}, .port = 1, .isV6 = true}};
    for (const auto& credentials : {v4, v6, ZorvaCredentials()})
        EXPECT_EQ(ZorvaCredentials::Parse(credentials.ToSecretText()), credentials);

    EXPECT_EQ(ZorvaCredentials::Parse("nothing"), ZorvaCredentials());
    EXPECT_EQ(ZorvaCredentials::Parse("|ab01"), (ZorvaCredentials{.auth = {0xAB, 0x01}}));
    for (const char* text : {"?|", "|xy", "||10.0.0", "||10.0.0.7|65536", "||10.0.0.7|"})
        EXPECT_THROW(ZorvaCredentials::Parse(text), Error) << text;
}

}  // namespace
}  // namespace Zorva
