#pragma once

// Headers that every test of the game uses.
#include <nlohmann/json.hpp>

#include "game/Precompiled.h"
#include "tests/support/Precompiled.h"
