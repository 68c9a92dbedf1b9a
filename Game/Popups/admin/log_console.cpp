#include "Game/Popups/admin/log_console.h"

#include <chrono>
#include <fstream>

#include "platform/paint/fonts.h"
#include "velmora/text.h"

namespace Game {
namespace {

using namespace Velmora;

constexpr size_t linesOnPage = 40;  // only these are drawn, however long the log is

std::string CounterOf(uint32_t count) { return count > 999 ? "+999" : std::to_string(count); }

std::string TimeOf(std::time_t time) {
    std::tm local{};
    char text[64];
    return {text, std::strftime(text, sizeof text, "%F %T", localtime_r(&time, &local))};
}

/// What went wrong, or nothing.
std::string Write(const std::filesystem::path& file, const std::vector<LogBook::Line>& lines) {
    std::ofstream out(file, std::ios::binary);
    for (const LogBook::Line& line : lines)
        out << Format("[Showed {0} times; First time in {1}] \n", line.count, TimeOf(line.first)) << line.text << "\n\n";
    out.close();
    return out ? "" : "log.txt cannot be written in " + file.parent_path().string();
}

}  // namespace

std::string LogConsole::Shortened(std::string_view text) {
    constexpr size_t most = 55;
    if (Utf16Length(text) <= most) return std::string(text);
    size_t end = 0;
    for (size_t units = 0; end < text.size();) {
        size_t next = end;
        units += NextLetter(text, next) > 0xFFFF ? 2u : 1u;
        if (units > most) break;
        end = next;
    }
    return std::string(text.substr(0, end)) + "...";
}

void LogConsole::DrawButton(Ui& ui) {
    if (ui.Button("log", {}, {.icon = "ui_computer"})) Open();
}

void LogConsole::DrawPanel(Ui& ui) {
    EndSaving();
    if (!_isVisible) return;
    auto panel = ui.FullPopup("console");
    if (ui.Close()) _isVisible = false;
    if (auto page = _book.TryRead(_older * linesOnPage, linesOnPage)) _page = *std::move(page);
    DrawPages(ui);
    DrawLines(ui);
    if (!_selected.empty()) ui.Text("selected", _selected);
}

void LogConsole::DrawPages(Ui& ui) {
    const size_t last = _page.count ? (_page.count - 1) / linesOnPage : 0;
    _older = std::min(_older, last);
    auto row = ui.Row("buttons");
    if (ui.Button("older", "<", {.enabled = _older < last})) ++_older;
    if (ui.Button("newer", ">", {.enabled = _older > 0})) --_older;
    if (ui.Button("clear", "Clear")) _book.Clear();
    if (ui.Button("save", _saving.valid() ? "Wait" : "Save Log", {.enabled = !_saving.valid()})) Save();
}

void LogConsole::DrawLines(Ui& ui) {
    auto list = ui.Log("lines");
    for (size_t i = 0; i < _page.lines.size(); ++i) {
        const LogBook::Line& line = _page.lines[i];
        const Style style{.badge = line.count > 1 ? FormatLabel("{0}", {CounterOf(line.count)}) : Label(),
                          .colour = line.isError ? Colour::Bad : Colour::Normal,
                          .icon = line.isError ? "ui_warning" : "ui_info",
                          .look = ElementLook::Plain,
                          .selected = line.text == _selected};
        if (ui.Button(i, Shortened(line.text), style)) _selected = line.text;
    }
}

/// New messages may come meanwhile.
void LogConsole::Save() {
    if (_saving.valid()) return;
    _saving = std::async(std::launch::async, [this] { return Write(_file, _book.Lines()); });
}

void LogConsole::EndSaving() {
    if (!_saving.valid() || _saving.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    if (const std::string problem = _saving.get(); !problem.empty())
        _book.LogError(problem);
    else
        _book.Log(Format("<b>log.txt</b> is saved in <i>{0}</i>", _file.string()));
}

}  // namespace Game
