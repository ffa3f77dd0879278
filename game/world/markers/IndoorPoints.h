#pragma once

#include "engine/scene/Component.h"

// Mark the places in a room where characters appear, and those to which they go. Nothing uses these marks so far.
class IndoorSpawnPoint final : public engine::Component {};
class IndoorTargetPoint final : public engine::Component {};
