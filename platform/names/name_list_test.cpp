#include "platform/names/name_list.h"

#include <gtest/gtest.h>

#include "platform/names/pools.h"
#include "platform/names/sound_name.h"

namespace Platform {
namespace {

TEST(NameList, FindsEveryNameAndNoOther) {
    for (const NameList& list : {poolList, soundList}) {
        int names = 0;
        for (std::string_view lines = list.lines.substr(1); !lines.empty(); lines.remove_prefix(lines.find('\n') + 1), ++names) {
            const std::string line(lines.substr(0, lines.find('\n')));
            const size_t blank = line.find(' ');
            const std::string name = line.substr(0, blank);
            EXPECT_EQ(list.CountOf(name), blank == line.npos ? 0 : std::stoi(line.substr(blank))) << name;
            for (const std::string& wrong : {name + "~", "!" + name, name + "."}) EXPECT_EQ(list.CountOf(wrong), -1) << wrong;
        }
        EXPECT_GT(names, 30);
        EXPECT_EQ(list.CountOf(""), -1);
    }
    EXPECT_EQ(soundList.CountOf("weapon_impact_flesh_rnd"), 6);
    EXPECT_EQ(poolList.CountOf("speech.npc_downtown"), 56);
}

}  // namespace
}  // namespace Platform
