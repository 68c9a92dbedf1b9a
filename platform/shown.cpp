#include "platform/shown.h"

#include "platform/stage.h"
