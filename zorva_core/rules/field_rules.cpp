#include "zorva_core/rules/field_rules.h"
#include "zorva_core/rules/admin/admin_rules.h"
#include "zorva_core/rules/economy/sellers.h"
#include "zorva_core/rules/economy/shop_rules.h"
#include "zorva_core/rules/field/fight/attack_activity.h"
#include "zorva_core/rules/field/fight/attack_rules.h"
#include "zorva_core/rules/field/fight/battle_mode_rules.h"
#include "zorva_core/rules/field/fight/cast_rules.h"
#include "zorva_core/rules/field/fight/damage_rules.h"
#include "zorva_core/rules/field/fight/death_rules.h"
#include "zorva_core/rules/field/fight/lasting_powers.h"
#include "zorva_core/rules/field/fight/super_hit_rules.h"
#include "zorva_core/rules/field/fight/treatment_rules.h"
#include "zorva_core/rules/field/fight/weapon_exchange.h"
#include "zorva_core/rules/field/ground/area_system.h"
#include "zorva_core/rules/field/ground/obstacle_system.h"
#include "zorva_core/rules/field/ground/place_rules.h"
#include "zorva_core/rules/field/ground/prop_rules.h"
#include "zorva_core/rules/field/ground/walking_rules.h"
#include "zorva_core/rules/field/home/bench_placing.h"
#include "zorva_core/rules/field/home/bench_upgrades.h"
#include "zorva_core/rules/field/home/bench_work.h"
#include "zorva_core/rules/field/home/services.h"
#include "zorva_core/rules/field/mobs/aggression_rules.h"
#include "zorva_core/rules/field/mobs/attackers.h"
#include "zorva_core/rules/field/mobs/chase_rules.h"
#include "zorva_core/rules/field/mobs/tense_rules.h"
#include "zorva_core/rules/field/target_activities.h"
#include "zorva_core/rules/field/timed_activities.h"
#include "zorva_core/rules/field_rule.h"
#include "zorva_core/rules/inventory/item_moves.h"
#include "zorva_core/rules/map/cypher_rules.h"
#include "zorva_core/rules/map/enter_rules.h"
#include "zorva_core/rules/map/interact_rules.h"
#include "zorva_core/rules/player/consume_rules.h"
#include "zorva_core/rules/player/implant_rules.h"
#include "zorva_core/spaces/field_info.h"
#include "zorva_core/spaces/pin.h"

namespace Zorva {
namespace {

bool CanCallBackup(Arena& field) { return !field.info.Has(FieldInfo::noBackup); }
/// The last stage of the clinic.
bool IsPoisoned(Arena& field) { return field.info[FieldInfo::ident].name == "Loc_Task16_Stage3"; }
template <LocationRoutine routine>
bool Behaves(Arena& field) {
    return field.info.Has(FieldInfo::behaviour) && field.info[FieldInfo::behaviour].routine == routine;
}
bool IsTense(Arena& field) { return field.world.MyPin()[Pin::tension].value != 0; }

/// Rules run from top to bottom. What lived for one tick goes first; commands come before what they set in motion; a blow is dealt
/// before it is counted, and whoever it kills dies at the end.
constexpr Rule<Arena> rules[] = {
    {"AdminFillCollectionCommandSystem", OnFieldCommand<Input::adminFillCollection, AdminRules::FillCollection>},
    {"RemoveJammerSystem", OnEach<LastingPowers::EndJammer, Field::jammer>},
    {"RemoveControlSystem", OnEach<LastingPowers::EndControl, Field::control>},
    {"RemovePropChangedSystem", EachTick<DropEach<Field::propChanged>>},
    {"RemoveDamageSystem", EachTick<DropEach<Field::damage, Field::reference>>},
    {"ClearActivityCommandSystem", OnFieldCommand<Input::clearActivity, Activities::Clear>},
    {"ObstacleSystem", Make<ObstacleSystem>},
    {"AreaSystem", Make<AreaSystem>},
    {"AddJammedSystem", EachTick<LastingPowers::Jam>},
    {"ShopRollSystem", OnEach<FieldExtensions::RestockShop, Field::shop, Field::cooldown>},
    {"WakeupActivitySystem", OnActivity<ActivityType::Wakeup, Activities::LastFor<24>>},
    {"ShowerActivitySystem", OnActivity<ActivityType::Shower, Activities::TakeShower>},
    {"PassCypherCommandSystem", OnFieldCommand<Input::passCypher, CypherRules::Pass>},
    {"CypherCommandSystem", OnFieldCommand<Input::cypher, CypherRules::Try>},
    {"ConsumeItemCommandSystem", OnFieldCommand<Input::consumeItem, UserExtensions::Consume, CommandPolicy::DontCheckAgent>},
    {"CollectCommandSystem", OnFieldCommand<Input::collect, BenchExtensions::Collect>},
    {"UpgradeCommandSystem", OnFieldCommand<Input::upgrade, BenchExtensions::Upgrade>},
    {"UpgradeVaultCommandSystem", OnFieldCommand<Input::upgradeVault, BenchExtensions::UpgradeVault>},
    {"ShowerCommandSystem", OnFieldCommand<Input::shower, FieldExtensions::Shower>},
    {"MarketCommandSystem", OnFieldCommand<Input::market, Trade::BuyBench>},
    {"KitchenCommandSystem", OnFieldCommand<Input::kitchen, Trade::Cook>},
    {"PharmCommandSystem", OnFieldCommand<Input::pharm, Trade::BuyDrugs>},
    {"BuyBusFoodCommandSystem", OnFieldCommand<Input::buyBusFood, Trade::BuyBusFood>},
    {"VisorShopCommandSystem", OnFieldCommand<Input::visorShop, Trade::BuyVisor>},
    {"TakeAllCommandSystem", OnFieldCommand<Input::takeAll, ItemMoves::TakeAll>},
    {"PutAllCommandSystem", OnFieldCommand<Input::putAll, ItemMoves::PutAll>},
    {"DealerCommandSystem", OnFieldCommand<Input::dealer, Trade::BuyFromDealer>},
    {"VendCommandSystem", OnFieldCommand<Input::vend, Trade::UseMachine>},
    {"BenchPlaceSystem", Make<BenchPlaceSystem>},
    {"ShopCommandSystem", OnFieldCommand<Input::shop, Trade::BuyInShop>},
    {"RollCommandSystem", After<ShopExtensions::SeedShops, OnFieldCommand<Input::roll, ShopExtensions::Roll>>},
    {"IdentifyCommandSystem", OnFieldCommand<Input::identify, BenchExtensions::Identify>},
    {"LearnCommandSystem", OnFieldCommand<Input::learn, PerkExtensions::Learn>},
    {"ImplantCommandSystem", OnFieldCommand<Input::implant, PerkExtensions::Implant>},
    {"DisplantCommandSystem", OnFieldCommand<Input::displant, PerkExtensions::Displant>},
    {"FinishOffCommandSystem", OnFieldCommand<Input::finishOff, DeathRules::FinishOff>},
    {"ChargeCommandSystem", OnFieldCommand<Input::charge, BenchExtensions::Charge>},
    {"ChargerBenchSystem", OnEach<FieldExtensions::RefillCharger, Field::bench, Field::cooldown, Field::charge>},
    {"DepositCommandSystem", OnFieldCommand<Input::deposit, FieldExtensions::Deposit>},
    {"BackupSystem", EachTick<BackupRules::Watch>, CanCallBackup},
    {"ArmorSystem", OnEach<DamageRules::SumArmor, Field::stats, Field::equipment>},
    {"AdminKillAroundSystem", OnFieldCommand<Input::adminKillAround, AdminRules::KillAround>},
    {"CastCommandSystem", OnFieldCommand<Input::cast, CastExtensions::Cast>},
    {"CastSuperHitCommandSystem", OnFieldCommand<Input::castSuperHit, SuperHitExtensions::Cast>},
    {"ReloadActivitySystem", OnActivity<ActivityType::Reload, Activities::Reload>},
    {"AttackActivitySystem", OnActivity<ActivityType::Attack, Activities::Attack>},
    {"WeaponExchangeSystem", EachTick<WeaponExchange::Replace>},
    {"BackupActivitySystem", OnActivity<ActivityType::Backup, BackupRules::Call>},
    {"KnifePunctureSuperHitActivitySystem", OnActivity<ActivityType::CastSuperHitKnifePuncture, SuperHitExtensions::Strike>},
    {"ShockerStunSuperHitActivitySystem", OnActivity<ActivityType::CastSuperHitShockerStun, SuperHitExtensions::Strike>},
    {"FastFistsSuperHitActivitySystem", OnActivity<ActivityType::CastSuperHitFastFists, SuperHitExtensions::Strike>},
    {"BatSmashSuperHitActivitySystem", OnActivity<ActivityType::CastSuperHitBatSmash, SuperHitExtensions::Strike>},
    {"CastStunActivitySystem", OnActivity<ActivityType::CastStun, CastExtensions::Perform>},
    {"CastShieldActivitySystem", OnActivity<ActivityType::CastShield, CastExtensions::Perform>},
    {"CastStealthActivitySystem", OnActivity<ActivityType::CastStealth, CastExtensions::Perform>},
    {"CastJammerActivitySystem", OnActivity<ActivityType::CastJammer, CastExtensions::Perform>},
    {"CastIronFistActivitySystem", OnActivity<ActivityType::CastIronFist, CastExtensions::Perform>},
    {"CastProjectileActivitySystem", OnActivity<ActivityType::CastProjectile, CastExtensions::Perform>},
    {"CastRushActivitySystem", OnActivity<ActivityType::CastRush, CastExtensions::Perform>},
    {"CastStompActivitySystem", OnActivity<ActivityType::CastStomp, CastExtensions::Perform>},
    {"CastControlActivitySystem", OnActivity<ActivityType::CastControl, CastExtensions::Perform>},
    {"StunActivitySystem", OnActivity<ActivityType::Stun, Activities::BeStunned>},
    {"EmoteActivitySystem", EachTick<Activities::EndEmotes>},
    {"JokeActivitySystem", OnActivity<ActivityType::Joke, Activities::LastFor<15>>},
    {"AttackCommandSystem", OnFieldCommand<Input::attack, AttackExtensions::Attack>},
    {"ReloadCommandSystem", OnFieldCommand<Input::reload, AttackExtensions::Reload>},
    {"MaintainBattleModeCommandSystem", OnFieldCommand<Input::maintainBattleMode, BattleModeRules::Maintain>},
    {"BattleModeSystem", EachTick<BattleModeRules::Enter>},
    {"RemoveBattleModeSystem", OnEach<BattleModeRules::Leave, Field::battleMode>},
    {"FieldVelocitySystem", OnEach<FieldExtensions::UpdateVelocity, Field::stats, Field::agent>},
    {"StealthToxicityIncreaseSystem", EachTick<LastingPowers::PoisonSneaker>},
    {"MoveCommandSystem", OnFieldCommand<Input::move, FieldExtensions::Move>},
    {"AggressiveSystem", OnEach<AggressionRules::Hunt, Field::aggressive>},
    {"AgroCastSystem", OnEach<CastExtensions::Plan, Field::agro>},
    {"AgroSystem", OnEach<ChaseRules::Chase, Field::agro>},
    {"MobOriginSystem", OnEach<ChaseRules::GoHome, Field::placement, Field::origin>},
    {"AgroByDamageSystem", OnEach<AggressionRules::TurnOnAttacker, Field::damage, Field::reference>},
    {"AgroByLoudSystem", OnEach<AggressionRules::Startle, Field::loud>},
    {"HesitationSystem", OnEach<AggressionRules::Hesitate, Field::agro>},
    {"AwareSystem", OnEach<AggressionRules::Notice, Field::enemy, Field::aware>},
    {"SleepSystem", OnEach<ChaseRules::Sleep, Field::activity, Field::agent>},
    {"BattleCrySystem", OnEach<AggressionRules::CallAllies, Field::battleCry>},
    {"InterruptActivityByDamageSystem", OnEach<DamageRules::Interrupt, Field::damage, Field::reference>},
    {"BackupRequestSystem", EachTick<BackupRules::Answer>},
    {"PveSystem", Make<PveSystem>},
    {"InteractCommandSystem", OnFieldCommand<Input::interact, FieldExtensions::Interact>},
    {"LootActivitySystem", OnEach<Activities::OpenLock, Field::progress, Field::reference>},
    {"ChargeEndActivitySystem", OnActivity<ActivityType::ChargeEnd, Activities::TakeCharge>},
    {"RecycleCommandSystem", OnFieldCommand<Input::recycle, BenchExtensions::Recycle>},
    {"RepairCommandSystem", OnFieldCommand<Input::repair, BenchExtensions::Repair>},
    {"PaintCommandSystem", OnFieldCommand<Input::paint, BenchExtensions::Paint>},
    {"Task16ZoneDamageSystem", Make<Task16ZoneDamageSystem>, IsPoisoned},
    {"DamageSystem", OnEach<DamageRules::Apply, Field::damage, Field::reference>},
    {"RemoveShieldSystem", OnEach<LastingPowers::EndShield, Field::shield>},
    {"RemoveInvincibleSystem", OnEach<LastingPowers::EndAfter<Field::Invincible>, Field::invincible>},
    {"RemoveInvisibleSystem", OnEach<LastingPowers::EndAfter<Field::Invisible>, Field::invisible>},
    {"TreatmentSystem", OnEach<FieldExtensions::Treat, Field::treatment, Field::reference>},
    {"DefibSystem", EachTick<DeathRules::Defibrillate>},
    {"FatalitySystem", OnEach<DeathRules::BeginFatality, Field::health>},
    {"FinishOffActivitySystem", OnActivity<ActivityType::FinishOff, Activities::FinishOff>},
    {"RemoveFatalitySystem", OnEach<DeathRules::EndFatality, Field::fatality>},
    {"DeathSystem", OnEach<DeathRules::Die, Field::health>},
    {"HideEmptyChestInteractionSystem", OnEach<FieldExtensions::HideEmptyChest, Field::chest>},
    {"RemoveOnLeaveSystem", OnLeave<DropEach<Field::removeOnLeave>>},
    {"JokeCommandSystem", OnFieldCommand<Input::joke, Activities::TellJoke>},
    {"EmoteCommandSystem", OnFieldCommand<Input::emote, Activities::ShowEmote>},
    {"Task4LocationSystem", EachTick<SuggestInjector>, Behaves<LocationRoutine::Task4>},
    {"DowntownLocationSystem", OnLeave<EmptyCashMachines>, Behaves<LocationRoutine::Downtown>},
    {"SwampyLocationSystem", Make<SwampyLocationSystem>, Behaves<LocationRoutine::Swampy>},
    {"TenseSystem", EachTick<TensionRules::TenseDistrict>},
    {"TensionSpawnSystem", Make<TensionSpawnSystem>, IsTense},
    {"RemoveTaskTargetsSystem", OnLeave<FieldExtensions::UnmarkExit>},
    {"ChangeStageCommandSystem", OnFieldCommand<Input::changeStage, MapExtensions::ChangeStage>},
    {"StealthInteruptSystem", EachTick<LastingPowers::EndStealth>},
};
static_assert(std::size(rules) == 114, "A rule has come or gone: if you meant that, write the new number here");

}  // namespace

std::span<const Rule<Arena>> FieldRules() { return rules; }

}  // namespace Zorva
