#include "zorva_core/ops/chat_ops.h"
#include <gtest/gtest.h>
#include "velmora/errors.h"
#include "velmora/test_ports.h"
#include "velmora/wire/crypto.h"

namespace Zorva {
namespace {

/// A client and its server, which has a realm too.
class ZorvaChatOpsTest : public testing::Test, public AsyncOwner {
protected:
    /// Notes how an operation ended.
    Async<> Follow(Async<ChatOutcome> operation, std::string* end) {
        try {
            const ChatOutcome error = co_await operation;
            *end = error ? "error " + std::to_string(int(*error)) : "done";
        } catch (const CancelledError&) {
            *end = "cancelled";
        }
    }
    Async<> Follow(Async<PublicRooms> operation, std::optional<PublicRooms>* end) { *end = co_await operation; }
    /// One tick of the client, which first gets what has changed on the server. Returns what it sends.
    std::string Tick() {
        SkarnWriteStream packet;
        WriteSpace(packet, server.responses, Extent::Changes);
        packet.WriteU8(0);
        server.AcceptChanges();
        SkarnReadStream in(packet.span());
        ReadSpaces(in, chat);

        ops.Execute();
        SkarnWriteStream out;
        WriteSpace(out, chat.commands, Extent::Changes);
        chat.AcceptChanges();
        ResumeAsync();
        return SkarnCrypto::ToHex(out.span());
    }
    Entity<ChatResponse>& Answer(uint32_t commandId) { return server.responses.Add(ChatResponse::command, {commandId}); }

    TestLog log;
    ChatRealm chat, server;
    ZorvaChatOps ops{&chat, log};
    std::string first, second;
};

TEST_F(ZorvaChatOpsTest, EachOperationEndsWithItsOwnResponse) {
    Follow(ops.JoinDefaultRoom(""), &first);
    Follow(ops.SendMessage(9, "hi"), &second);
    EXPECT_EQ(Tick(), "32010200000205090268690000");
    EXPECT_EQ(Tick(), "");

    Answer(2).Set(ChatResponse::error, {ChatError::Banned});
    EXPECT_EQ(Tick(), "327E00");
    EXPECT_EQ(first, "");
    EXPECT_EQ(second, "error 2");
    Answer(1);
    Tick();
    EXPECT_EQ(first, "done");
}

TEST_F(ZorvaChatOpsTest, AnOldResponseDoesNotAnswerANewCommand) {
    Follow(ops.JoinRoom(9), &first);
    auto& old = Answer(1);
    Tick();
    EXPECT_EQ(first, "done");

    Follow(ops.LeaveRoom(), &second);
    EXPECT_EQ(Tick(), "3202040000");  // 1 is still named
    old.Set(ChatResponse::error, {ChatError::Internal});
    Answer(7);
    Tick();
    EXPECT_EQ(second, "");

    old.Destroy();
    Tick();
    Follow(ops.LeaveRoom(), &first);
    EXPECT_EQ(Tick(), "3201040000");
}

TEST_F(ZorvaChatOpsTest, ANewSessionCancelsWhatTheLastLeftUnanswered) {
    Follow(ops.JoinRoom(9), &first);
    Tick();
    chat.Reset();
    Follow(ops.LeaveRoom(), &second);
    EXPECT_EQ(Tick(), "3201040000");  // ids start again, and no removal is sent
    EXPECT_EQ(first, "cancelled");
    EXPECT_EQ(second, "");
    Answer(1);
    Tick();
    EXPECT_EQ(second, "done");
}

TEST_F(ZorvaChatOpsTest, TheListOfRoomsStaysUpToDate) {
    std::optional<PublicRooms> rooms, failed, empty;
    Follow(ops.GetPublicRooms(), &rooms);
    Follow(ops.GetPublicRooms(), &failed);
    Follow(ops.GetPublicRooms(), &empty);
    auto& room = Answer(1).Edit(ChatResponse::result).Add(ChatResult::room, {7, "en", 3, 50});
    Answer(2).Set(ChatResponse::error, {ChatError::Unavailable}).Edit(ChatResponse::result);
    Answer(3);
    Tick();
    ASSERT_TRUE(rooms && failed && empty);
    EXPECT_EQ(rooms->value()[1][ChatResult::room].online, 3);
    EXPECT_EQ(failed->error, ChatError::Unavailable);
    EXPECT_THROW(failed->value(), InvalidOperationError);
    EXPECT_EQ(empty->error, ChatError::Internal);

    room.Edit(ChatResult::room)->online = 4;
    Tick();
    EXPECT_EQ(rooms->value()[1][ChatResult::room].online, 4);
    server.responses.Clear();
    Tick();
    EXPECT_EQ(rooms->value().Count(), 0);
}

TEST_F(ZorvaChatOpsTest, WithoutARealmEveryOperationIsRefused) {
    ZorvaChatOps alone(nullptr, log);
    std::optional<PublicRooms> rooms;
    Follow(alone.JoinRoom(9), &first);
    Follow(alone.GetPublicRooms(), &rooms);
    EXPECT_EQ(first, "error 1");
    EXPECT_EQ(rooms->error, ChatError::Unavailable);
}

}  // namespace
}  // namespace Zorva
