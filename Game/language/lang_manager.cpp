#include "Game/language/lang_manager.h"

#include "Game/language/languages.h"
#include "platform/ui/words.h"
#include "velmora/files.h"
#include "velmora/logs.h"
#include "velmora/wire/json.h"

namespace Game {
namespace {

const Velmora::Dict noTexts;

}  // namespace

LangManager::LangManager(std::filesystem::path dataFolder, LocalSettings& settings)
    : _dataFolder(std::move(dataFolder)), _settings(settings), _texts(&noTexts), _currentLangKey(languages[0].langKey) {}

LangManager::~LangManager() {
    if (_texts != &noTexts) Platform::SetTerms({});
}

void LangManager::Load() {
    const std::string_view english = languages[0].langKey, device = GetLangCodeBySystem(_settings.deviceLanguage, english),
                           chosen = GetLangCodeBySystem(_settings.currLanguage, device);
    if (SwitchLang(chosen) || !Speak(english)) return;
    _langChanged.Emit();
}

std::vector<std::string_view> LangManager::LangKeys() const {
    std::vector<std::string_view> keys;
    for (const LangInfo& language : languages)
        if (std::filesystem::exists(_dataFolder / GetLangFile(language.langKey))) keys.push_back(language.langKey);
    return keys;
}

bool LangManager::SwitchLang(std::string_view langKey) {
    if (!Speak(langKey)) return false;
    _settings.currLanguage = GetSystemLangByLangCode(langKey);
    _langChanged.Emit();
    return true;
}

bool LangManager::Speak(std::string_view langKey) {
    const auto* language = std::ranges::find(languages, langKey, &LangInfo::langKey);
    if (language == std::end(languages)) return false;
    auto texts = _read.find(langKey);
    if (texts == _read.end()) {
        const std::filesystem::path file = _dataFolder / GetLangFile(langKey);
        if (!std::filesystem::exists(file)) {
            Velmora::Tracer::Trace("There are no texts yet in " + file.string());
            return false;
        }
        const auto bytes = Velmora::Files::Read(file, 16 << 20);
        auto read = bytes ? Velmora::SkarnJson::ParseDictSafe({reinterpret_cast<const char*>(bytes->data()), bytes->size()}) : std::nullopt;
        if (!read) {
            Velmora::Tracer::TraceError("The language cannot be read: " + file.string());
            return false;
        }
        texts = _read.emplace(langKey, std::move(*read)).first;
    }
    _texts = &texts->second;
    _currentLangKey = language->langKey;
    Platform::SetTerms([this](std::string_view term) { return Tr(term); });
    return true;
}

std::string_view LangManager::Tr(std::string_view term) const {
    const Velmora::Value* value = _texts->Find(term);
    const std::string* text = value ? value->As<std::string>() : nullptr;
    return text ? *text : term;
}

}  // namespace Game
