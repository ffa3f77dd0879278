#pragma once

// What every test of the game uses.
#include <nlohmann/json.hpp>

#include "game/Precompiled.h"
#include "tests/support/Precompiled.h"
