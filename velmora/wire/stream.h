#pragma once
#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <vector>
#include "velmora/date_time.h"
#include "velmora/errors.h"
#include "velmora/fixed.h"
#include "velmora/guid.h"
#include "velmora/tick.h"

namespace Velmora {

/// A view of bytes that belong to somebody else. Bytes that are kept are a std::vector.
using SkarnSpan = std::span<const uint8_t>;

/// Writes values one after another: numbers little-endian or as LEB128, without padding.
class SkarnWriteStream {
public:
    explicit SkarnWriteStream(size_t capacity = 0) : _bytes(capacity) {}

    void WriteU8(uint8_t value) { *Claim(1) = value; }
    void WriteI8(int8_t value) { WriteU8(static_cast<uint8_t>(value)); }
    void WriteU16(uint16_t value) { WriteLittle(value); }
    void WriteI16(int16_t value) { WriteLittle(value); }
    void WriteU32(uint32_t value) { WriteLittle(value); }
    void WriteI64(int64_t value) { WriteLittle(value); }
    void WriteF32(float value) { WriteLittle(std::bit_cast<uint32_t>(value)); }
    void WriteF64(double value) { WriteLittle(std::bit_cast<uint64_t>(value)); }
    void WriteLEB(uint64_t value) {
        for (; value > 0x7F; value >>= 7) WriteU8(static_cast<uint8_t>(value | 0x80));
        WriteU8(static_cast<uint8_t>(value));
    }
    void WriteILEB(int32_t value) {
        for (; value < -64 || value > 63; value >>= 7) WriteU8(static_cast<uint8_t>(value | 0x80));
        WriteU8(static_cast<uint8_t>(value & 0x7F));
    }
    void WriteString(std::string_view text) {
        WriteLEB(text.size());
        WriteBytes({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
    }
    void WriteBytes(SkarnSpan bytes) {
        if (!bytes.empty()) std::memcpy(Claim(bytes.size()), bytes.data(), bytes.size());
    }
    void WriteVarBytes(SkarnSpan bytes) {
        WriteLEB(bytes.size());
        WriteBytes(bytes);
    }
    void WriteGuid(const Guid& guid) { WriteBytes(guid.bytes); }
    void WriteDateTime(DateTime date) { WriteI64(date.ms); }
    void WriteFixed(Fixed value) { WriteILEB(value.ToRaw()); }
    void WriteTick(Tick tick) { WriteU32(tick.value); }

    /// Makes room for more bytes and writes none.
    void Reserve(size_t count) {
        if (count > _bytes.size() - _length) Grow(count);
    }
    void Reset() { _length = 0; }
    size_t length() const { return _length; }
    size_t capacity() const { return _bytes.size(); }
    /// What is written so far; good until the next write.
    SkarnSpan span() const { return {_bytes.data(), _length}; }
    std::vector<uint8_t> ToArray() const { return {_bytes.begin(), _bytes.begin() + static_cast<ptrdiff_t>(_length)}; }

private:
    uint8_t* Claim(size_t count) {
        Reserve(count);
        uint8_t* at = _bytes.data() + _length;
        _length += count;
        return at;
    }
    template <class T>
    void WriteLittle(T value) {
        static_assert(std::endian::native == std::endian::little);
        std::memcpy(Claim(sizeof value), &value, sizeof value);
    }
    void Grow(size_t count);

    std::vector<uint8_t> _bytes;  // its size is the capacity
    size_t _length = 0;
};

/// Reads what SkarnWriteStream wrote. Every read ends at the end of the span: one that would pass it raises
/// OutOfRangeError and moves nothing that matters, since a message that fails is given up as a whole.
class SkarnReadStream {
public:
    explicit SkarnReadStream(SkarnSpan content = {}) : _content(content) {}

    uint8_t ReadU8() {
        if (_offset >= _content.size()) FailPastEnd();
        return _content[_offset++];
    }
    int8_t ReadI8() { return static_cast<int8_t>(ReadU8()); }
    uint16_t ReadU16() { return ReadLittle<uint16_t>(); }
    int16_t ReadI16() { return ReadLittle<int16_t>(); }
    uint32_t ReadU32() { return ReadLittle<uint32_t>(); }
    int64_t ReadI64() { return ReadLittle<int64_t>(); }
    float ReadF32() { return std::bit_cast<float>(ReadLittle<uint32_t>()); }
    double ReadF64() { return std::bit_cast<double>(ReadLittle<uint64_t>()); }
    uint32_t ReadLEB() {
        const uint8_t first = ReadU8();
        return first < 0x80 ? first : static_cast<uint32_t>(ReadLongLEB(first, 5));
    }
    uint64_t ReadLEB64() {
        const uint8_t first = ReadU8();
        return first < 0x80 ? first : ReadLongLEB(first, 10);
    }
    int32_t ReadILEB();
    /// Valid UTF-8, whatever arrived.
    std::string ReadString();
    SkarnSpan ReadBytes(size_t count) {
        if (count > Left()) FailPastEnd();
        _offset += count;
        return _content.subspan(_offset - count, count);
    }
    SkarnSpan ReadVarBytes() { return ReadBytes(ReadLEB()); }
    void Skip(size_t count) { ReadBytes(count); }
    Guid ReadGuid();
    DateTime ReadDateTime() { return {ReadI64()}; }
    Fixed ReadFixed() { return Fixed::FromRaw(ReadILEB()); }
    Tick ReadTick() { return {ReadU32()}; }
    /// The count of a list whose items take at least `leastSize` bytes each. One that the bytes left cannot hold raises
    /// OutOfRangeError, so a count may size memory.
    uint32_t ReadCount(size_t leastSize = 1);

    /// The position from the start of the content.
    size_t offset() const { return _offset; }
    size_t Left() const { return _content.size() - _offset; }
    SkarnSpan content() const { return _content; }
    SkarnSpan Rest() const { return _content.subspan(_offset); }
    void Reset() { _offset = 0; }
    void Assign(SkarnSpan content) { *this = SkarnReadStream(content); }

private:
    template <class T>
    T ReadLittle() {
        T value;
        std::memcpy(&value, ReadBytes(sizeof value).data(), sizeof value);
        return value;
    }
    uint64_t ReadLongLEB(uint8_t first, int most);
    [[noreturn]] static void FailPastEnd();

    SkarnSpan _content;
    size_t _offset = 0;
};

}  // namespace Velmora
