#include "zorva_core/rules/story/tome_rules.h"
#include "zorva_core/spaces/tome.h"
#include "zorva_core/spaces/tome_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva::TomeExtensions {

TomePageState GetPageState(const Entity<Tome>& tome, uint32_t page) {
    return TomePageState(EntryAt(tome[Tome::content].pages, page - size_t{1}));
}

void TryReadPage(ZorvaWorld& world, uint32_t tomeId, uint32_t page) {
    const bool isThere = page >= 1 && page <= world.refs.tomes[tomeId][TomeInfo::size].val;
    if (!isThere || GetPageState(world.tomes[tomeId], page) != TomePageState::NotRead) return;
    auto content = world.tomes.Ensure(tomeId).Edit(Tome::content);
    if (content->pages.size() < page) content->pages.resize(page);
    content->pages[page - 1] = uint8_t(TomePageState::Read);
}

void TryReadPages(ZorvaWorld& world, const AutoRead& pages) {
    for (size_t i = 0; i < std::min(pages.tomes.size(), pages.pages.size()); ++i) TryReadPage(world, pages.tomes[i], pages.pages[i]);
}

void Acknowledge(ZorvaWorld& world, const Input::PageAck& command) {
    auto& tome = world.tomes[command.tome];
    if (GetPageState(tome, command.page) != TomePageState::Read) return;
    tome.Edit(Tome::content)->pages[command.page - 1u] = uint8_t(TomePageState::Acknowledged);
}

}  // namespace Zorva::TomeExtensions
