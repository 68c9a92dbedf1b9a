#pragma once
#include <filesystem>
#include <string>

#include "velmora/value.h"

namespace Platform {

/// Where the app keeps what belongs to this player: settings, save and account.
std::filesystem::path PrivateFolder();

/// The settings of this device by their keys. `Save` writes them to their file; the app calls it when it pauses. A file that cannot be read
/// or written is logged, and the game goes on without it.
class Prefs {
public:
    explicit Prefs(std::filesystem::path file);
    Prefs(const Prefs&) = delete;
    ~Prefs() { Save(); }

    bool Has(std::string_view key) const { return _values.Find(key) != nullptr; }
    int GetInt(std::string_view key, int missing = 0) const;
    float GetFloat(std::string_view key, float missing = 0) const;
    std::string GetString(std::string_view key, std::string_view missing = {}) const;

    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, double(value)); }
    void SetString(std::string_view key, std::string_view value) { Set(key, value); }
    void Delete(std::string_view key) { _isChanged |= _values.Remove(key); }
    void Save();

private:
    template <class T>
    T Get(std::string_view key, T missing) const;
    void Set(std::string_view key, Velmora::Value value);

    std::filesystem::path _file;
    Velmora::Dict _values;
    bool _isChanged = false;
};

}  // namespace Platform
