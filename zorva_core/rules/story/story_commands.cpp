#include "zorva_core/rules/story/story_commands.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/arena.h"

namespace Zorva::StoryCommands {

void EndTimeline(ZorvaWorld& world) { world.me().Remove(User::timeline); }

void EndDialog(ZorvaWorld& world, const Input::DialogEnd& command) {
    auto& me = world.me();
    if (me.Has(User::dialog) && me[User::dialog].dialogId == command.dialog) me.Remove(User::dialog);
    if (Arena* const field = world.MyField()) (*field)[command.target].Remove(Field::dialog);
}

}  // namespace Zorva::StoryCommands
