#pragma once
#include <filesystem>

#include "platform/ui/words.h"
#include "velmora/files.h"
#include "velmora/value.h"
#include "velmora/wire/json.h"

/// Lets the sample screens speak as the game does.
namespace Platform::Samples {

/// A text that is no key says itself.
inline std::string_view EnglishOf(std::string_view key) {
    static const Velmora::Dict texts = [] {
        Velmora::Dict all;
        for (const char* file : {"screens", "story", "people", "things", "places"}) {
            const auto bytes = Velmora::Files::Read(std::filesystem::path("data/texts/en") / file += ".json");
            if (!bytes) continue;  // the keys say enough
            const auto part = Velmora::SkarnJson::ParseDictSafe({reinterpret_cast<const char*>(bytes->data()), bytes->size()});
            for (const auto& [term, text] : part.value_or(Velmora::Dict())) all[term] = text;
        }
        return all;
    }();
    const Velmora::Value* text = texts.Find(key);
    return text ? std::string_view(*text->As<std::string>()) : key;
}

inline void SpeakEnglish() { SetTerms(EnglishOf); }

}  // namespace Platform::Samples
