#pragma once
#include "platform/ui/ui.h"
#include "velmora/ecs/kind.h"

namespace Zorva {}
namespace Platform {
class Body;
}

/// The client uses the words of all layers below it. Where two layers share a word, the screen's meaning holds here, and the model's is
/// written out: Zorva::Look.
namespace Game {

using namespace Velmora;
using namespace Zorva;
using namespace Platform;
using Platform::Body;
using Platform::Look;
using Platform::Order;
using Platform::Price;
using Velmora::Kind;

}  // namespace Game
