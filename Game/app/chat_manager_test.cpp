#include "Game/app/chat_manager.h"

#include "Game/app/account/account_test.h"
#include "Game/language/lang_manager.h"
#include "Game/language/languages.h"
#include "Game/language/local_settings.h"
#include "zorva_core/core/world_of.h"
#include "zorva_core/spaces/chat_message.h"

namespace Game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Zorva::ChatCommand;
using Zorva::ChatError;
using Zorva::ChatMessage;
using Zorva::ChatOutcome;
using Zorva::ChatResponse;
using Zorva::ChatResult;
using Zorva::ChatRoom;
using Zorva::User;
using Zorva::ZorvaWorld;

struct ChatManagerTest : AccountTest {
    ChatManagerTest() {
        server.onChat = [this](const Entity<ChatCommand>& command, Entity<ChatResponse>& response) {
            if (command.Has(ChatCommand::joinDefaultRoom)) asked.push_back("default " + command[ChatCommand::joinDefaultRoom].language);
            if (command.Has(ChatCommand::joinRoom)) asked.push_back("join " + std::to_string(command[ChatCommand::joinRoom].roomId));
            if (command.Has(ChatCommand::sendMessage)) asked.push_back("say " + command[ChatCommand::sendMessage].text);
            if (command.Has(ChatCommand::leaveRoom)) asked.push_back("leave");
            if (command.Has(ChatCommand::getPublicRooms))
                response.Edit(ChatResponse::result).Create().Set(ChatResult::room, {7, "en", 3, 50});
            else if (refusal)
                response.Set(ChatResponse::error, {*refusal});
        };
        app.core.clientSystemContainer().SetSystem(std::shared_ptr<ISystem>(std::shared_ptr<void>(), &chat));
    }

    /// As the server shows it; 0 for none.
    void MoveTo(uint32_t room) {
        rooms().Clear();
        if (room) rooms().Create().Set(ChatRoom::roomId, {room});
        Ticks();
    }
    void StartSession() {
        app.runner->Start();
        ASSERT_TRUE(app.AwaitOnline());
        Ticks();
    }
    void Ticks() {
        for (int frame = 0; frame < 60; ++frame) app.Frame();
    }
    std::vector<std::string> Take(std::vector<std::string>& told) { return std::exchange(told, {}); }
    std::string Stored() {
        return Format("{0} {1} {2}", int(settings.currentChatRoomId), int(settings.lastChatRoomId), int(settings.isChatMuted));
    }
    Space<ChatRoom>& rooms() { return const_cast<Space<ChatRoom>&>(app.core.chat()); }

    std::vector<std::string> asked, heard;
    std::optional<ChatError> refusal;
    AccountApp app{*this};
    LocalSettings settings{app.prefs, englishLanguage};
    LangManager lang{DATA_FOLDER, settings};
    ChatManager chat{app.core, settings, lang};
    QXConnection listener =
        chat.messageReceivedSignal().Bind([this](const ChatLine& line) { heard.push_back(Format("{0}: {1}", line.name, line.msg)); });
};

TEST_F(ChatManagerTest, ThePlayerStaysInTheRoomOfHisChoice) {
    StartSession();
    EXPECT_THAT(Take(asked), ElementsAre("default en"));
    EXPECT_EQ(chat.rooms().at("en").at(0).online, 3);
    EXPECT_EQ(Stored(), "-1 -1 0") << "nobody has chosen to be outside";
    MoveTo(5);
    EXPECT_EQ(Stored(), "5 5 0");

    StartSession();
    EXPECT_THAT(Take(asked), ElementsAre("join 5"));
    EXPECT_EQ(Stored(), "5 5 0");
    for (const ChatError error : {ChatError::RoomIsFull, ChatError::RoomDoesNotExist}) {
        refusal = error;
        StartSession();
        EXPECT_THAT(Take(asked), ElementsAre("join 5", "default en"));
    }
    refusal.reset();

    MoveTo(5);
    chat.Mute();
    Ticks();
    EXPECT_EQ(Stored(), "5 5 0") << "he is still there";
    MoveTo(0);
    EXPECT_EQ(Stored(), "0 5 1");
    Take(asked);
    StartSession();
    EXPECT_THAT(Take(asked), IsEmpty());
    chat.Unmute();
    Ticks();
    EXPECT_THAT(Take(asked), ElementsAre("join 5"));

    const Async<ChatOutcome> unanswered = chat.ChangeRoom(6);
    app.runner->Start();
    EXPECT_EQ(app.Wait(unanswered), ChatError::Internal);
}

TEST_F(ChatManagerTest, WordsGoBothWays) {
    StartSession();
    chat.SendMessage("");
    chat.SendMessage("Hi");
    MoveTo(5);
    EXPECT_THAT(Take(heard), ElementsAre("ui.chat.system_name: ui.chat_error.not_joined"));

    auto& me = WorldOf(app.core).me();
    me.Edit(User::growth)->level = 5;
    chat.SendMessage("Hi");
    Ticks();
    EXPECT_THAT(Take(heard), ElementsAre("ui.chat.system_name: ui.chat_error.level_required"));
    Take(asked);
    me.Edit(User::growth)->level = 6;
    refusal = ChatError::Banned;
    chat.SendMessage("Hi <b>all</b>");
    Ticks();
    EXPECT_THAT(Take(asked), ElementsAre("say Hi <b>all</b>"));
    EXPECT_THAT(Take(heard), ElementsAre("ui.chat.system_name: ui.chat_error.banned"));

    auto& messages = rooms().Ensure(1).Edit(ChatRoom::messages);
    messages.Add(ChatMessage::data, {"Kay", {}, "second", {2000}});
    messages.Add(ChatMessage::data, {"Neo", me[User::auth].id, "first", {1000}});
    Ticks();
    EXPECT_THAT(Take(heard), ElementsAre("Neo: first", "Kay: second"));
}

}  // namespace
}  // namespace Game
