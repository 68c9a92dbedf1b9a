#include "gallery/exhibit.h"
#include "gallery/screens/editor.h"
#include "gallery/screens/journal.h"
#include "gallery/screens/moments.h"
#include "gallery/screens/shop.h"
#include "gallery/screens/start.h"
#include "gallery/screens/talk.h"
#include "platform/samples/bag.h"
#include "platform/samples/gallery.h"
#include "platform/samples/settings.h"

namespace Gallery {
namespace {

/// A screen with what it remembers.
template <class State, class Draw>
Exhibit Screening(std::string name, std::shared_ptr<State> state, Draw draw) {
    return {.name = std::move(name), .draw = [state, draw](Ui& ui) { draw(ui, *state); }};
}
template <class State>
Exhibit Screening(std::string name) {
    return Screening(std::move(name), std::make_shared<State>(), [](Ui& ui, State& state) { Draw(ui, state); });
}

std::shared_ptr<Moment> MomentAt(size_t place) { return std::make_shared<Moment>(places[place].second); }

}  // namespace

std::vector<Exhibit> Screens() {
    const auto menu = std::make_shared<Start>();
    menu->isMenu = true;
    const auto bag = std::make_shared<Samples::Bag>();
    bag->selected = &bag->slots[0];
    return {Screening<Start>("01_start"),
            Screening("02_menu", menu, [](Ui& ui, Start& start) { Draw(ui, start); }),
            Screening("03_player", bag, Samples::DrawBag),
            Screening<Shop>("04_shop"),
            Screening<Talk>("05_talk"),
            Screening<Editor>("06_editor"),
            Screening<Journal>("08_journal"),
            Screening<Perks>("09_perks"),
            Screening("10_settings", std::make_shared<Samples::Settings>(), Samples::DrawSettings),
            Screening("11_question", MomentAt(0), DrawQuestion),
            Screening("12_reward", MomentAt(4), DrawReward),
            Screening("13_fight", std::make_shared<Arena>(places[0].second), [](Ui& ui, Arena& arena) { Draw(ui, arena, true); }),
            Screening("14_loading", MomentAt(2), DrawLoading),
            Screening("15_elements", std::make_shared<Samples::Gallery>(), Samples::DrawGallery)};
}

}  // namespace Gallery
