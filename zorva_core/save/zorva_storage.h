#pragma once
#include <filesystem>
#include "velmora/files.h"
#include "velmora/logger.h"
#include "velmora/time/timer.h"
#include "zorva_core/save/storage.h"

namespace Zorva {

/// Keeps the save as the file "zorva.json" in a folder. Whatever happens while it is written, a whole save is there. Two games on
/// one folder would overwrite each other's progress, so the second cannot have a storage there: it raises InvalidOperationError.
class ZorvaStorage : public IZorvaStorage {
public:
    ZorvaStorage(const std::filesystem::path& folder, const ITimer& timer, IQXLogger& logger);

    Dict Load() override;
    void Save(SkarnSpan data) override;
    void KeepLast() override { _isReplaceable = false; }
    void GiveUpLast() override {
        _isReplaceable = false;
        _hasGivenUp = true;
    }
    bool hasGivenUp() const override { return _hasGivenUp; }
    int failures() const override { return _failures; }

private:
    bool TryKeep();

    const Files::Lock _lock;
    const std::filesystem::path _path;
    const ITimer& _timer;
    IQXLogger& _logger;
    bool _isReplaceable = false;  // what lies there is all in the game; anything else is kept before a save
    bool _hasGivenUp = false;
    int _failures = 0;
};

}  // namespace Zorva
