#pragma once
#include <map>
#include <vector>

#include "Game/Popups/map/place_picture.h"
#include "Game/Popups/player/panel.h"
#include "zorva_core/spaces/quest.h"
#include "zorva_core/spaces/quest_info.h"

namespace Game {

/// Small aims, chapter by chapter. Each gives a reward, and a second one to who has paid for it.
class QuestsPanel : public PanelPresenter {
public:
    using PanelPresenter::PanelPresenter;

    void Draw(Ui& ui) override;
    void OnOpened() override;

private:
    static constexpr uint32_t chapters = 8;

    void OnAttached() override;
    void Validate() override;

    bool IsOpen(uint32_t chapter) const;
    bool HasPremium() const;

    void DrawTabs(Ui& ui);
    void DrawReward(Ui& ui, const Entity<Quest>& quest);
    void DrawTakeButton(Ui& ui, const Entity<Quest>& quest);
    void DrawChapter(Ui& ui);
    void DrawQuest(Ui& ui, const Entity<Quest>& quest);

    uint32_t _refused = 0;                       // the tracked quest's chapter, which is not open yet
    std::vector<uint32_t> _quests;               // of the chapter that is shown
    std::map<uint32_t, PlacePicture> _pictures;  // by pins
};

}  // namespace Game
