#include "velmora/value.h"
#include <bit>
#include <cstddef>
#include <functional>
#include <tuple>

namespace Velmora {
namespace {
constexpr size_t small = 12;  // up to here a plain search is quicker than an index
constexpr size_t none = SIZE_MAX;
}  // namespace

Dict::Dict() = default;
Dict::Dict(const Dict& other) : _entries(other._entries) { BuildIndex(); }
Dict::Dict(Dict&&) noexcept = default;
Dict& Dict::operator=(const Dict& other) { return *this = Dict(other); }
Dict& Dict::operator=(Dict&& other) noexcept {
    Dict taken(std::move(other));  // the other may lie within this one
    _entries.swap(taken._entries);
    _index.swap(taken._index);
    return *this;
}
Dict::~Dict() = default;

Dict::Dict(std::initializer_list<Entry> entries) {
    for (const auto& [key, value] : entries) Set(key, value);
}

size_t Dict::size() const { return _entries.size(); }
const Dict::Entry* Dict::begin() const { return _entries.data(); }
const Dict::Entry* Dict::end() const { return _entries.data() + _entries.size(); }
bool Dict::operator==(const Dict& other) const { return _entries == other._entries; }

size_t Dict::IndexOf(std::string_view key) const {
    if (!_index) {
        for (size_t i = 0; i < _entries.size(); ++i)
            if (_entries[i].first == key) return i;
        return none;
    }
    const auto& index = *_index;
    const size_t mask = index.size() - 1;
    for (size_t at = std::hash<std::string_view>{}(key)&mask; index[at]; at = (at + 1) & mask)
        if (_entries[index[at] - 1].first == key) return index[at] - 1;
    return none;
}

void Dict::AddToIndex(size_t entry) {
    auto& index = *_index;
    const size_t mask = index.size() - 1;
    size_t at = std::hash<std::string_view>{}(_entries[entry].first) & mask;
    while (index[at]) at = (at + 1) & mask;
    index[at] = uint32_t(entry + 1);
}

void Dict::BuildIndex() {
    _index.reset();
    if (_entries.size() <= small) return;
    _index = std::make_unique<std::vector<uint32_t>>(std::bit_ceil(_entries.size() * 4));
    for (size_t i = 0; i < _entries.size(); ++i) AddToIndex(i);
}

const Value* Dict::Find(std::string_view key) const {
    const size_t at = IndexOf(key);
    return at == none ? nullptr : &_entries[at].second;
}

Value* Dict::Find(std::string_view key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }

Value& Dict::operator[](std::string_view key) {
    if (Value* value = Find(key)) return *value;
    if (_entries.empty()) _entries.reserve(4);
    _entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(key), std::tuple());
    if (_entries.size() > small) {
        if (!_index || _entries.size() * 2 > _index->size())
            BuildIndex();
        else
            AddToIndex(_entries.size() - 1);
    }
    return _entries.back().second;
}

void Dict::Set(std::string_view key, Value value) { (*this)[key] = std::move(value); }

bool Dict::Remove(std::string_view key) {
    const size_t at = IndexOf(key);
    if (at == none) return false;
    _entries.erase(_entries.begin() + ptrdiff_t(at));
    BuildIndex();
    return true;
}

}  // namespace Velmora
