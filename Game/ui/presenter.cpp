#include "Game/ui/presenter.h"

#include <utility>

namespace Game {

ZorvaPresenter::~ZorvaPresenter() { DropKept(); }

void ZorvaPresenter::SetDirty() {
    _isDirty = true;
    DrawAgain();
}

void ZorvaPresenter::OnShown() {
    _isDirty = true;
    OnAttached();
}

void ZorvaPresenter::OnHidden() {
    DropKept();
    OnDetached();
}

void ZorvaPresenter::BeforeDrawing() {
    if (std::exchange(_isDirty, false)) Validate();
}

void ZorvaPresenter::DropKept() {
    while (!_kept.empty()) {
        const auto last = std::move(_kept.back());  // it may keep or drop others while it goes
        _kept.pop_back();
    }
}

}  // namespace Game
