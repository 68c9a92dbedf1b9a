#pragma once
#include <cstdint>

namespace Game {

/// The places of screens that toasts stand beside: `ui.Pin(ScreenPinName::BuyButton)` right after the button.
enum class ScreenPinName : int32_t {
    None,
    DeliveryBuyButton,
    AtmDepositButton,
    PainterPaintButton,
    MarketBuyButton,
    RepairButton,
    ShowerButton,
    RecycleButton,
    BuyButton,
    RollButton,
    CollectionButton,
    DeliveryBuyX10Button,
    VendButton,
    ZorvaspaceButton,
    ActivePerksPanel,
    ChargerButton,
    ArenaNotifyPin,
    MapEnterButtonPin,
    CarTakeAllButtonPin,
    RacerLowMoney,
    Credentials,
    CarToMapButton,
    TakeAllButtonPin,
    OpenNextVault,
    TVHome,
    ChatLeave,
    DealerBuy,
    LbArenaNotifyPin,
    RepairByCoinsButton,
    CypherStart,
    DailyGift,
    ArenaMusicPin
};

}  // namespace Game
