/*
 * Takes its arguments without keeping them; Do() reports itself to engine::Pending and ends at
 * once.
 */
#include "game/net/ConfigureTownJob.h"

#include "engine/platform/Log.h"

ConfigureTownJob::ConfigureTownJob(std::int64_t, std::int32_t, std::shared_ptr<Kivra::TownBag>, bool,
                                   std::shared_ptr<WarpContext>) {}

engine::Routine ConfigureTownJob::Do() {
  engine::Pending("ConfigureTownJob.Do");
  co_return;
}
