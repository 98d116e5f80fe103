#include "engine/core/Types.h"
