/*
 * Acts on the model of a room: it passes light, glow and colour on to the parts listed by the
 * yard, times the change of a shop's goods and plays a short effect. Awake() looks up the yard and
 * the effect. Either may be absent, and the methods that need it then do nothing.
 */
#include "game/world/rooms/InteriorObject.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/world/effects/VFXGlow.h"
#include "game/world/effects/VFXLight.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/markers/HouseYard.h"
#include "game/world/rooms/WallTimer.h"
#include "game/world/traits/TraitTimeTrigger.h"

void InteriorObject::Awake() {
  FieldObject::Awake();
  SetAngle(0);
  yard = GetComponent<HouseYard>();
  FxChange = object->Find("Changedp_Fx");
  if (FxChange) FxChange->SetActive(false);
}

void InteriorObject::ApplyLuminance(float pointLightValue, float glowValue) {
  if (!yard) return;
  for (const auto& light : yard->lights) {
    if (light) light->UpdateRatio(pointLightValue);
  }
  for (const auto& glow : yard->glows) {
    if (glow) glow->UpdateRatio(glowValue);
  }
}

void InteriorObject::ApplyYardDiffuseColor(const engine::Color& diffuseColor) {
  if (!yard) return;
  for (const auto& renderer : yard->renderers) {
    if (auto material = renderer ? renderer->Material() : nullptr) material->Set("_Color", diffuseColor);
  }
}

void InteriorObject::SetShopItemStatus(engine::DateTime expireAt, std::int32_t buildingNo) {
  auto* trigger = GOHelper::GetOrAddComponent<TraitTimeTrigger>(object);
  // Goods can be loaded again before the old time is up. Stopping the earlier timer keeps it from
  // sending a request of its own.
  trigger->StopAll();
  // The callback holds just the building number, so it does not depend on this object.
  trigger->Run(expireAt, [buildingNo] { UpdateShopItemStatus(buildingNo); });
  if (auto* clock = GetComponentInChildren<WallTimer>()) clock->StartTimer(expireAt);
}

void InteriorObject::UpdateShopItemStatus(std::int32_t buildingNo) {
  // Number 0 stands for no building, and nothing is sent for it.
  if (buildingNo != 0) NetworkHelper::SendShopItemUpdate(buildingNo);
}

void InteriorObject::ChangeFxChange() {
  if (FxChange) StartRoutine(Sparkle());
}

engine::Routine InteriorObject::Sparkle() {
  FxChange->SetActive(true);
  co_yield engine::WaitForSeconds(1);
  // Checked again because the effect may have gone with the room during the second of waiting.
  if (FxChange) FxChange->SetActive(false);
}
