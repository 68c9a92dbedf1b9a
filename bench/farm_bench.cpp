// What a visit to each farm costs somebody of its district, and what cash he finds: he fights all who are there, in the open and without
// perks, and opens what needs no code. Then what the rounds of the arena cost.
#include <cstdio>
#include <vector>
#include "bench/compare.h"
#include "bench/nobody.h"
#include "velmora/random/random_extensions.h"
#include "velmora/test_ports.h"
#include "zorva_core/core/core.h"
#include "zorva_core/rules/field/arena_rounds.h"
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/fight/weapon_rules.h"
#include "zorva_core/rules/field/ground/placement_rules.h"
#include "zorva_core/rules/field/mobs/attackers.h"
#include "zorva_core/rules/field/mobs/mob_rules.h"
#include "zorva_core/rules/map/location_rules.h"
#include "zorva_core/rules/upkeep/world_extensions.h"
#include "zorva_core/scripts/game_nodes.h"
#include "zorva_core/spaces/event.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/input.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/spaces/mob_info.h"
#include "zorva_core/spaces/pin_info.h"
#include "zorva_core/spaces/spawn_info.h"
#include "zorva_core/spaces/user.h"
#include "zorva_core/world/arena.h"

namespace {

using namespace Zorva;

Nobody nobody;

/// What somebody of a district fights with and wears: jacket, trousers, boots, gloves, visor.
struct Gear {
    const char *farm, *weapon, *pistol;  // the last is for what flies
    std::array<const char*, 5> clothes;
    int least = 0, most = 0;  // percent of his health that a visit ought to cost
    int cash = 0;             // that he ought to find
};
constexpr std::array tier1{"jacket_1_v1", "pants_1_v1", "boots_1_v1", "gloves_1_v1", "visor_1_v1"},
    tier2{"jacket_2_v1", "pants_2_v1", "boots_2_v1", "gloves_2_v1", "visor_2_v1"},
    tier3{"jacket_3_v1", "pants_3_v1", "boots_3_v1", "gloves_3_v1", "visor_3_v1"};
constexpr Gear gears[] = {
    {"Loc_D1_Farm1", "kin_bat_1_v1", "kin_pistol_1_v1", tier1, 20, 35, 90},
    {"Loc_D1_Farm2", "kin_bat_1_v1", "kin_pistol_1_v1", tier1, 20, 35, 90},
    {"Loc_D2_Farm1", "kin_axe_2_v1", "en_pistol_2_v1", tier2, 60, 90, 240},
    {"Loc_D2_Farm1", "kin_autorifle_2_v1", "en_pistol_2_v1", tier2, 60, 90, 240},
    {"Loc_D2_Farm2", "kin_axe_2_v1", "en_pistol_2_v1", tier2, 60, 90, 240},
    {"Loc_D2_Farm2", "kin_autorifle_2_v1", "en_pistol_2_v1", tier2, 60, 90, 240},
    {"Loc_D3_Farm1", "kin_bat_3_v1", "en_pistol_3_v1", tier3, 95, 115, 370},
    {"Loc_D3_Farm1", "en_autorifle_3_v1", "en_pistol_3_v1", tier3, 95, 115, 370},
    {"Loc_D3_Farm2", "kin_bat_3_v1", "en_pistol_3_v1", tier3, 95, 115, 370},
    {"Loc_D3_Farm2", "en_autorifle_3_v1", "en_pistol_3_v1", tier3, 95, 115, 370},
    {"Loc_D4_Farm1", "kin_sword_3_v1", "en_pistol_3_v1", tier3, 90, 105, 480},
    {"Loc_D4_Farm1", "en_autorifle_3_v1", "en_pistol_3_v1", tier3, 90, 105, 480},
    {"Loc_D4_Farm2", "kin_sword_3_v1", "en_pistol_3_v1", tier3, 90, 105, 480},
    {"Loc_D4_Farm2", "en_autorifle_3_v1", "en_pistol_3_v1", tier3, 90, 105, 480},
};
// The last three fields stay 0, because the rounds of the arena are printed without figures to aim
// at.
constexpr Gear fighters[] = {{"Loc_Arena_Stage2", "kin_axe_2_v1", "en_pistol_2_v1", tier2},
                             {"Loc_Arena_Stage2", "en_autorifle_3_v1", "en_pistol_3_v1", tier3}};

/// The rules alone, a tick at a time.
class Visitor {
public:
    // Sets up a whole game of its own: first the script nodes and design data, then the world,
    // then the tick that works on it. The seed shifts the time of creation by 977 ms each, so
    // visits differ from each other while the same seed starts from the same moment.
    explicit Visitor(int seed) {
        AddGameNodes(_refs);
        _refs.LoadFrom(builtData);
        // Goes before the world is created, so no task can add to what happens in a visit.
        _refs.tasks.Clear();
        _world.currentTick = {1};
        ZorvaWorldExtensions::Create(_world, {}, {1'800'000'000'000 + seed * 977});
        _space.session.channel = &nobody;
        _tick.Startup();
        Tick();
    }

    struct Visit {
        double lost = 0, seconds = 0, cash = 0;
        int felled = 0, left = 0;
    };
    /// In the arena the waves of a round come one after another.
    Visit Fight(const Gear& gear, uint32_t round = 0) {
        const Entity<PinInfo>* pin = nullptr;
        uint32_t field = 0;
        for (const auto& info : _refs.fields)
            if (info[FieldInfo::ident].name == gear.farm) field = info.Id();
        for (const auto& each : _refs.pins)
            for (const auto& fields : {each[PinInfo::pool].fieldInfos, each[PinInfo::stages].fieldInfos})
                if (std::ranges::count(fields, field)) pin = &each;
        MapExtensions::SetLocation(_world, _world.pins.Ensure(pin->Id()), MapExtensions::CreateLocation(_world, field, *pin, 0), 0);
        _world.input().Set(Input::enter, {_world.MyLocation().Id()});
        Tick();
        _world.MyAgent().Set(Field::presence, {PlayerStatus::Active});

        Visit visit;
        const double most = _world.MyAgent()[Field::health].max;
        const auto& waves = ArenaExtensions::ArenaRounds[round];
        // For round 0 the waves count as used up from the start, so the visit ends with the last
        // enemy in reach of Nearest. For other rounds they begin at the first.
        size_t wave = round ? 0 : waves.size();
        // At 0.1 s a tick this is 300 s, which ends visits in which an enemy can't be reached or
        // felled.
        constexpr int longest = 3000;
        for (int tick = 0, spawned = 0; tick < longest && !_world.MyAgent().Has(Field::corpse); ++tick) {
            // The pause counts from the previous wave, not from its defeat, so waves can overlap.
            // With a pause of 20 the first comes at tick 21. The script is fetched for the current
            // wave before the index moves on.
            if (wave < waves.size() && tick - spawned > int(waves[wave])) Spawn(ArenaExtensions::WaveScript(round, wave++)), spawned = tick;
            const Entity<Field>* foe = Nearest();
            // Without an enemy the visit goes on as long as waves are still to come; the player
            // then just waits.
            if (!foe && wave == waves.size()) break;
            // Healed before each tick, he loses in it what is missing afterwards, and the sum can
            // pass his full health: 30, 50 and 40 out of 100 make 120 %. So the cost of a visit is
            // measured to its end, and he dies only if one tick takes everything.
            _world.MyAgent().Edit(Field::health)->val = int32_t(most);
            if (foe) {
                // Chosen anew each tick, since the nearest enemy may be one that flies, for which
                // he takes the pistol.
                Dress(gear, FieldExtensions::GetMobInfo(*_world.MyField(), *foe).Has(MobInfo::flying) ? gear.pistol : gear.weapon);
                Act(*foe);
            }
            Tick();
            const auto& me = _world.MyAgent();
            visit.lost += most - double(me[Field::health].val);
            // Has to be read after each tick, because the events are counted per tick and not kept
            // by the visit.
            for ([[maybe_unused]] const auto& [event, killed] : _world.events.With(Event::mobKilled)) ++visit.felled;
            visit.seconds += 0.1;
        }
        // 1 if somebody is left to fight, however many they are, so the sum over all visits is the
        // number of unfinished ones.
        visit.left = Nearest() ? 1 : 0;
        visit.cash = CountCash();
        visit.lost = visit.lost / most * 100;
        return visit;
    }

private:
    // One tick of the rules. Inputs set before it are what the player does in it.
    void Tick() {
        ++_space.time.clientTick.value;
        _tick.Execute();
    }
    // Each fighter of the wave gets a random point among those marked for pve. The choice draws on
    // the world's own random numbers, and each fighter is made aggressive.
    void Spawn(const std::string& script) {
        std::vector<const Entity<SpawnInfo>*> points;
        for (const auto& [point, pve] : _world.MyField()->info[FieldInfo::spawnInfoSubspace].With(SpawnInfo::pve)) points.push_back(&point);
        const auto next = [&]() -> const Entity<SpawnInfo>& {
            return *QXRandomExtensions::Element(_world.random[RandomId::Spawn], points);
        };
        for (auto* fighter : FieldExtensions::SpawnAttackers(*_world.MyField(), script, next)) fighter->Ensure(Field::aggressive);
    }
    // Gives 0 for an unknown name, so a misspelt one doesn't stop the run but leads to item 0.
    uint32_t Find(const char* item) const {
        for (const auto& info : _refs.items)
            if (info[ItemInfo::ident].name == item) return info.Id();
        return 0;
    }
    /// Nothing wears out, and no shot is missing but for reloading.
    void Dress(const Gear& gear, const char* with) {
        auto bag = _world.me().Edit(User::equipment);
        const uint32_t weapon = Find(with);
        const auto& info = _refs.items[weapon];
        // A copy, because slot 0 is overwritten below. The charge carries over only while the
        // weapon stays the same: with 5 of 12 shots left it stays at 5, but after a change to the
        // pistol and back it is 12 again.
        const InventoryStack held = bag[0];
        const uint16_t charge = held.itemId == int(weapon) ? held.charge : uint16_t(info[ItemInfo::charge].capacity);
        bag.Set(
            0,
            {.itemId = int16_t(weapon), .count = 1, .charge = charge, .damage = uint16_t(info[ItemInfo::damage].med), .durability = 100});
        for (const char* piece : gear.clothes) {
            const uint32_t id = Find(piece);
            const auto& dress = _refs.items[id];
            // A piece goes into the slot numbered like its body part, and slot 0 is the weapon's.
            // Armor and damage take the middle value of the design data instead of a rolled one.
            bag.Set(size_t(dress[ItemInfo::dress].part),
                    {.itemId = int16_t(id), .count = 1, .armor = uint16_t(dress[ItemInfo::armor].med), .durability = 100});
        }
    }
    // Adds up the cash lying in the field's inventories after the fight, without opening them.
    // Whatever has a cypher is left out, as it needs a code.
    double CountCash() const {
        uint32_t cash = 0;
        for (const auto& [chest, things] : _world.MyField()->With(Field::inventory))
            for (size_t i = 0; i < things.Size() && !chest.Has(Field::cypher); ++i)
                if (things[i].itemId == int(ItemId::Creds)) cash += things[i].count;
        return cash;
    }
    // The closest living agent that can be attacked and is hostile to the player, or null if there
    // is none. At equal distance the one found first stays.
    const Entity<Field>* Nearest() const {
        const Arena& field = *_world.MyField();
        const auto& me = _world.MyAgent();
        const Entity<Field>* nearest = nullptr;
        for (const auto& other : field)
            if (other.Has(Field::agent) && other[Field::health].val > 0 && AttackExtensions::CanBeAttacked(other) &&
                AttackExtensions::IsHostileTo(me, other) &&
                (!nearest || FieldExtensions::DistanceTo(me, other) < FieldExtensions::DistanceTo(me, *nearest)))
                nearest = &other;
        return nearest;
    }
    // Sets at most one input for the tick, in this order: reload an empty weapon, attack an enemy
    // in sight and range, otherwise walk towards him.
    void Act(const Entity<Field>& foe) {
        const Arena& field = *_world.MyField();
        const auto& me = _world.MyAgent();
        const auto weapon = AttackExtensions::GetWeapon(field, me);
        auto& input = _world.input();
        if (weapon.IsDischarged()) return void(input.Set(Input::reload, {}));
        // Both sight and range are needed. An enemy behind a wall is approached even if he is
        // near, along a path for walking, which can differ from the line of a shot.
        const bool isSeen = FieldExtensions::RaycastTo(field, me, foe, NavGridLayer::Shot).isOk;
        if (isSeen && FieldExtensions::DistanceTo(me, foe) <= weapon.Design().range) return void(input.Set(Input::attack, {foe.Id()}));
        std::vector<FixedPoint> path;
        const FixedPoint here = FieldExtensions::GetPosition(me);
        field.grid.Navigate(here, FieldExtensions::GetPosition(foe), NavGridLayer::Walk, path, 4000);
        for (const FixedPoint& next : path) {
            const FixedPoint way = next - here;
            // Points closer than 0.2 count as reached, or he would dither around the one he stands
            // on.
            if (way.Magnitude() < Fixed(0.2)) continue;
            // At most 0.35 a tick and never past the point: 3 units away gives a step of 0.35,
            // 0.25 away one of 0.25. If no point is far enough, no input is set.
            const FixedPoint step = way.Normalized() * std::min(Fixed(0.35), way.Magnitude());
            return void(input.Set(Input::move, {step.x, step.y}));
        }
    }

    // The order matters: the world is built on the design data, and the tick on the space, the
    // world and the chat, so each must stand before what refers to it.
    ErrorPrinter _quiet;
    ZorvaRefsWorld _refs{_quiet};
    ZorvaWorld _world{_refs, _quiet};
    SystemSpace _space{_quiet};
    ChatRealm _chat;
    ZorvaChatOps _chatOps{&_chat, _quiet};
    ClientTick _tick{_space, _world, _chat, _chatOps, nobody, ZorvaEnviroment::Production};
};

}  // namespace

int main() {
    constexpr int visits = 96;
    for (const Gear& gear : gears) {
        Visitor::Visit all;
        // Each visit gets a new Visitor, so nothing carries over from the last. All rows use the
        // same seeds, 0 to 95, which makes their averages comparable.
        for (int i = 0; i < visits; ++i) {
            const auto visit = Visitor(i).Fight(gear);
            all.lost += visit.lost, all.seconds += visit.seconds, all.felled += visit.felled, all.left += visit.left;
            all.cash += visit.cash;
        }
        // The figures to aim at are printed beside the averages and not checked. Unfinished visits
        // are given as a number out of 96, not as an average.
        std::printf("%-13s %-19s %4.0f %% of the health (%3d to %3d), %3.0f creds (%d), %2.0f s, %.1f felled, %d not finished\n", gear.farm,
                    gear.weapon, all.lost / visits, gear.least, gear.most, all.cash / visits, gear.cash, all.seconds / visits,
                    double(all.felled) / visits, all.left);
    }
    // Rounds start at 1, because Fight takes 0 for a farm without waves.
    for (const Gear& gear : fighters)
        for (uint32_t round = 1; round < ArenaExtensions::ArenaRounds.size(); ++round) {
            constexpr int tries = 8;
            double lost = 0, seconds = 0;
            for (int i = 0; i < tries; ++i) {
                const auto visit = Visitor(i).Fight(gear, round);
                lost += visit.lost, seconds += visit.seconds;
            }
            std::printf("Arena, round %2u %-19s %4.0f %% of the health, %2.0f s\n", round, gear.weapon, lost / tries, seconds / tries);
        }
}
