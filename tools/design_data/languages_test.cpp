#include "tools/design_data/languages.h"

#include <gmock/gmock.h>

#include <fstream>
#include <sstream>

#include "velmora/test_ports.h"

namespace Zorva::DesignData {
namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;

/// The game's own records, and its texts without some of them.
TEST(Languages, AskForWhatIsNotSaid) {
    const Velmora::TestFolder folder;
    const fs::path& texts = folder.path;
    fs::copy("data/texts/en", texts / "en", fs::copy_options::recursive);
    const auto change = [&](const char* name, std::string_view old, std::string_view wanted) {
        const fs::path file = texts / "en" / name;
        std::stringstream text;
        text << std::ifstream(file).rdbuf();
        std::string all = text.str();
        ASSERT_NE(all.find(old), all.npos);
        std::ofstream(file) << all.replace(all.find(old), old.size(), wanted);
    };
    change("things.json", "\"item.bandaid.name\"", "\"item.bandage.name\"");
    change("people.json", "\"speech.kay.13\"", "\"speech.kay.14\"");
    EXPECT_THAT(JoinLanguage(texts, DATA_FOLDER, "en"),
                ElementsAre("terms.txt: write its text \"speech.kay.13\" in texts/en/people.json",
                            "items.json: 11 \"bandaid\": write its text \"item.bandaid.name\" in texts/en/things.json"));

    change("places.json", "\"tip_0\"", "\"ui.ok_button\"");
    change("story.json", "\"New Face\"", "7");
    EXPECT_THAT(JoinLanguage(texts, DATA_FOLDER, "en"), ElementsAre("screens.json: ui.ok_button: stands in places.json too",
                                                                    "story.json: task.1.name: must be a text in \"quotes\""));
}

}  // namespace
}  // namespace Zorva::DesignData
