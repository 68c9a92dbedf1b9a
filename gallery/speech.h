#pragma once
#include <string_view>

/// The languages that all screens must hold.
namespace Gallery {

enum class Language { English, German, Russian, Korean, Japanese };
inline constexpr std::string_view languageNames[] = {"English", "Deutsch", "Русский", "한국어", "日本語"};

/// Until the real translations are there, a text becomes one of about the length that it would have.
void Speak(Language language);

}  // namespace Gallery
