#include "zorva_core/world/paint_roller.h"
#include "velmora/random/random_extensions.h"
#include "zorva_core/spaces/color_info.h"
#include "zorva_core/spaces/item_info.h"
#include "zorva_core/world/refs_world.h"

namespace Zorva {

void PaintRoller::Init() const {
    if (_isInited) return;
    _isInited = true;
    for (const auto& [item, paint, ware] : _refs.items.With(ItemInfo::paint, ItemInfo::ware)) {
        if (paint.type != PaintType::Weapon && paint.type != PaintType::Wear) continue;
        Paints& paints = paint.type == PaintType::Weapon ? _weaponPaints : _armorPaints;
        for (const uint32_t group : _refs.colors[paint.color][ColorInfo::groups].val)
            paints[ColorGroup(group)].push_back(uint16_t(paint.color));
    }
}

uint16_t PaintRoller::RollColor(IQXRandom& random, const Entity<ItemInfo>& item, ColorGroup overrideColorGroup) const {
    const bool hasGroup = overrideColorGroup != ColorGroup::None || item.Has(ItemInfo::colorGroup);
    if (!item.Has(ItemInfo::ware) || !hasGroup || !(item.Has(ItemInfo::weapon) || item.Has(ItemInfo::armor))) return 0;
    Init();
    const ColorGroup group = overrideColorGroup != ColorGroup::None ? overrideColorGroup : item[ItemInfo::colorGroup].val;
    const Paints& paints = item.Has(ItemInfo::weapon) ? _weaponPaints : _armorPaints;
    const auto colors = paints.find(group);
    return colors == paints.end() ? uint16_t{0} : QXRandomExtensions::Element(random, colors->second);
}

bool PaintRoller::IsGroupSingle(ColorGroup group) const {
    Init();
    for (const Paints* paints : {&_weaponPaints, &_armorPaints})
        if (const auto colors = paints->find(group); colors != paints->end() && colors->second.size() > 1) return false;
    return true;
}

}  // namespace Zorva
