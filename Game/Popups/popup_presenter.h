#pragma once
#include <memory>
#include <utility>

#include "Game/app/flow.h"
#include "Game/ui/presenter.h"
#include "velmora/tasks/async_source.h"

namespace Game {

class PopupPresenter;

/// How a popup comes and goes. An immediate one fills the screen and needs no time.
enum class PopupAnimationName { Immediate, Normal, Slow };

/// A popup from when somebody asks for it until it has gone. Then it answers, once, whatever became of it.
struct PopupShowing {
    explicit PopupShowing(std::shared_ptr<PopupPresenter> shown) : presenter(std::move(shown)) {}
    virtual ~PopupShowing() = default;
    virtual void Answer() = 0;

    const std::shared_ptr<PopupPresenter> presenter;
    std::string_view name;
    uint32_t number = 0;
    float risen = 0;  // from 0 to 1, and back
    bool isClosing = false, isGone = false;
};

/// The base of all popups, without their answer.
class PopupPresenter : public ZorvaPresenter {
public:
    explicit PopupPresenter(ZorvaAppFlow& appFlow) : flow(appFlow) {}

    virtual PopupAnimationName animType() const { return PopupAnimationName::Normal; }
    /// Over the map, and over what follows a death, the back key asks whether to quit.
    virtual bool isLikeScene() const { return false; }
    /// An important popup lies above even the loading screens, and neither the shade nor the back key nor a change of scene closes it.
    bool isImportant = false;

    // What a finger or the back key does. A cross is heard like any button.
    virtual void OnShadeClicked();
    virtual void OnCloseClicked() { Hide(); }
    virtual void OnBackClicked() {
        if (!isImportant) Hide();
    }

    /// At any moment, any number of times.
    void Hide() { Close(false); }
    void HideImmediate() { Close(true); }
    void Close(bool isImmediate);

protected:
    void PlayClick();

    ZorvaAppFlow& flow;

private:
    friend class PopupManager;
    template <class>
    friend class ZorvaPopupPresenter;

    std::weak_ptr<PopupShowing> _showing;  // the latest
};

/// A popup that answers with a `T`, or only tells that it has gone. Whatever closes it without a word gives the default answer.
///
///     struct AskPresenter : ZorvaPopupPresenter<bool> { … };
///     void AskPresenter::Draw(Ui& ui) {
///         ui.Title(Tr("ui.ask"));
///         if (ui.Button(Tr("ui.ok_button"))) Hide(true);
///     }
///     if (co_await flow.popup.ShowPopup<AskPresenter>()) …
template <class T = void>
class ZorvaPopupPresenter : public PopupPresenter {
public:
    using Answer = T;
    using PopupPresenter::Hide;
    using PopupPresenter::PopupPresenter;

    struct Showing : PopupShowing {
        using PopupShowing::PopupShowing;
        void Answer() override { source.Complete(std::move(result)); }

        typename AsyncResult<T>::Value result{};
        AsyncSource<T> source;
    };

    void Hide(typename AsyncResult<T>::Value answer) {
        if (const auto now = showing(); now && !now->isClosing) now->result = std::move(answer);
        Hide();
    }
    /// Answers at once and stays open.
    void ResolveImmediate(typename AsyncResult<T>::Value answer) {
        if (const auto now = showing()) now->source.Complete(std::move(answer));
    }

private:
    friend class PopupManager;
    std::shared_ptr<Showing> showing() const { return std::static_pointer_cast<Showing>(_showing.lock()); }
};

}  // namespace Game
