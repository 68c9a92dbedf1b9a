#include "gallery/speech.h"

#include <filesystem>
#include <map>

#include "Game/language/languages.h"
#include "platform/ui/words.h"
#include "velmora/errors.h"
#include "velmora/files.h"
#include "velmora/wire/json.h"

namespace Gallery {

void Speak(std::string_view langKey) {
    static std::map<std::string, Velmora::Dict, std::less<>> known;  // screens may still show what they said last
    auto texts = known.find(langKey);
    if (texts == known.end()) {
        const std::filesystem::path file = std::filesystem::path(DATA_FOLDER) / Game::GetLangFile(langKey);
        const auto bytes = Velmora::Files::Read(file);
        if (!bytes) throw Velmora::KeyNotFoundError("Cannot read " + file.string());
        const std::string_view json(reinterpret_cast<const char*>(bytes->data()), bytes->size());
        texts = known.emplace(langKey, Velmora::SkarnJson::ParseDictSafe(json).value()).first;
    }
    Platform::SetTerms([&said = texts->second](std::string_view term) {
        const Velmora::Value* text = said.Find(term);
        return text ? std::string_view(*text->As<std::string>()) : term;
    });
}

}  // namespace Gallery
