#pragma once
#include <string>

#include "Game/Popups/popup_presenter.h"
#include "Game/app/runner.h"

/// Which of two games to keep, and what support wants to know.
namespace Game {

/// Answers whether to load the other progress. Only its buttons close it.
struct ConflictProgressPopupPresenter : ZorvaPopupPresenter<bool> {
    ConflictProgressPopupPresenter(ZorvaAppFlow& appFlow, ServerConflict accounts)
        : ZorvaPopupPresenter(appFlow), conflict(std::move(accounts)) {
        isImportant = true;
    }

    void Draw(Ui& ui) override;

    const ServerConflict conflict;
};

struct CredentialsPopupPresenter : ZorvaPopupPresenter<> {
    using ZorvaPopupPresenter::ZorvaPopupPresenter;

    void Draw(Ui& ui) override;

    Label version() const;
    Label build() const;
    Label user() const;
    /// Three lines for the clipboard.
    void OnClipClicked();
};

}  // namespace Game
