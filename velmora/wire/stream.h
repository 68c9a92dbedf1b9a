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
    explicit SkarnWriteStream(size_t capacity = 0) : _bytes(capacity) { Place(0); }
    SkarnWriteStream(const SkarnWriteStream&) = delete;
    SkarnWriteStream& operator=(const SkarnWriteStream&) = delete;

    void WriteU8(uint8_t value) { *Claim(1) = value; }
    void WriteI8(int8_t value) { WriteU8(uint8_t(value)); }
    void WriteU16(uint16_t value) { WriteLittle(value); }
    void WriteI16(int16_t value) { WriteLittle(value); }
    void WriteU32(uint32_t value) { WriteLittle(value); }
    void WriteI64(int64_t value) { WriteLittle(value); }
    void WriteF32(float value) { WriteLittle(std::bit_cast<uint32_t>(value)); }
    void WriteF64(double value) { WriteLittle(std::bit_cast<uint64_t>(value)); }
    void WriteLEB(uint64_t value) {
        Reserve(10);
        uint8_t* at = _at;
        for (; value > 0x7F; value >>= 7) *at++ = uint8_t(value | 0x80);
        *at++ = uint8_t(value);
        _at = at;
    }
    void WriteILEB(int32_t value) {
        Reserve(5);
        uint8_t* at = _at;
        for (; value < -64 || value > 63; value >>= 7) *at++ = uint8_t(value | 0x80);
        *at++ = uint8_t(value & 0x7F);
        _at = at;
    }
    void WriteString(std::string_view text) { WriteVarBytes({reinterpret_cast<const uint8_t*>(text.data()), text.size()}); }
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
    /// The count and the items: numbers as LEB128, bytes, texts or Fixed.
    template <class T>
    void WriteList(const std::vector<T>& items);

    /// Makes room for more bytes and writes none.
    void Reserve(size_t count) {
        if (count > size_t(_end - _at)) Grow(count);
    }
    void Reset() { Place(0); }
    size_t length() const { return size_t(_at - _bytes.data()); }
    size_t capacity() const { return _bytes.size(); }
    /// What is written so far; good until the next write.
    SkarnSpan span() const { return {_bytes.data(), length()}; }
    std::vector<uint8_t> ToArray() const { return {_bytes.data(), _bytes.data() + length()}; }

private:
    uint8_t* Claim(size_t count) {
        Reserve(count);
        _at += count;
        return _at - count;
    }
    template <class T>
    void WriteLittle(T value) {
        static_assert(std::endian::native == std::endian::little);
        std::memcpy(Claim(sizeof value), &value, sizeof value);
    }
    void Grow(size_t count);
    void Place(size_t length) {
        _at = _bytes.data() + length;
        _end = _bytes.data() + _bytes.size();
    }

    std::vector<uint8_t> _bytes;  // its size is the capacity
    uint8_t* _at;                 // where the next byte goes
    uint8_t* _end;
};

/// Reads what SkarnWriteStream wrote. Every read ends at the end of the content: one that would pass it raises
/// OutOfRangeError. The position means nothing then, since a message that fails is given up as a whole.
class SkarnReadStream {
public:
    explicit SkarnReadStream(SkarnSpan content = {}) : _content(content) { Reset(); }

    uint8_t ReadU8() {
        if (_at == _end) FailPastEnd();
        return *_at++;
    }
    int8_t ReadI8() { return int8_t(ReadU8()); }
    uint16_t ReadU16() { return ReadLittle<uint16_t>(); }
    int16_t ReadI16() { return ReadLittle<int16_t>(); }
    uint32_t ReadU32() { return ReadLittle<uint32_t>(); }
    int64_t ReadI64() { return ReadLittle<int64_t>(); }
    float ReadF32() { return std::bit_cast<float>(ReadLittle<uint32_t>()); }
    double ReadF64() { return std::bit_cast<double>(ReadLittle<uint64_t>()); }
    uint32_t ReadLEB() { return uint32_t(ReadGroups(5).value); }
    uint64_t ReadLEB64() { return ReadGroups(10).value; }
    int32_t ReadILEB() {
        const auto [value, bits] = ReadGroups(5);
        const unsigned unused = bits < 32 ? 32 - bits : 0;  // the sign is the topmost bit that came
        return int32_t(uint32_t(value) << unused) >> unused;
    }
    /// Valid UTF-8, whatever arrived.
    std::string ReadString();
    SkarnSpan ReadBytes(size_t count) {
        if (count > Left()) FailPastEnd();
        _at += count;
        return {_at - count, count};
    }
    SkarnSpan ReadVarBytes() { return ReadBytes(ReadLEB()); }
    void Skip(size_t count) { ReadBytes(count); }
    Guid ReadGuid() {
        Guid guid;
        std::memcpy(guid.bytes.data(), ReadBytes(guid.bytes.size()).data(), guid.bytes.size());
        return guid;
    }
    /// Raises OutOfRangeError also for a moment outside the calendar.
    DateTime ReadDateTime() { return DateTime::FromUnixMs(ReadI64()); }
    Fixed ReadFixed() { return Fixed::FromRaw(ReadILEB()); }
    Tick ReadTick() { return {ReadU32()}; }
    /// Replaces what the list holds.
    template <class T>
    void ReadList(std::vector<T>& items);
    /// The count of a list whose items take at least `leastSize` bytes each. One that the bytes left cannot hold raises
    /// OutOfRangeError, so a count may size memory.
    uint32_t ReadCount(size_t leastSize = 1);

    /// The position from the start of the content.
    size_t offset() const { return size_t(_at - _content.data()); }
    size_t Left() const { return size_t(_end - _at); }
    SkarnSpan content() const { return _content; }
    SkarnSpan Rest() const { return {_at, Left()}; }
    void Reset() {
        _at = _content.data();
        _end = _at + _content.size();
    }
    void Assign(SkarnSpan content) { *this = SkarnReadStream(content); }

private:
    template <class T>
    T ReadLittle() {
        T value;
        std::memcpy(&value, ReadBytes(sizeof value).data(), sizeof value);
        return value;
    }
    struct Groups {
        uint64_t value;
        unsigned bits;
    };
    /// A LEB128 number of at most so many bytes, and how many bits it has.
    Groups ReadGroups(unsigned most) {
        const uint8_t* at = _at;
        uint64_t value = 0;
        for (unsigned bits = 0; bits < 7 * most; bits += 7) {
            if (at == _end) FailPastEnd();
            const uint8_t next = *at++;
            value |= uint64_t(next & 0x7F) << bits;
            if (next >= 0x80) continue;
            _at = at;
            return {value, bits + 7};
        }
        FailTooLong();
    }
    [[noreturn]] static void FailPastEnd();
    [[noreturn]] static void FailTooLong();

    SkarnSpan _content;
    const uint8_t* _at;
    const uint8_t* _end;
};

template <class T>
void SkarnWriteStream::WriteList(const std::vector<T>& items) {
    WriteLEB(items.size());
    for (const T& item : items) {
        if constexpr (std::same_as<T, std::string>)
            WriteString(item);
        else if constexpr (std::same_as<T, Fixed>)
            WriteFixed(item);
        else if constexpr (std::same_as<T, uint8_t>)
            WriteU8(item);
        else
            WriteLEB(uint32_t{item});
    }
}

template <class T>
void SkarnReadStream::ReadList(std::vector<T>& items) {
    items.clear();
    for (uint32_t left = ReadCount(); left; --left) {
        if constexpr (std::same_as<T, std::string>)
            items.push_back(ReadString());
        else if constexpr (std::same_as<T, Fixed>)
            items.push_back(ReadFixed());
        else if constexpr (std::same_as<T, uint8_t>)
            items.push_back(ReadU8());
        else
            items.push_back(ReadLEB());
    }
}

}  // namespace Velmora
