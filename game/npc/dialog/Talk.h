#pragma once

#include "engine/scene/Component.h"

// Lets its character speak, and be spoken to while it is enabled. (The beginning of it.)
class Talk final : public engine::Component {};
