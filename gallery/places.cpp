#include "gallery/arena.h"
#include "gallery/exhibit.h"

namespace Gallery {

std::vector<Exhibit> Places() {
    std::vector<Exhibit> all;
    const auto add = [&all](std::string name, std::string_view text, const std::function<void(Arena&)>& change = {}) {
        const auto arena = std::make_shared<Arena>(text);
        arena->scene.time = 1.3f;
        if (change) change(*arena);
        all.push_back({.name = std::move(name),
                       .draw = [arena](Ui& ui) { Draw(ui, *arena, true); },
                       .move = [arena](float seconds) { arena->Move(seconds); }});
    };
    for (const auto& [name, text] : places) add(std::string(name), text);
    add("2_home_unopened", places[1].second, [](Arena& home) { home.scene.place.rooms[1].seen = 0; });
    return all;
}

}  // namespace Gallery
