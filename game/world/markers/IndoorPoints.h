#pragma once

#include "engine/scene/Component.h"

// Places in a room, for those who look for them: where somebody appears, and where somebody goes.
class IndoorSpawnPoint final : public engine::Component {};
class IndoorTargetPoint final : public engine::Component {};
