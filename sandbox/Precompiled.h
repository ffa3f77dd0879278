#pragma once

// What every file of answers uses.
#include <nlohmann/json.hpp>

#include "engine/Precompiled.h"
