#pragma once
#include <memory>

#include "velmora/ecs/system.h"
#include "zorva_core/rules/enviroment.h"
#include "zorva_core/spaces/enums.h"

namespace Game {

struct ZorvaAppFlow;

std::shared_ptr<Velmora::ISystem> MakeTutorial(ZorvaAppFlow& flow, Zorva::TutorType type);

/// For the list of the client's systems.
template <Zorva::TutorType type>
std::shared_ptr<Velmora::ISystem> Teach(ZorvaAppFlow& flow, Zorva::ZorvaEnviroment) {
    return MakeTutorial(flow, type);
}

}  // namespace Game
