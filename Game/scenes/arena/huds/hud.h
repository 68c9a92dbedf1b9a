#pragma once
#include <memory>

#include "Game/names.h"

namespace Game {

class ArenaBlockOut;
class ArenaDialog;
struct ArenaMinimap;
struct ArenaNotifications;
class ArenaNotifyManager;
class ArenaScenePresenter;
struct EnemyBlock;
struct HudControls;
struct HudHints;
class Letterbox;
struct ZorvaAppFlow;

/// What the HUD knows that the model does not: where the thumbs are, what is open, what still moves. Each part has a header of its own,
/// which only those include who use that part.
struct ArenaHud {
    explicit ArenaHud(ZorvaAppFlow& flow);
    ~ArenaHud();

    const std::unique_ptr<HudControls> controls;
    const std::unique_ptr<HudHints> hints;
    const std::unique_ptr<ArenaMinimap> minimap;
    const std::unique_ptr<EnemyBlock> enemy;
    const std::unique_ptr<ArenaNotifications> notifications;  // over heads
    const std::unique_ptr<ArenaNotifyManager> notify;         // toasts
    const std::unique_ptr<ArenaDialog> dialog;
    const std::unique_ptr<Letterbox> letterbox;
    const std::unique_ptr<ArenaBlockOut> blockOut;
};

/// Each element is a line or a function here, and reads what it shows from the game itself.
void DrawHud(Ui& ui, ArenaScenePresenter& arena);

}  // namespace Game
