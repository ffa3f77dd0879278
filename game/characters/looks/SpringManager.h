#pragma once

#include "engine/scene/Component.h"

// Lets hair and cloth swing. (The beginning of it.)
class SpringManager final : public engine::Component {};
