#include "Game/sound/sound_names.h"

#include <algorithm>

#include "velmora/random/random_extensions.h"

namespace Game {

int GetPoolCount(SoundName name) { return std::max(1, Platform::soundList.CountOf(name.text)); }

std::string GetSound(SoundName name) {
    const int count = Platform::soundList.CountOf(name.text);
    if (count <= 0) return std::string(name.text);
    static Velmora::QXRandom random;
    const std::string_view group = name.text.substr(0, name.text.rfind('_') + 1);
    return std::string(group) + std::to_string(Velmora::QXRandomExtensions::Index(random, count) + 1);
}

}  // namespace Game
