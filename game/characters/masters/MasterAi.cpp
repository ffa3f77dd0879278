/*
 * Lets a worker of the fields stroll to a neighbouring plot after it has stood idle for a while.
 * StartRandomWalk stores the routine in walk_, and Update steps it once per call. The routine adds
 * up the idle time and calls Stroll, which picks the plot and hands the walk to Master.
 */
#include "game/characters/masters/MasterAi.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/masters/Master.h"
#include "game/data/people/MasterData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/fields/FieldColliders.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "schema/wire/Master.h"

static const engine::Declares<MasterAi> declaredMasterAi("MasterAi");

// The ray starts 50 above the point and is 100 long, so it reaches from 50 above to 50 below.
static engine::RayHit TouchableAt(const engine::Vector3& point) {
  return engine::Physics::Raycast({point + engine::Vector3::Up() * 50, {0, -1, 0}}, 100, LayerDef::maskForTouable);
}

void MasterAi::StartRandomWalk() { walk_ = RandomWalkAsync(); }

void MasterAi::Update() {
  if (!walk_.IsDone()) walk_.Step();
}

engine::Routine MasterAi::RandomWalkAsync() {
  _master = GetComponent<Master>();
  auto work = _master->Data->WorkInfo();
  // The kind of work is read once, so a worker that gets field work later needs another
  // StartRandomWalk.
  if (!work || work->WorkKind() != Kivra::WorkKind::Farm) co_return;
  for (float stoodFor = 0;;) {
    co_yield nullptr;
    // Other states add nothing but do not clear the sum: 3 seconds idle, a walk and 2 more seconds
    // idle reach the limit of 5.
    if (_master->GetAnimState() == CharacterAnimState::Idle) stoodFor += engine::Clock::DeltaTime();
    if (stoodFor < _staticDuration) continue;
    stoodFor = 0;
    Stroll();
  }
}

void MasterAi::Stroll() {
  constexpr float kSteps[] = {-2, 0, 2};
  engine::RayHit underfoot = TouchableAt(object->Position());
  engine::Vector3 center = underfoot.point;
  // With nothing underfoot, the plot where the worker was last sent serves as the centre.
  if (!underfoot) {
    const auto& work = _master->Data->WorkInfo();
    auto last = work ? MasterData::FindCtrl(work->WorkKind(), work->LastPosId()) : nullptr;
    if (!last) return;
    center = MathFunctions::GetWorldPhysicPosByLogicPos(_master->GetWorkPosition(Kivra::WorkKind::Farm, *last), 0);
  }

  std::vector<engine::Vector3> plots;
  for (float x : kSteps) {
    for (float z : kSteps) {
      if (x == 0 && z == 0) continue;
      engine::RayHit hit = TouchableAt(center + engine::Vector3(x, 0, z));
      // Two points can hit the same plot. It is then in the list twice and is twice as likely to
      // be picked.
      if (hit && hit.collider->GetComponent<FarmCollider>())
        plots.push_back(hit.collider->object->Parent()->Position());
    }
  }
  if (plots.empty()) return;
  _master->MoveTo(plots[static_cast<std::size_t>(engine::RandomRange(0, static_cast<int>(plots.size())))]);
}
