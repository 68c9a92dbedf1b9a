#include "zorva_core/rules/field_rules.h"
#include "zorva_core/rules/field_rule.h"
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
    {"AdminFillCollectionCommandSystem"},
    {"RemoveJammerSystem"},
    {"RemoveControlSystem"},
    {"RemovePropChangedSystem"},
    {"RemoveDamageSystem"},
    {"ClearActivityCommandSystem"},
    {"ObstacleSystem"},
    {"AreaSystem"},
    {"AddJammedSystem"},
    {"ShopRollSystem"},
    {"WakeupActivitySystem"},
    {"ShowerActivitySystem"},
    {"PassCypherCommandSystem"},
    {"CypherCommandSystem"},
    {"ConsumeItemCommandSystem"},
    {"CollectCommandSystem"},
    {"UpgradeCommandSystem"},
    {"UpgradeVaultCommandSystem"},
    {"ShowerCommandSystem"},
    {"MarketCommandSystem"},
    {"KitchenCommandSystem"},
    {"PharmCommandSystem"},
    {"BuyBusFoodCommandSystem"},
    {"VisorShopCommandSystem"},
    {"TakeAllCommandSystem"},
    {"PutAllCommandSystem"},
    {"DealerCommandSystem"},
    {"VendCommandSystem"},
    {"BenchPlaceSystem"},
    {"ShopCommandSystem"},
    {"RollCommandSystem"},
    {"IdentifyCommandSystem"},
    {"LearnCommandSystem"},
    {"ImplantCommandSystem"},
    {"DisplantCommandSystem"},
    {"FinishOffCommandSystem"},
    {"ChargeCommandSystem"},
    {"ChargerBenchSystem"},
    {"DepositCommandSystem"},
    {"BackupSystem", nullptr, CanCallBackup},
    {"ArmorSystem"},
    {"AdminKillAroundSystem"},
    {"CastCommandSystem"},
    {"CastSuperHitCommandSystem"},
    {"ReloadActivitySystem"},
    {"AttackActivitySystem"},
    {"WeaponExchangeSystem"},
    {"BackupActivitySystem"},
    {"KnifePunctureSuperHitActivitySystem"},
    {"ShockerStunSuperHitActivitySystem"},
    {"FastFistsSuperHitActivitySystem"},
    {"BatSmashSuperHitActivitySystem"},
    {"CastStunActivitySystem"},
    {"CastShieldActivitySystem"},
    {"CastStealthActivitySystem"},
    {"CastJammerActivitySystem"},
    {"CastIronFistActivitySystem"},
    {"CastProjectileActivitySystem"},
    {"CastRushActivitySystem"},
    {"CastStompActivitySystem"},
    {"CastControlActivitySystem"},
    {"StunActivitySystem"},
    {"EmoteActivitySystem"},
    {"JokeActivitySystem"},
    {"AttackCommandSystem"},
    {"ReloadCommandSystem"},
    {"MaintainBattleModeCommandSystem"},
    {"BattleModeSystem"},
    {"RemoveBattleModeSystem"},
    {"FieldVelocitySystem"},
    {"StealthToxicityIncreaseSystem"},
    {"MoveCommandSystem"},
    {"AggressiveSystem"},
    {"AgroCastSystem"},
    {"AgroSystem"},
    {"MobOriginSystem"},
    {"AgroByDamageSystem"},
    {"AgroByLoudSystem"},
    {"HesitationSystem"},
    {"AwareSystem"},
    {"SleepSystem"},
    {"BattleCrySystem"},
    {"InterruptActivityByDamageSystem"},
    {"BackupRequestSystem"},
    {"PveSystem"},
    {"InteractCommandSystem"},
    {"LootActivitySystem"},
    {"ChargeEndActivitySystem"},
    {"RecycleCommandSystem"},
    {"RepairCommandSystem"},
    {"PaintCommandSystem"},
    {"Task16ZoneDamageSystem", nullptr, IsPoisoned},
    {"DamageSystem"},
    {"RemoveShieldSystem"},
    {"RemoveInvincibleSystem"},
    {"RemoveInvisibleSystem"},
    {"TreatmentSystem"},
    {"DefibSystem"},
    {"FatalitySystem"},
    {"FinishOffActivitySystem"},
    {"RemoveFatalitySystem"},
    {"DeathSystem"},
    {"HideEmptyChestInteractionSystem"},
    {"RemoveOnLeaveSystem"},
    {"JokeCommandSystem"},
    {"EmoteCommandSystem"},
    {"Task4LocationSystem", nullptr, Behaves<LocationRoutine::Task4>},
    {"DowntownLocationSystem", nullptr, Behaves<LocationRoutine::Downtown>},
    {"SwampyLocationSystem", nullptr, Behaves<LocationRoutine::Swampy>},
    {"TenseSystem"},
    {"TensionSpawnSystem", nullptr, IsTense},
    {"RemoveTaskTargetsSystem"},
    {"ChangeStageCommandSystem"},
    {"StealthInteruptSystem"},
};
static_assert(std::size(rules) == 114);

}  // namespace

std::span<const Rule<Arena>> FieldRules() { return rules; }

}  // namespace Zorva
