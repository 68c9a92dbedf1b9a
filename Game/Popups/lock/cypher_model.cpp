#include "Game/Popups/lock/cypher_model.h"

#include <algorithm>
#include <array>

#include "velmora/random/random_extensions.h"

namespace Game {
namespace {

using Velmora::QXRandomExtensions::Index;
using Velmora::QXRandomExtensions::Range;

struct Between {
    int min, max;
};
struct CypherSetup {
    Between rulesCount;
    int minPasswordLength;
    Between columnsCount, symbolsInColumnCount, speed, intensity;
    int duration;
    bool hardSymb;
};
constexpr std::array<CypherSetup, 6> setups{{
    {{3, 3}, 3, {3, 3}, {3, 3}, {5, 12}, {0, 0}, 60, false},
    {{3, 3}, 3, {4, 4}, {3, 3}, {8, 15}, {0, 0}, 30, false},
    {{4, 4}, 3, {4, 4}, {3, 4}, {10, 20}, {7, 10}, 30, false},
    {{4, 4}, 4, {5, 5}, {4, 4}, {15, 25}, {11, 15}, 30, false},
    {{5, 5}, 4, {5, 6}, {4, 5}, {20, 30}, {16, 20}, 30, false},
    {{6, 6}, 5, {5, 6}, {5, 6}, {20, 30}, {16, 20}, 30, true},
}};

constexpr std::u32string_view usualSigns =
    U"アイウエオカキクケコサシスセソタチテトナニヌネハヒフヘホマミムメモヤユヨラリルレロワヰ#$&¥@Σʘ∧";
/// They differ from others by a dash or a ring only.
constexpr std::u32string_view hardSigns = U"ガギグゲゴザジズゼゾダヂツヅデドバパビピブプベペボポヱヲンヴ\u30F7\u30F8\u30F9\u30FA";
static_assert(usualSigns.size() == 51 && hardSigns.size() == 34);

bool Has(const std::u32string& signs, char32_t sign) { return signs.find(sign) != signs.npos; }

}  // namespace

CypherDescription::CypherDescription(uint32_t level, Velmora::IQXRandom& random) {
    const CypherSetup& setup = setups[std::min<size_t>(level, setups.size() - 1)];
    const auto draw = [&random](Between range) { return Range(random, range.min, range.max); };
    rulesCount = draw(setup.rulesCount);
    columnsCount = draw(setup.columnsCount);
    intensity = draw(setup.intensity);
    minPasswordLength = setup.minPasswordLength;
    minColumnsTextLength = setup.symbolsInColumnCount.min, maxColumnsTextLength = setup.symbolsInColumnCount.max;
    duration = float(setup.duration);
    minSpeedColumn = float(setup.speed.min) / 10, maxSpeedColumn = float(setup.speed.max) / 10;
    needSymbWithDashes = setup.hardSymb;
}

CypherModel::CypherModel(const CypherDescription& description, int32_t timeBonus, Velmora::QXRandom source)
    : _random(source), _pool(usualSigns), _duration(description.duration * (1 + float(timeBonus) / 100)), _restTime(_duration) {
    if (description.needSymbWithDashes) _pool += hardSigns;
    while (rulesCount() < description.rulesCount) _outputAlphabet += DrawSign(_outputAlphabet, {});
    _password = _outputAlphabet.substr(0, size_t(Range(_random, description.minPasswordLength, description.rulesCount)));
    _columns.push_back(MakeColumn(description, _password));
    const int decoys = std::max(description.columnsCount - 1, 1);
    for (int i = 0; i < decoys; ++i)
        _columns.push_back(MakeDecoy(description, description.intensity / decoys + (i < description.intensity % decoys)));
    Velmora::QXRandomExtensions::Shuffle(_random, _columns);
    Velmora::QXRandomExtensions::Shuffle(_random, _outputAlphabet);
}

CypherColumn CypherModel::MakeColumn(const CypherDescription& description, std::u32string symbols) {
    constexpr float mostDelay = 1.5f;
    const float speed = Range(_random, description.minSpeedColumn, description.maxSpeedColumn);
    return {std::move(symbols), speed, Range(_random, 0.f, mostDelay)};
}

/// At least one sign has no digit, so that nobody can type it.
CypherColumn CypherModel::MakeDecoy(const CypherDescription& description, int rules) {
    const auto length = size_t(Range(_random, description.minColumnsTextLength, description.maxColumnsTextLength));
    std::u32string left = _outputAlphabet, symbols;
    for (size_t i = std::min({size_t(rules), length - 1, left.size()}); i > 0; --i) {
        const size_t taken = Index(_random, left.size());
        symbols += left[taken];
        left.erase(taken, 1);
    }
    while (symbols.size() < length) {
        const char32_t sign = DrawSign(_outputAlphabet, symbols);
        symbols.insert(symbols.empty() ? 0 : Index(_random, symbols.size()), 1, sign);
    }
    return MakeColumn(description, std::move(symbols));
}

char32_t CypherModel::DrawSign(const std::u32string& except, const std::u32string& exceptToo) {
    std::u32string free = _pool;
    std::erase_if(free, [&](char32_t sign) { return Has(except, sign) || Has(exceptToo, sign); });
    return free[Index(_random, free.size())];
}

bool CypherModel::InputKey(int digit) {
    const size_t right = _inputField.size();
    if (!isPlaying() || right >= _password.size() || digit < 0 || digit >= rulesCount()) return false;
    _inputField += char('0' + digit);
    _isLastWrong = _outputAlphabet[size_t(digit)] != _password[right];
    _state = _isLastWrong ? CypherState::Failed : _inputField.size() == _password.size() ? CypherState::Passed : CypherState::Playing;
    return true;
}

bool CypherModel::UpdateTime(float seconds) {
    if (_state == CypherState::AwaitStart) _restTime = _duration;
    if (_state == CypherState::Blocked) _restTime = 0;
    if (!isPlaying()) return false;
    if (_restTime <= 0) {
        _state = CypherState::Failed;
        return true;
    }
    _restTime = std::max(_restTime - seconds, 0.f);
    return false;
}

}  // namespace Game
