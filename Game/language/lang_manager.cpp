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

std::vector<std::string_view> LangManager::LangKeys() {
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
    const Velmora::Dict* texts = language == std::end(languages) ? nullptr : TextsOf(langKey);
    if (!texts) return false;
    _texts = texts;
    _currentLangKey = language->langKey;
    Platform::SetTerms([this](std::string_view term) { return Tr(term); });
    return true;
}

/// Null for a language that is not there yet, or cannot be read.
const Velmora::Dict* LangManager::TextsOf(std::string_view langKey) {
    if (const auto known = _read.find(langKey); known != _read.end()) return &known->second;
    const std::filesystem::path file = _dataFolder / GetLangFile(langKey);
    if (!std::filesystem::exists(file)) return nullptr;
    const auto bytes = Velmora::Files::Read(file, 16 << 20);
    auto texts = bytes ? Velmora::SkarnJson::ParseDictSafe({reinterpret_cast<const char*>(bytes->data()), bytes->size()}) : std::nullopt;
    if (texts) return &_read.emplace(langKey, std::move(*texts)).first->second;
    Velmora::Tracer::TraceError("The language cannot be read: " + file.string());
    return nullptr;
}

std::string_view LangManager::Tr(std::string_view term) const {
    const Velmora::Value* value = _texts->Find(term);
    const std::string* text = value ? value->As<std::string>() : nullptr;
    return text ? *text : term;
}

}  // namespace Game
