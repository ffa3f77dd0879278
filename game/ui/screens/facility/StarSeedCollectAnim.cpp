/*
 * Registers the component with the engine; SetViewData passes its own name to engine::Pending and
 * leaves the products unread.
 */
#include "game/ui/screens/facility/StarSeedCollectAnim.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<StarSeedCollectAnim> declaredStarSeedCollectAnim("StarSeedCollectAnim");

void StarSeedCollectAnim::SetViewData(const std::vector<std::int32_t>&) {
  engine::Pending("StarSeedCollectAnim.SetViewData");
}
