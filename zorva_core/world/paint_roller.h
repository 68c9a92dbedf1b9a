#pragma once
#include <map>
#include <vector>
#include "velmora/ecs/entity.h"
#include "velmora/random/random.h"
#include "zorva_core/spaces/enums.h"
#include "zorva_core/spaces/spaces.h"

namespace Zorva {

class ZorvaRefsWorld;

/// Picks colours for new weapons and clothes. A colour can come up when the design data has a paint of it.
class PaintRoller {
public:
    explicit PaintRoller(const ZorvaRefsWorld& refs) : _refs(refs) {}

    /// A colour of the given group, or of the item's own group; 0 for what has no colour.
    uint16_t RollColor(IQXRandom& random, const Entity<ItemInfo>& item, ColorGroup overrideColorGroup = ColorGroup::None) const;
    /// Whether the group leaves no choice.
    bool IsGroupSingle(ColorGroup group) const;

private:
    using Paints = std::map<ColorGroup, std::vector<uint16_t>>;  // a colour that names a group twice is listed twice
    void Init() const;

    const ZorvaRefsWorld& _refs;
    mutable Paints _weaponPaints, _armorPaints;  // made on first use
    mutable bool _isInited = false;
};

}  // namespace Zorva
