#include "gallery/speech.h"

#include <algorithm>
#include <array>
#include <map>
#include <string>
#include <vector>

#include "platform/paint/fonts.h"
#include "platform/samples/terms.h"

namespace Gallery {
namespace {

/// What is written on buttons, and sentences; each from the shortest to the longest. `length` is how many letters one of English takes.
struct Speech {
    float length;
    std::vector<std::string_view> words, sentences;
};

const std::array<Speech, 5> speeches{
    {{},
     {1.35f,
      {"Ja", "Los", "Kauf", "Nimm", "Markt", "Weiter", "Anlegen", "Aufgaben", "Ausrüsten", "Rucksack", "Verkaufen", "Bestenliste",
       "Einstellungen", "Geschwindigkeit", "Schnellangriffe", "Vibration aktivieren", "Benachrichtigungen", "Sitzungswiederherstellung",
       "Datenschutzbestimmungen lesen"},
      {"Vorsicht, sie hören dich.", "Die Wachablösung ist um Mitternacht: Das ist deine Gelegenheit.",
       "Geschwindigkeitsüberschreitungen bleiben im Hafenviertel selten unbemerkt."}},
     {1.3f,
      {"Да", "Ещё", "Взять", "Магазин", "Задания", "Продать", "Снаряжение", "Уведомления", "Продолжить", "Характеристики", "Скорость атаки",
       "Восстановление", "Достопримечательности", "Конфиденциальность данных", "Усовершенствованная защита"},
      {"Осторожно, тебя слышат.", "Охрана сменяется в полночь: это твой единственный шанс.",
       "Усовершенствованное оборудование восстанавливается в течение восьми часов."}},
     {0.62f,
      {"예", "구매", "가방", "계속", "상점", "설정", "공격력", "이동 속도", "알림 설정", "장비 강화하기", "개인정보 처리방침",
       "스트리머 모드 사용하기"},
      {"적들이 발소리를 들어요.", "경비는 자정에 교대합니다. 바로 그때가 기회예요.",
       "충전기는 임플란트를 다시 채웁니다. 여덟 시간이 걸립니다."}},
     {0.75f,
      {"はい", "買う", "装備", "続ける", "ショップ", "アイテム", "攻撃スピード", "ランキング", "通知を受け取る", "インプラント強化",
       "プライバシーポリシー", "ストリーマーモードを使う"},
      {"足音に気をつけて。", "警備員は真夜中に交代する。その時がチャンスだ。", "充電器はインプラントを補充します。八時間かかります。"}}}};

int LettersIn(std::string_view text) {
    int count = 0;
    for (size_t at = 0; at < text.size(); ++count) Platform::NextLetter(text, at);
    return count;
}

/// The words that come closest to a length, or as many sentences as fill it.
std::string Filled(const Speech& speech, int letters) {
    const auto isFarther = [letters](std::string_view a, std::string_view b) {
        return std::abs(LettersIn(a) - letters) < std::abs(LettersIn(b) - letters);
    };
    if (float(letters) < 30 * speech.length) return std::string(*std::min_element(speech.words.begin(), speech.words.end(), isFarther));
    std::string text;
    for (size_t i = 1; LettersIn(text) < letters * 9 / 10; ++i) {
        if (!text.empty()) text += ' ';
        text += speech.sentences[i % speech.sentences.size()];
    }
    return text;
}

/// With the places for its arguments, but without marks.
std::string Translated(const Speech& speech, std::string_view english) {
    std::string plain, arguments;
    for (size_t i = 0; i < english.size(); ++i) {
        if (english[i] == '<')
            i = english.find('>', i);
        else if (english[i] == '{') {
            arguments += " " + std::string(english.substr(i, 3));
            i += 2;
        } else
            plain += english[i];
    }
    const auto isLetter = [](char c) { return std::isalpha(uint8_t(c)); };
    if (std::none_of(plain.begin(), plain.end(), isLetter)) return std::string(english);
    return Filled(speech, int(float(LettersIn(plain)) * speech.length + 0.5f)) + arguments;
}

}  // namespace

void Speak(Language language) {
    Platform::Samples::SpeakEnglish();
    if (language == Language::English) return;
    const auto known = std::make_shared<std::map<std::string, std::string, std::less<>>>();
    Platform::SetTerms([known, &speech = speeches[size_t(language)]](std::string_view key) -> std::string_view {
        const auto found = known->find(key);
        if (found != known->end()) return found->second;
        return known->emplace(key, Translated(speech, Platform::Samples::EnglishOf(key))).first->second;
    });
}

}  // namespace Gallery
