/*
 * Declares the small props to the engine, lets the balloon's coin pulse between two colours and
 * gives the parts of an aquarium tank their identities.
 */
#include "game/world/props/SmallProps.h"

#include "engine/animation/Animation.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"

#include <cmath>

static const engine::Declares<FixedIdentity> declaredFixedIdentity("FixedIdentity", [](auto& type) {
  type.Field("type", &FixedIdentity::type);
});
static const engine::Declares<HotAirBalloon> declaredHotAirBalloon("HotAirBalloon");
static const engine::Declares<HotAirBalloonCoin> declaredHotAirBalloonCoin("HotAirBalloonCoin", [](auto& type) {
  type.Field("from", &HotAirBalloonCoin::from);
  type.Field("to", &HotAirBalloonCoin::to);
});
static const engine::Declares<IPStore> declaredIPStore("IPStore", [](auto& type) {
  type.Field("brandShopID", &IPStore::brandShopID);
});
static const engine::Declares<BeautyShopChair> declaredBeautyShopChair("BeautyShopChair");
static const engine::Declares<AquariumTank> declaredAquariumTank("AquariumTank", [](auto& type) {
  type.Field("feedObj", &AquariumTank::feedObj);
  type.Field("feedAnim", &AquariumTank::feedAnim);
});

void HotAirBalloonCoin::Update() {
  auto* renderer = GetComponent<engine::Renderer>();
  auto material = renderer ? renderer->Material() : nullptr;
  // Maps the sine from -1..1 to 0..1, so a sine of 0 gives 0.5, the middle between the two
  // colours. One pulse lasts 2π/5, about 1.26 on Clock::Time().
  auto part = static_cast<float>((std::sin(5 * engine::Clock::Time()) + 1) / 2);
  if (material) material->Set("_Color", Lerp(from, to, part));
}

void AquariumTank::Start() {
  FixedProp::SetIdentity(object, IdentifierType::AquariumTank);
  // The feeding place gets an identity different from the tank's, so that a touch can tell them
  // apart. A tank without one is allowed.
  if (feedObj) FixedProp::SetIdentity(feedObj.Get(), IdentifierType::AquariumFeed);
}
