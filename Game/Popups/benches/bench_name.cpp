#include "Game/Popups/benches/bench_name.h"

#include "Game/language/term_keys.h"
#include "zorva_core/spaces/bench_info.h"

namespace Game {

void DrawBenchName(Ui& ui, const Entity<BenchInfo>& level) {
    const std::string& name = level[BenchInfo::ident].name;
    ui.Title("title", TrKey(GetBenchNameTerm(name)));
    ui.Note("about", TrKey(GetBenchDescTerm(name)));
}

}  // namespace Game
