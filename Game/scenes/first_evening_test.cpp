#include <sstream>

#include "Game/scenes/arena/arena_scene.h"
#include "Game/scenes/first_steps_test.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/spaces/task.h"
#include "zorva_core/spaces/user.h"

namespace Game {
namespace {

/// Somebody who knows only what the screen shows: he touches what pulses, goes where the arrow points and hits whoever stands in his way.
struct FirstEveningTest : FirstStepsTest {
    Stage& stage() { return device->stage; }
    void Pass(double seconds) {
        for (; seconds > 0; seconds -= 0.02) Frame();
    }
    bool Touch(const std::string& path) {
        if (!stage().Reachable(path)) return false;
        stage().Tap(path);
        Pass(0.5);
        return true;
    }

    /// What pulses and can be touched, or nothing.
    std::string Pulsing() {
        std::istringstream screen(stage().Print());
        std::vector<std::string> names;
        for (std::string line; std::getline(screen, line);) {
            const size_t indent = line.find_first_not_of(' ');
            if (indent == std::string::npos) continue;
            names.resize(indent / 2);
            names.push_back(line.substr(indent, line.find(':') - indent));
            if (!line.ends_with(", pulses")) continue;
            std::string path;
            for (const std::string& name : names) path += (path.empty() ? "" : "/") + name;
            if (stage().Reachable(path)) return path;
        }
        return {};
    }

    void WalkTo(FixedPoint goal) {
        const ZorvaWorld& seen = world();
        std::vector<FixedPoint> way;
        seen.MyField()->grid.Navigate(FieldExtensions::GetPosition(seen.MyAgent()), goal, NavGridLayer::Walk, way, 4000);
        if (way.size() < 2) return Pass(0.3);
        const FixedPoint ahead = (way[1] - way[0]).Normalized() * 60;
        stage().Pull("walk/dpad", Vec2{float(ahead.x - ahead.y), -float(ahead.x + ahead.y)} * 0.7f);
        Pass(0.25);
        stage().Release();
    }

    /// Returns what he did.
    std::string Act() {
        if (const std::string path = Pulsing(); Touch(path)) return path;
        for (const char* path : {"accept_and_play_button", "yes", "skip", "ready", "Rename/ok_button", "dialog/continue", "dialog/0"})
            if (Touch(path)) return path;
        const auto* arena = dynamic_cast<ArenaScenePresenter*>(device->app.flow.scene.get());
        if (!arena || !arena->IsHere() || !stage().Reachable("actions/interact")) {
            Pass(0.3);
            if (++idle < 50) return "wait";
            for (const char* path : {"Map/113/pass", "no", "close"})
                if (Touch(path)) return path;
            return "wait long";
        }
        idle = 0;
        const ArenaWorld& seen = arena->arenaWorld;
        if (seen.currentAttackTarget) {
            stage().Press("actions/attack", 2);
            Pass(0.9);
            stage().Release(2);
            return "fight";
        }
        if (!seen.currentPointerTarget) return Pass(0.3), "no arrow";
        if (seen.currentInteractionTarget == seen.currentPointerTarget) return Touch("actions/interact"), "interact";
        return WalkTo(FieldExtensions::GetPosition((*world().MyField())[seen.currentPointerTarget])), "walk";
    }

    int idle = 0;
};

TEST_F(FirstEveningTest, LeadsThroughTheFirstThreeTasksByWhatTheScreenShows) {
    std::string did;
    for (int i = 0; i < 3000 && idle < 150 && !world().tasks[3].Has(Task::completed); ++i) {
        const std::string next = Act();
        if (!did.ends_with(next + "\n")) did += next + "\n";
    }
    ASSERT_TRUE(world().tasks[3].Has(Task::completed)) << did << device->app.screen() << "\n" << stage().Print();
    for (const TutorType tutor : {TutorType::TakeAllTutor, TutorType::CollectTutor, TutorType::BatTutor, TutorType::PistolTutor,
                                  TutorType::Task2Tutor, TutorType::RidePassTutor, TutorType::Stealth})
        EXPECT_TRUE(device->app.flow.tutorFlags.IsShowed(tutor)) << int(tutor);
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace Game
