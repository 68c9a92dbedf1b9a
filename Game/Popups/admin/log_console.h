#pragma once
#include <filesystem>
#include <future>
#include <string>

#include "Game/Popups/admin/log_book.h"
#include "Game/names.h"

namespace Game {

/// Lies over every screen, for those who build the game: a button, and behind it what the log was told.
class LogConsole {
public:
    /// It saves to "log.txt" in the folder.
    LogConsole(LogBook& book, const std::filesystem::path& folder) : _book(book), _file(folder / "log.txt") {}

    void Open() { _isVisible = true; }
    /// In a corner that others have chosen.
    void DrawButton(Ui& ui);
    void DrawPanel(Ui& ui);

    static std::string Shortened(std::string_view text);

private:
    void DrawLines(Ui& ui);
    void DrawPages(Ui& ui);
    void Save();
    void EndSaving();

    LogBook& _book;
    const std::filesystem::path _file;
    bool _isVisible = false;
    size_t _older = 0;                 // how many pages back from the latest
    LogBook::Page _page;               // as it was read last
    std::string _selected;             // the text of the chosen line, which may have gone
    std::future<std::string> _saving;  // what went wrong
};

}  // namespace Game
