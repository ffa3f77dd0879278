/*
 * Counts down to a moment on the server's clock by moving the textures of six digit renderers
 * about once a second, and ends at zero.
 */
#include "game/world/rooms/WallTimer.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/foundation/ServerTime.h"

static const engine::Declares<WallTimer> declaredWallTimer("WallTimer", [](auto& type) {
  type.Field("hour1", &WallTimer::hour1);
  type.Field("hour0", &WallTimer::hour0);
  type.Field("min1", &WallTimer::min1);
  type.Field("min0", &WallTimer::min0);
  type.Field("sec1", &WallTimer::sec1);
  type.Field("sec0", &WallTimer::sec0);
});

void WallTimer::StartTimer(engine::DateTime dueTime) {
  // Ends an earlier countdown first; otherwise two routines would write different times to the
  // same digits.
  StopAllRoutines();
  StartRoutine(UpdateEverySec(dueTime));
}

void WallTimer::UpdateDigits(int hour, int min, int sec) {
  const std::pair<engine::Ref<engine::Renderer>, int> digits[] = {
      {hour1, hour / 10}, {hour0, hour % 10}, {min1, min / 10}, {min0, min % 10}, {sec1, sec / 10}, {sec0, sec % 10}};
  for (auto& [renderer, digit] : digits) {
    if (auto material = renderer ? renderer->Material() : nullptr) {
      // The strip is shifted by a tenth per digit, so a 7 gives an offset of 0.7.
      material->SetTextureOffset("_MainTex", {0, static_cast<float>(digit) * 0.1f});
    }
  }
}

engine::Routine WallTimer::UpdateEverySec(engine::DateTime dueTime) {
  while (true) {
    // The time left is worked out afresh on each pass, so late wake-ups do not add up to an error.
    engine::TimeSpan left = dueTime - ServerNow();
    if (left.Ticks < 0) break;
    UpdateDigits(left.Hours(), left.Minutes(), left.Seconds());
    co_yield engine::WaitForSeconds(1);
  }
  UpdateDigits(0, 0, 0);
}
