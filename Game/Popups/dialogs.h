#pragma once
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "Game/Popups/popup_presenter.h"
#include "Game/language/wording.h"
#include "zorva_core/spaces/enums.h"

/// Questions, messages and guides: all are one popup, and differ in what they say, what they show and what each way out answers.
namespace Game {

struct Dialog {
    struct Line {
        Wording text;
        std::string_view icon = {};
    };
    Wording title, text;
    std::vector<Line> more = {};  // beneath the text
    std::string image = {};       // a sprite
    float scale = 1;
    Wording yes = {"ui.ok_button"}, no = {"ui.cancel_button"};
    bool isCancelButtonVisible = false;        // of a picture; a question always has it
    bool isImportant = false;                  // see PopupPresenter
    Zorva::TutorType tutor = TutorType::None;  // counts as seen, however the player leaves
};

/// What the buttons answer; without an answer there is no such button. Cross, shade and back key answer no.
struct DialogWays {
    std::optional<bool> yes = {}, no = {};
    bool hasCross = false;
    bool isBackAButton = false;  // the back key is heard like one, and closes even what is important
};

class DialogPresenter : public ZorvaPopupPresenter<bool> {
public:
    DialogPresenter(ZorvaAppFlow& appFlow, Dialog said, const DialogWays& ways)
        : ZorvaPopupPresenter(appFlow), dialog(std::move(said)), ways(ways) {
        isImportant = dialog.isImportant;
    }

    void Draw(Ui& ui) override;

    void OnShadeClicked() override;
    void OnCloseClicked() override { Leave(false); }
    void OnBackClicked() override;
    void Leave(bool answer);

    const Dialog dialog;
    const DialogWays ways;
};

// ---- the dialogs that are asked for with their words

struct ConfirmPopupPresenter : DialogPresenter {
    ConfirmPopupPresenter(ZorvaAppFlow& appFlow, Dialog said)
        : DialogPresenter(appFlow, std::move(said), {.yes = true, .no = false, .isBackAButton = true}) {}
};
struct MessagePopupPresenter : DialogPresenter {
    MessagePopupPresenter(ZorvaAppFlow& appFlow, Dialog said) : DialogPresenter(appFlow, std::move(said), {.yes = false}) {}
};
/// With a cancel button it has no cross.
struct ImageMessagePopupPresenter : DialogPresenter {
    ImageMessagePopupPresenter(ZorvaAppFlow& appFlow, Dialog said)
        : DialogPresenter(appFlow, said,
                          said.isCancelButtonVisible ? DialogWays{.yes = true, .no = false} : DialogWays{.yes = true, .hasCross = true}) {}
};
/// The picture comes first, and the words are few.
struct ImageBigMessagePopupPresenter : ImageMessagePopupPresenter {
    using ImageMessagePopupPresenter::ImageMessagePopupPresenter;
};

// ---- the dialogs that know their words

/// Answers whether to say it no more.
struct DeviceWarningPopupPresenter : DialogPresenter {
    explicit DeviceWarningPopupPresenter(ZorvaAppFlow& appFlow);
};
struct TensionRulesPopupPresenter : MessagePopupPresenter {
    explicit TensionRulesPopupPresenter(ZorvaAppFlow& appFlow);
};
struct FirstRidePopupPresenter : DialogPresenter {
    explicit FirstRidePopupPresenter(ZorvaAppFlow& appFlow);
};
struct ImplantsTutorPopupPresenter : MessagePopupPresenter {
    explicit ImplantsTutorPopupPresenter(ZorvaAppFlow& appFlow);
};
struct FatalityTutorPopupPresenter : ImageMessagePopupPresenter {
    explicit FatalityTutorPopupPresenter(ZorvaAppFlow& appFlow);
};
struct PatchnotesPopupPresenter : DialogPresenter {
    explicit PatchnotesPopupPresenter(ZorvaAppFlow& appFlow);
};

// ---- how dialogs are asked for

/// Two terms that are named alike, "ui.popup_confirm_quit" and "ui.popup_confirm_quit.text". The build looks both up.
struct TitleAndText {
    template <size_t N>
    consteval TitleAndText(const char (&literal)[N]) : title(literal) {}
    Dialog ToDialog() const {
        return {.title = title, .text = [key = std::string(title.text) + ".text"] { return TrKey(key); }};
    }

    Key title;
};
template <class T>
inline constexpr bool IsText = std::is_array_v<std::remove_reference_t<T>>;

}  // namespace Game
