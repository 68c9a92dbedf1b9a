#pragma once
#include "platform/ui/ui.h"

namespace Velmora {}
namespace Zorva {}

/// The client uses the words of all layers below it, so no two layers share a word.
namespace Game {

using namespace Velmora;
using namespace Zorva;
using namespace Platform;

}  // namespace Game
