#pragma once

// The headers that are precompiled for the sandbox.
#include <nlohmann/json.hpp>

#include "engine/Precompiled.h"
