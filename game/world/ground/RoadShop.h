#pragma once

#include "engine/scene/Component.h"

// The stall by the road at which the town's owner sells to visitors. (The beginning of it.)
class RoadShop final : public engine::Component {};
