#include "Game/scenes/arena/play/refusals.h"

#include <algorithm>
#include <span>

#include "platform/ui/words.h"
#include "velmora/random/random_extensions.h"

namespace Game {
namespace {

using namespace Velmora;
using Platform::TermPool;
using Zorva::DenyReason, Zorva::MobSpeech;

template <class Reason>
struct Row {
    Reason reason;
    TermPool lines;  // or a term alone
};

constexpr Row<DenyReason> refusals[] = {
    {DenyReason::Locked, "speech.denied"},
    {DenyReason::Cypher, "speech.cypher"},
    {DenyReason::Task1_Stage1_Car, "task1.stage1.car"},
    {DenyReason::Task1_Stage1_Door, "task1.stage1.door"},
    {DenyReason::Task1_Stage2_Exit, "task1.stage2.exit"},
    {DenyReason::Task1_Stage2_Door, "task1.stage2.door"},
    {DenyReason::Task3_Step2_Car, "task3.car.denied"},
    {DenyReason::Task4_Stage2_NextDoor, "task4.exit_door.denied"},
    {DenyReason::Task5_Stage2_ExitDoor, "task4.exit_door.denied"},
    {DenyReason::Task9_Step2_Door, "task9.door.denied"},
    {DenyReason::Task10_Step2_Door, "task10.stage2.door"},
    {DenyReason::Task10_Step2_Exit, "task10.stage2.exit"},
    {DenyReason::Task17_Car, "task17.car"},
    {DenyReason::Task11_Door, "task11.door.denied"},
    {DenyReason::Downtown_Casino_Reply, "speech.casino"},
    {DenyReason::Downtown_PetShop_Reply, "speech.pet_shop"},
    {DenyReason::Downtown_RIVada_Reply, "speech.vv_systems"},
    {DenyReason::Downtown_VisorShop_Reply, "speech.visor_shop"},
    {DenyReason::Downtown_Strip_Reply, "speech.club"},
    {DenyReason::MissionPizza_Step1_Van, "mission_pizza_step1_van.denied"},
    {DenyReason::Task2_Car, "task2.car_denied"},
    {DenyReason::Task22_Step2_Car, "task22.car_denied"},
    {DenyReason::BenchesUntilTask3Step2, "task2.bench_denied"},
    {DenyReason::Task1_Downtown_Shop, "speech.task1.downtown_shop_denied"},
    {DenyReason::Task1_Downtown_Exit, "task1.downtown_exit_denied"},
    {DenyReason::Task1_Club_Exit, "task1.club_exit_denied"},
    {DenyReason::Leaderboard_NotReady, "speech.player.leaderboard_not_ready"},
    {DenyReason::Halloween_ArenaEnterDenied, "speech.halloween_arena.enter_denied"},
    {DenyReason::Halloween_ArenaBackDoorDenied, "speech.halloween_arena.backdoor_denied"},
    {DenyReason::Halloween_ArenaFightDenied, "speech.halloween_arena.fight_denied"},
    {DenyReason::Halloween_ArenaTerminalDenied, "speech.halloween_arena.terminal_denied"},
};
constexpr Row<MobSpeech> replies[] = {
    {MobSpeech::Task10_Swapmy, "task10.swampy_reply"},         {MobSpeech::Task10_Tess, "task10.tess_reply"},
    {MobSpeech::Task10_Keruck, "task10.keruck_reply"},         {MobSpeech::Task18_Victim, "task18.victim_reply"},
    {MobSpeech::Downtown_Strip_Reply, "reply.downtown.strip"}, {MobSpeech::Downtown_Casino_Reply, "reply.downtown.casino"},
    {MobSpeech::Task16_Stage2_Kay, "task16.stage2_kay"},       {MobSpeech::Task16_Stage3_Kay, "task16.stage3_kay"},
};

template <class Reason>
std::string Pick(std::span<const Row<Reason>> rows, Reason reason, std::string_view otherwise, IQXRandom& random) {
    const auto row = std::ranges::find(rows, reason, &Row<Reason>::reason);
    if (row == rows.end()) return std::string(otherwise);
    const int size = row->lines.Size();
    return size ? row->lines[QXRandomExtensions::Index(random, size)] : std::string(row->lines.name);
}

}  // namespace

std::string PickRefusal(DenyReason reason, IQXRandom& random) { return Pick<DenyReason>(refusals, reason, "speech.denied", random); }
std::string PickReply(MobSpeech speech, IQXRandom& random) { return Pick<MobSpeech>(replies, speech, "", random); }

}  // namespace Game
