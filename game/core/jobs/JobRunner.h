#pragma once

#include "engine/scene/Component.h"

// A component on which managers run their routines, because they are no scene objects themselves.
class JobRunner final : public engine::Component {};
