#pragma once

#include "game/core/IJob.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

struct WarpContext;

// Builds a town from what the server tells of it, or shows another land of the one that is there. (The beginning of
// it.)
class ConfigureTownJob final : public IJob {
 public:
  // Without a bag it is another land. When the player goes on into a room, the visit's own job comes next.
  ConfigureTownJob(std::int64_t townID, std::int32_t townRefID, std::shared_ptr<Kivra::TownBag> townBag,
                   bool visitIndoor, std::shared_ptr<WarpContext> warpCtx);
  engine::Routine Do() override;
};
