#pragma once
#include "Game/app/flow.h"
#include "Game/assets/colors.h"
#include "Game/language/deny_terms.h"
#include "Game/names.h"

namespace Game {

/// Faint, and yet it can be pressed: then it tells why not. Without a reason it only refuses.
[[nodiscard]] bool RefusingButton(Ui& ui, ZorvaAppFlow& flow, Id id, const Label& text, const Term& why, Style style,
                                  PaletteColor colour = Colors::Notify::Yellow);
[[nodiscard]] inline bool RefusingButton(Ui& ui, ZorvaAppFlow& flow, Id id, const Label& text, std::string_view why, const Style& style) {
    return RefusingButton(ui, flow, id, text, why.empty() ? Term() : Term{why, TermText(why)}, style);
}

/// A button that goes by a rule's answer, so that it says no exactly where the command would:
///
///     if (RuleButton(ui, flow, Tr("ui.repair.do_repair"), BenchExtensions::CanRepair(field(), thing(), type))) …
///
/// True if it was pressed and the rule agrees. `GetDenyTerm` knows the reason for each answer.
template <class Answer>
[[nodiscard]] bool RuleButton(Ui& ui, ZorvaAppFlow& flow, Id id, const Label& text, Answer answer, const Style& style = {}) {
    if (answer == Answer::Ok) return ui.Button(id, text, style);
    return RefusingButton(ui, flow, id, text, GetDenyTerm(answer), style);
}
template <class Answer>
[[nodiscard]] bool RuleButton(Ui& ui, ZorvaAppFlow& flow, const Term& term, Answer answer, const Style& style = {}) {
    return RuleButton(ui, flow, term.name, term, answer, style);
}

}  // namespace Game
