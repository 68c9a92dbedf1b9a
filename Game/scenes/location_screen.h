#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Game/scenes/arena/view/weather.h"
#include "Game/scenes/loading_screen.h"
#include "Game/scenes/tips.h"
#include "platform/scene/tableau.h"
#include "velmora/random/random.h"

namespace Game {

/// Covers the way to another place: where it leads, how the player is doing, and a piece of advice. All of it is as it was when the screen
/// came.
class LocationScreenPresenter : public LoadingScreenPresenter {
public:
    using LoadingScreenPresenter::LoadingScreenPresenter;

    struct Texts {
        std::string district, location;  // a farm has its district over it
        std::string health, toxicity, satiety, time, temperature;
    };
    const Texts& texts() const { return _texts; }
    /// Null before the first one.
    const Tip* tip() const { return _tip; }
    void OnNextTipClicked();

private:
    Async<> OnShow() override;
    void DrawPicture(Ui& ui) override;
    void DrawContent(Ui& ui) override;
    void ChoosePicture();
    void ShowField(const Arena& field);
    void ShowWeather(const LocationView& place);
    void WriteTexts();
    void ActualizeTips();
    void DrawTip(Ui& ui);

    Texts _texts;
    std::string _image;               // a sprite; empty for a place that has none
    std::optional<Tableau> _tableau;  // stands in for a sprite without a file
    WeatherControl _weather;          // there
    std::vector<const Tip*> _validTips;
    const Tip* _tip = nullptr;
    QXRandom _random;
};

}  // namespace Game
