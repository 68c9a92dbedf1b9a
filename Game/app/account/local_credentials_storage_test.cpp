#include "Game/app/account/local_credentials_storage.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "velmora/files.h"
#include "velmora/test_ports.h"

namespace Game {
namespace {

using namespace Velmora;

struct CredentialsTest : testing::Test {
    static Account Make(uint8_t fill) {
        Account account{.auth = std::vector<uint8_t>(16, fill)};
        account.guid.bytes.fill(fill);
        return account;
    }

    TestFolder home;
    const std::filesystem::path file = home.path / "creds.bin";
    TestClock clock;
    TestLog log;
    AsyncDelaySystem delayer{clock};
};

TEST_F(CredentialsTest, AreKeptAsSoonAsThereIsRoom) {
    const auto full = home.path / "creds.bin.new";  // where a file is written first, nothing can be
    std::filesystem::create_directory(full);
    LocalCredentialsStorage storage(home.path, clock, delayer, log);
    EXPECT_EQ(storage.userId(), "");
    storage.Set(Make(3));
    const auto wait = [&] {
        clock.ms += 5000;
        delayer.Execute();
    };
    for (int i = 0; i < 5; ++i) wait();
    EXPECT_FALSE(std::filesystem::exists(file));
    EXPECT_EQ(log.errors.size(), 1);
    EXPECT_EQ(storage.account(), Make(3));

    storage.Set(Make(4));
    std::filesystem::remove(full);
    wait();
    EXPECT_EQ(LocalCredentialsStorage(home.path, clock, delayer, log).account(), Make(4));
    EXPECT_EQ(std::filesystem::file_size(file), 33);

    storage.Delete();
    EXPECT_FALSE(std::filesystem::exists(file));
    EXPECT_FALSE(storage.account().isSet());
    EXPECT_NE(storage.userId(), "");
}

TEST_F(CredentialsTest, AreReadWhateverTheirVersionAndKeptIfTheyCannotBe) {
    std::ofstream(file) << "?" << std::string(32, '\7') << "more";
    EXPECT_EQ(LocalCredentialsStorage(home.path, clock, delayer, log).account(), Make(7));

    std::ofstream(file) << std::string(32, '\7');
    LocalCredentialsStorage storage(home.path, clock, delayer, log);
    EXPECT_FALSE(storage.account().isSet());
    storage.Set(Make(1));
    storage.Set(Make(2));
    EXPECT_EQ(LocalCredentialsStorage(home.path, clock, delayer, log).account(), Make(2));
    EXPECT_EQ(Files::Read(home.path / "creds.2027-01-15.08-00-00.bin"), std::vector<uint8_t>(32, 7));
}

TEST_F(CredentialsTest, SurviveAKillAtAnyMoment) {
    for (int round = 0; round < 10; ++round) {
        const pid_t game = fork();
        if (game == 0) {
            LocalCredentialsStorage storage(home.path, clock, delayer, log);
            for (uint8_t fill = 1;; fill = uint8_t(fill % 200 + 1)) storage.Set(Make(fill));
        }
        while (!std::filesystem::exists(file)) usleep(100);
        usleep(useconds_t(round * 499));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        const Account account = LocalCredentialsStorage(home.path, clock, delayer, log).account();
        ASSERT_TRUE(account.isSet());
        EXPECT_EQ(account, Make(account.auth[0]));
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace Game
