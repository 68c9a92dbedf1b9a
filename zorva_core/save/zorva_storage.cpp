#include "zorva_core/save/zorva_storage.h"
#include <ctime>
#include "velmora/errors.h"
#include "velmora/files.h"
#include "velmora/logs.h"
#include "velmora/text.h"
#include "velmora/wire/json.h"

namespace Zorva {

ZorvaStorage::ZorvaStorage(const std::filesystem::path& folder, const ITimer& timer, IQXLogger& logger)
    : _path(folder / "zorva.json"), _timer(timer), _logger(logger) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
}

Dict ZorvaStorage::Load() {
    _isReplaceable = false;
    std::error_code error;
    if (std::filesystem::status(_path, error).type() == std::filesystem::file_type::not_found) return {};
    if (const auto bytes = Files::Read(_path))
        if (auto save = SkarnJson::ParseDictSafe({reinterpret_cast<const char*>(bytes->data()), bytes->size()})) {
            _isReplaceable = true;
            return std::move(*save);
        }
    _logger.LogError(Format("{0} cannot be read", _path.string()));
    PutAside();
    return {};
}

void ZorvaStorage::Save(SkarnSpan data) {
    if (!_isReplaceable && !TryPutAside()) return;
    try {
        Files::Write(_path, data);
    } catch (const Error& error) {
        LogException(_logger, error, "Save failed");
    }
}

void ZorvaStorage::PutAside() {
    _isReplaceable = false;
    TryPutAside();
}

bool ZorvaStorage::TryPutAside() {
    const std::time_t now = _timer.realtimeMs() / 1000;
    std::tm date{};
    char name[64];
    std::strftime(name, sizeof name, "zorva.%Y-%m-%d.%H-%M-%S.json", gmtime_r(&now, &date));
    const auto aside = _path.parent_path() / name;

    std::error_code error, ignored;
    if (std::filesystem::exists(aside, ignored)) return false;  // the next second has another name
    std::filesystem::rename(_path, aside, error);
    if (error && error != std::errc::no_such_file_or_directory) {
        _logger.LogError(Format("Save failed: {0} is to be kept and cannot be moved: {1}", _path.string(), error.message()));
        return false;
    }
    if (!error) _logger.LogError(Format("The old save is kept as {0}", aside.string()));
    _isReplaceable = true;
    return true;
}

}  // namespace Zorva
