#pragma once
#include <string>
#include <vector>

#include "velmora/random/random.h"

/// The puzzle on a locked thing: some signs stand for a digit each, signs run past in columns, and one column is made of nothing but such
/// signs. Its digits, from top to bottom, are the password.
namespace Game {

enum class CypherState { AwaitStart, StartPlay, Playing, Failed, Blocked, Passed, EndGame };

/// How hard a lock is. Drawn once for each visit, so that all games of it are alike.
struct CypherDescription {
    CypherDescription(uint32_t level, Velmora::IQXRandom& random);

    float duration = 0;  // seconds
    int rulesCount = 0, minPasswordLength = 0, columnsCount = 0;
    int minColumnsTextLength = 0, maxColumnsTextLength = 0;  // of columns without a password
    float minSpeedColumn = 0, maxSpeedColumn = 0;
    int intensity = 0;  // how many signs with a digit these have among them
    bool needSymbWithDashes = false;
};

struct CypherColumn {
    std::u32string symbols;
    float speed = 0, delay = 0;  // units in a thirtieth of a second; seconds until it moves
};

/// One game. It knows nothing of the screen.
class CypherModel {
public:
    CypherModel(const CypherDescription& description, int32_t timeBonus, Velmora::QXRandom source = {});

    /// The digit of a sign is its place in this list.
    const std::u32string& outputAlphabet() const { return _outputAlphabet; }
    const std::vector<CypherColumn>& columns() const { return _columns; }
    int columnsCount() const { return int(_columns.size()); }
    int rulesCount() const { return int(_outputAlphabet.size()); }
    int passwordLength() const { return int(_password.size()); }

    /// The digits so far; a wrong one can only be the last.
    const std::string& inputField() const { return _inputField; }
    bool isLastWrong() const { return _isLastWrong; }
    void ResetInputField() { _inputField.clear(), _isLastWrong = false; }

    CypherState state() const { return _state; }
    bool isPlaying() const { return _state == CypherState::StartPlay || _state == CypherState::Playing; }
    float restTime() const { return _restTime; }
    float duration() const { return _duration; }

    void SetState(CypherState state) { _state = state; }
    /// True if it changed the game.
    bool InputKey(int digit);
    /// True if the time has just run out.
    bool UpdateTime(float seconds);

private:
    CypherColumn MakeColumn(const CypherDescription& description, std::u32string symbols);
    CypherColumn MakeDecoy(const CypherDescription& description, int rules);
    char32_t DrawSign(const std::u32string& except, const std::u32string& exceptToo);

    Velmora::QXRandom _random;
    std::u32string _pool, _outputAlphabet, _password;
    std::vector<CypherColumn> _columns;
    std::string _inputField;
    bool _isLastWrong = false;
    CypherState _state = CypherState::AwaitStart;
    float _duration, _restTime;
};

}  // namespace Game
