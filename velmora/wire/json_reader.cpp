#include <algorithm>
#include "velmora/text.h"
#include "velmora/wire/json.h"

namespace Velmora {
namespace {

constexpr int kDeepest = 256;
constexpr size_t kLongestString = 16384;

[[noreturn]] void Fail(const std::string& message = {}) { throw SkarnJson::ParseException(message); }

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

class Reader {
public:
    explicit Reader(std::string_view text, bool isStrict = false)
        : _at(text.data()), _end(text.data() + text.size()), _isStrict(isStrict) {}

    const char* At() const { return _at; }

    Value Read() {
        switch (const char first = Next()) {
            case '"': return ReadString();
            case '{': return ReadDict();
            case '[': return ReadList();
            case 't': return ReadWord("rue", true);
            case 'f': return ReadWord("alse", false);
            case 'n': return ReadWord("ull", nullptr);
            case '-':
                if (_at == _end || !IsDigit(*_at)) Fail();
                return ReadNumber(true);
            default:
                if (!IsDigit(first)) Fail();
                _at--;
                return ReadNumber(false);
        }
    }

private:
    char Take() {
        if (_at == _end) Fail();
        return *_at++;
    }

    /// The next character that is no white space.
    char Next() {
        for (;;) {
            const char c = Take();
            if (c != ' ' && c != '\t' && c != '\r' && c != '\n') return c;
        }
    }

    void Enter() {
        if (++_depth > kDeepest) Fail("Nested too deeply");
    }

    Value ReadWord(std::string_view rest, Value value) {
        for (const char c : rest)
            if (Take() != c) Fail();
        return value;
    }

    Value ReadDict() {
        Enter();
        Dict dict;
        for (char c = Next(); c != '}'; c = Next()) {
            if (!dict.empty()) {
                if (c != ',') Fail();
                c = Next();
            }
            if (c != '"') Fail();
            const std::string key = ReadString();
            if (Next() != ':') Fail();
            if (_isStrict && dict.Find(key)) Fail('"' + key + "\" comes twice");
            dict.Set(key, Read());
        }
        _depth--;
        return dict;
    }

    Value ReadList() {
        Enter();
        List list;
        for (char c = Next(); c != ']'; c = Next()) {
            if (list.empty())
                _at--;
            else if (c != ',')
                Fail();
            list.push_back(Read());
        }
        _depth--;
        return list;
    }

    /// Digits after a full stop go on in the same integer, which is scaled down at the end.
    Value ReadNumber(bool negative) {
        const uint64_t most = negative ? uint64_t{1} << 63 : (uint64_t{1} << 63) - 1;
        uint64_t digits = 0;
        const auto takeDigit = [&] {
            const auto digit = static_cast<uint64_t>(*_at - '0');
            if (digits > (most - digit) / 10) return false;
            digits = digits * 10 + digit;
            return true;
        };
        for (; _at != _end && IsDigit(*_at); _at++)
            if (!takeDigit()) Fail("Number too large");
        const bool hasFraction = _at != _end && *_at == '.';
        double scale = 1;
        if (hasFraction) {
            bool fits = true;  // what no longer fits is beyond the precision of a double
            for (_at++; _at != _end && IsDigit(*_at); _at++)
                if (fits && (fits = takeDigit())) scale /= 10;
        }
        const auto number = static_cast<int64_t>(negative ? 0 - digits : digits);
        return hasFraction ? Value(scale * static_cast<double>(number)) : Value(number);
    }

    std::string ReadString() {
        const char* start = _at;
        while (_at != _end && *_at != '"' && *_at != '\\') _at++;
        std::string text(start, _at);
        while (Take() == '\\') {
            if (text.size() >= kLongestString) Fail("Escape buffer capacity exceeded");
            text += ReadEscape();
            start = _at;
            while (_at != _end && *_at != '"' && *_at != '\\') _at++;
            text.append(start, _at);
        }
        if (text.size() > kLongestString) Fail("Escape buffer capacity exceeded 2");
        return IsValidUtf8(text) ? text : ToValidUtf8(text);
    }

    char ReadEscape() {
        switch (const char c = Take()) {
            case '"':
            case '/':
            case '\\': return c;
            case 'b': return '\b';
            case 'f': return '\f';
            case 'n': return '\n';
            case 'r': return '\r';
            case 't': return '\t';
            case 'u': return ReadUnicodeEscape();
            default: Fail();
        }
    }

    char ReadUnicodeEscape() {
        unsigned code = 0;
        for (int i = 0; i < 4; i++) {
            const char c = Take();
            const int digit = IsDigit(c) ? c - '0' : c >= 'a' && c <= 'f' ? c - 'a' + 10 : c >= 'A' && c <= 'F' ? c - 'A' + 10 : -1;
            if (digit < 0) Fail();
            code = code * 16 + static_cast<unsigned>(digit);
        }
        return code < 0x80 ? static_cast<char>(code) : '?';
    }

    const char* _at;
    const char* _end;
    const bool _isStrict;
    int _depth = 0;
};

}  // namespace

Value SkarnJson::Parse(std::string_view text) { return Reader(text).Read(); }

Value SkarnJson::Parse(SkarnSpan bytes) { return Parse(std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size())); }

Value SkarnJson::ParseStrict(std::string_view text) {
    Reader reader(text, true);
    std::string problem;
    try {
        Value value = reader.Read();
        if (text.find_first_not_of(" \t\r\n", static_cast<size_t>(reader.At() - text.data())) == text.npos) return value;
        problem = "there is more after the end";
    } catch (const ParseException& error) {
        problem = *error.what() ? error.what() : "this is not JSON";
    }
    throw ParseException(Format("line {0}: {1}", 1 + std::count(text.data(), reader.At(), '\n'), problem));
}

std::optional<Value> SkarnJson::ParseSafe(std::string_view text) try { return Parse(text); } catch (const Error&) {
    return std::nullopt;
}

std::optional<Dict> SkarnJson::ParseDictSafe(std::string_view text) {
    auto value = ParseSafe(text);
    if (Dict* dict = value ? value->As<Dict>() : nullptr) return std::move(*dict);
    return std::nullopt;
}

}  // namespace Velmora
