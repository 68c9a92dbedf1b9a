#pragma once
#include <filesystem>
#include "velmora/logger.h"
#include "velmora/time/timer.h"
#include "zorva_core/save/storage.h"

namespace Zorva {

/// Keeps the save as the file "zorva.json" in a folder. Whatever happens while it is written, a whole save is there.
class ZorvaStorage : public IZorvaStorage {
public:
    ZorvaStorage(const std::filesystem::path& folder, const ITimer& timer, IQXLogger& logger);

    Dict Load() override;
    void Save(SkarnSpan data) override;
    void PutAside() override;

private:
    bool TryPutAside();

    const std::filesystem::path _path;
    const ITimer& _timer;
    IQXLogger& _logger;
    bool _isReplaceable = false;  // what lies there was read or written here; all else is moved before a save
};

}  // namespace Zorva
