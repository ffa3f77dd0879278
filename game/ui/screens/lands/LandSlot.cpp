/*
 * Times a press on a land's card and, after half a second without release or drag, opens its
 * picture once.
 */
#include "game/ui/screens/lands/LandSlot.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/lands/ViewLandTextureWidget.h"

static const engine::Declares<LandSlot, UIReuseScrollViewCell> declaredLandSlot("LandSlot", [](auto& type) {
  type.Operation("OnPressTexture", &LandSlot::OnPressTexture);
  type.Operation("OnReleaseSlot", &LandSlot::OnReleaseSlot);
  type.Operation("OnDrag", &LandSlot::OnDragSlot);
});

static constexpr float kHoldForPicture = 0.5f;

void LandSlot::OnPressTexture() {
  // A card without a picture does not start the timer.
  isPress = !PictureUrl().empty();
  time = 0;
}

bool LandSlot::WasHeld() const { return time >= kHoldForPicture; }

void LandSlot::Update() {
  if (!isPress) return;
  time += engine::Clock::DeltaTime();
  if (!WasHeld()) return;
  // Stops the timer but keeps `time`, so WasHeld() stays true until the next press.
  isPress = false;
  auto* viewer = WidgetManager::Instance().Show<ViewLandTextureWidget>();
  if (viewer) viewer->LoadTexture(PictureUrl());
}
