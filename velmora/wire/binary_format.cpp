#include "velmora/wire/binary_format.h"
#include <algorithm>
#include "velmora/wire/checksum.h"

namespace Velmora {
namespace {

constexpr uint32_t newestVersion = 2;  // version 1 had no checksum
constexpr int deepest = 256;

enum class TypeCode : uint32_t {
    Null = 0,
    Bool = 3,
    Int8 = 5,
    Int16 = 7,
    Int32 = 9,
    Int64 = 11,
    Single = 13,
    Double = 14,
    String = 18,
    Dict = 21,
    List = 22,
    Key = 30,  // only in place of a dictionary key's text
    Obs = 31,  // the old form of Leb
    Leb = 32,
    Neg = 33,
};

struct Key {
    uint32_t code;
    std::string_view text;
};

constexpr Key keys[] = {
    {1, "id"},     {2, "time"},     {3, "user"},         {4, "auth"},       {5, "version"},   {6, "status"},  {7, "seed"},
    {8, "name"},   {11, "amount"},  {12, "avatar"},      {13, "position"},  {14, "rotation"}, {15, "health"}, {16, "armor"},
    {17, "speed"}, {18, "boost"},   {20, "inventories"}, {21, "inventory"}, {22, "equip"},    {23, "cells"},  {24, "loot"},
    {31, "known"}, {32, "is_read"}, {33, "created"},     {35, "stack"},     {36, "count"},    {37, "start"},  {38, "left"},
    {39, "end"},   {40, "point"},   {41, "notified"},
};

class Writer {
public:
    explicit Writer(SkarnWriteStream& out) : _out(out) {}

    void operator()(std::monostate) { Code(TypeCode::Null); }
    void operator()(bool value) {
        Code(TypeCode::Bool);
        _out.WriteLEB(value);
    }
    /// What 32 bits cannot hold travels whole.
    void operator()(int64_t value) {
        if (value != int32_t(value)) {
            Code(TypeCode::Int64);
            _out.WriteI64(value);
        } else {
            Code(value < 0 ? TypeCode::Neg : TypeCode::Leb);
            _out.WriteLEB(uint64_t(value < 0 ? -value : value));
        }
    }
    void operator()(double value) {
        Code(TypeCode::Double);
        _out.WriteF64(value);
    }
    void operator()(const std::string& value) {
        Code(TypeCode::String);
        _out.WriteString(value);
    }
    void operator()(const List& list) {
        Code(TypeCode::List);
        _out.WriteLEB(list.size());
        for (const Value& item : list) std::visit(*this, item.Raw());
    }
    void operator()(const Dict& dict) {
        Code(TypeCode::Dict);
        _out.WriteLEB(dict.size());
        for (const auto& [key, value] : dict) {
            const auto* known = std::ranges::find(keys, key, &Key::text);
            if (known == std::end(keys)) {
                (*this)(key);
            } else {
                Code(TypeCode::Key);
                _out.WriteLEB(known->code);
            }
            std::visit(*this, value.Raw());
        }
    }

private:
    void Code(TypeCode code) { _out.WriteLEB(uint32_t(code)); }

    SkarnWriteStream& _out;
};

[[noreturn]] void Fail(const char* message) { throw SkarnBinaryFormat::ParseException(message); }

std::string ReadKey(SkarnReadStream& in) {
    switch (TypeCode(in.ReadLEB())) {
        case TypeCode::String: return in.ReadString();
        case TypeCode::Key: break;
        default: Fail("No key");
    }
    const auto* known = std::ranges::find(keys, in.ReadLEB(), &Key::code);
    if (known == std::end(keys)) throw KeyNotFoundError("Unknown key");
    return std::string(known->text);
}

Value ReadValue(SkarnReadStream& in, int depth = 0) {
    if (depth > deepest) Fail("Nested too deeply");
    switch (TypeCode(in.ReadLEB())) {
        case TypeCode::Null: return nullptr;
        case TypeCode::Bool: return in.ReadU8() != 0;
        case TypeCode::Int8: return in.ReadI8();
        case TypeCode::Int16: return in.ReadI16();
        case TypeCode::Int32: return int32_t(in.ReadU32());
        case TypeCode::Int64: return in.ReadI64();
        case TypeCode::Single: return double{in.ReadF32()};
        case TypeCode::Double: return in.ReadF64();
        case TypeCode::String: return in.ReadString();
        case TypeCode::Obs:
        case TypeCode::Leb: return int32_t(in.ReadLEB());
        case TypeCode::Neg: return int32_t(0 - in.ReadLEB());
        case TypeCode::List: {
            List list;
            for (uint32_t left = in.ReadCount(); left; --left) list.push_back(ReadValue(in, depth + 1));
            return list;
        }
        case TypeCode::Dict: {
            Dict dict;
            for (uint32_t left = in.ReadCount(); left; --left) {
                const std::string key = ReadKey(in);
                dict.Set(key, ReadValue(in, depth + 1));
            }
            return dict;
        }
        case TypeCode::Key: break;
    }
    Fail("Unknown type");
}

}  // namespace

std::vector<uint8_t> SkarnBinaryFormat::Write(const Dict& dict, size_t capacity) {
    SkarnWriteStream out(capacity);
    out.WriteLEB(newestVersion);
    out.WriteLEB(0);  // reserved
    Writer{out}(dict);
    SkarnChecksum::WriteChecksum(out);
    return out.ToArray();
}

Value SkarnBinaryFormat::Read(SkarnSpan document) {
    SkarnReadStream in(document);
    const uint32_t version = in.ReadLEB();
    if (version < 1 || version > newestVersion || in.ReadLEB() != 0) Fail("Unknown version");
    Value value = ReadValue(in);
    if (version > 1) {
        const uint32_t checksum = SkarnChecksum::Compute(document.first(in.offset()));
        if (in.ReadU32() != checksum) Fail("Wrong checksum");
    }
    return value;
}

}  // namespace Velmora
