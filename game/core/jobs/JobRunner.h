#pragma once

#include "engine/scene/Component.h"

// What the routines of a manager run on, which is no scene object itself.
class JobRunner final : public engine::Component {};
