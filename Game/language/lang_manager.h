#pragma once
#include <filesystem>
#include <map>
#include <string_view>
#include <vector>

#include "Game/language/local_settings.h"
#include "velmora/value.h"

namespace Game {

/// Knows all texts of the language that the player has chosen, and lets every screen speak it: `Tr` looks terms up here. One that is
/// missing is shown as its key. The build makes a file of each language: langs/LangEn.json.
class LangManager {
public:
    LangManager(std::filesystem::path dataFolder, LocalSettings& settings);
    LangManager(const LangManager&) = delete;
    ~LangManager();

    /// Speaks the language of the player's choice, else the device's. If its file cannot be read, English stands in until the next start.
    void Load();
    /// False, and all stays as it was, if the language cannot be read.
    bool SwitchLang(std::string_view langKey);

    /// Those that have a file.
    std::vector<std::string_view> LangKeys();
    std::string_view currentLangKey() const { return _currentLangKey; }
    std::string_view Tr(std::string_view term) const;
    /// Calls a new listener at once.
    const Velmora::IQXSignal<>& langChangedSignal() const { return _langChanged; }

private:
    bool Speak(std::string_view langKey);
    const Velmora::Dict* TextsOf(std::string_view langKey);

    const std::filesystem::path _dataFolder;
    LocalSettings& _settings;
    std::map<std::string, Velmora::Dict, std::less<>> _read;  // kept, since the screens show these very texts until they are drawn anew
    const Velmora::Dict* _texts;
    std::string_view _currentLangKey;
    Velmora::QXSignalEmitter<> _langChanged{true};
};

}  // namespace Game
