/*
 * Lets a fish wander about its tank by means of three states. Appear puts it at a random point and
 * sends it to another on the first update; Run swims there and glides the last stretch; Idle rests
 * and then calls MoveTo(), which leads back to Run. In each frame the state acts first, and the
 * physics follow as long as the target is not reached.
 */
#include "game/world/fish/AquaFishObject.h"

#include "engine/math/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Declare.h"
#include "game/design/Contents.h"
#include "game/world/helpers/GOHelper.h"

static const engine::Declares<AquaFishObject, FishBody> declaredAquaFishObject("AquaFishObject");

void AquaFishObject::SetResourceInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run,
                                     float radius, engine::Vector2 depth, engine::BoxCollider* tank) {
  SetModelInfo(fishID, std::move(model), std::move(animSet), walk, run);
  // Must come after SetModelInfo(), which marks the fish as an outdoor one.
  isOutdoor = false;
  turningRadius = radius;
  aquaDepth = depth;
  boundary = tank;
}

void AquaFishObject::OnModelLoaded() {
  GOHelper::DisableAlpha(modelObject.Get());
  SetColor(GameConfig::Contents::FishColorInAquarium);
  ChangeState(std::make_shared<AquaFishStateAppear>());
}

void AquaFishObject::Update() {
  if (!modelObject) return;
  stateManager.Update();
  if (distanceToStop > kArrived) UpdatePhysics(true);
}

engine::Vector3 AquaFishObject::GetRandomPositionInBoundary() const {
  if (!boundary) return object->Position();
  // If the tank is too narrow for the fish, it stays in the middle.
  auto between = [](float low, float high) { return low < high ? engine::RandomRange(low, high) : (low + high) / 2; };
  engine::Bounds water = boundary->WorldBounds();
  // In a tank from x = 0 to 4, a turning radius of 1 allows x from 1 to 3. A radius of 2.5 gives a
  // low of 2.5 and a high of 1.5, so the fish gets the middle, 2.
  engine::Vector3 low = water.Min() + engine::Vector3(turningRadius, aquaDepth.x, turningRadius);
  engine::Vector3 high = water.Max() - engine::Vector3(turningRadius, aquaDepth.y, turningRadius);
  return {between(low.x, high.x), between(low.y, high.y), between(low.z, high.z)};
}

void AquaFishObject::MoveTo(const engine::Vector3& point) {
  UpdateTargetAngle(point);
  // Only x and z are passed on, so the height of the point has no effect on the swim.
  UpdateTargetPosition(engine::Vector2(point.x, point.z));
  ChangeState(std::make_shared<AquaFishStateRun>());
}

void AquaFishStateAppear::Enter() { fish->AppearAt(fish->GetRandomPositionInBoundary()); }

void AquaFishStateAppear::Update() { fish->MoveTo(fish->GetRandomPositionInBoundary()); }

void AquaFishStateRun::Enter() {
  // A target less than 1 away is approached in a glide from the start. The clip \"idle01\" serves
  // for gliding as well as resting, and \"walk01\" for swimming.
  isWalk = IsNearTarget();
  fish->ChangeAnimation(isWalk ? "idle01" : "walk01", false);
}

void AquaFishStateRun::Update() {
  if (isWalk) {
    if (fish->distanceToStop > FishBody::kArrived) return fish->Move(fish->walkSpeed);
    fish->ChangeState(std::make_shared<AquaFishStateIdle>());
  } else if (IsNearTarget()) {
    // The change to gliding happens once per run. For a target 5 away, the fish moves at runSpeed
    // until less than 1 is left, and then at walkSpeed until it arrives.
    isWalk = true;
    fish->ChangeAnimation("idle01", false);
  } else {
    fish->Move(fish->runSpeed);
  }
}

void AquaFishStateIdle::Enter() {
  fish->ChangeAnimation("idle01", false);
  // Whole seconds; with 0 the fish swims on almost at once.
  length = engine::RandomRange(0, 3);
}

void AquaFishStateIdle::Update() {
  // The target may have been moved during the rest, in which case the fish sets off without
  // waiting.
  if (fish->distanceToStop > FishBody::kArrived) {
    fish->ChangeState(std::make_shared<AquaFishStateRun>());
  } else if (StateTime() > static_cast<float>(length)) {
    fish->MoveTo(fish->GetRandomPositionInBoundary());
  }
}
