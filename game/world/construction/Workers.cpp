/*
 * Creates the workers of a building site and puts them to work. Hire() only makes their
 * controllers; Send() then spawns a creature, starts its walk and gives it a routine that waits
 * for its arrival, equips its tools and plays its work clip. Dismiss() destroys them through the
 * manager.
 */
#include "game/world/construction/Workers.h"

#include "engine/math/Quaternion.h"
#include "engine/math/Random.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/helpers/MathFunctions.h"

namespace {

// Indexed by Workers::Kit, so both orders must match: kRoofer is 2 and gets "hammering02". A kit
// with one tool leaves the second socket null, which WorkOnSite() skips.
constexpr struct WorkerKit {
  const char* clip;
  struct {
    const char *socket, *item;
  } tools[2];
} kWorkerKits[] = {
    {"cement01", {{"L Hand", "tool_cement01"}, {"R Hand", "tool_cement02"}}},
    {"hammering01", {{"R Hand", "tool_hammer"}}},
    {"hammering02", {{"R Hand", "tool_hammer"}}},
    {"move01", {{"Spine1", "tool_brick"}}},
};

engine::Routine WorkOnSite(engine::Ref<CreatureObject> worker, WorkerKit kit) {
  co_yield StateWaitForSeconds(engine::RandomRange(0.0f, 1.0f));
  while (worker->DistanceToStop() > 0) co_yield nullptr;
  for (auto [socket, item] : kit.tools) {
    if (socket) worker->EquipSocketItem(socket, -1, item);
  }
  worker->PlayAnimation(kit.clip, 0);
}

}  // namespace

std::array<int, 4> Workers::Deal() {
  std::array<int, 4> order{0, 1, 2, 3};
  // A Fisher-Yates shuffle: each place swaps with itself or a later one. If the first draw is 2,
  // {0, 1, 2, 3} becomes {2, 1, 0, 3}. The last place needs no draw.
  for (int i = 0; i < 3; i++) std::swap(order[i], order[engine::RandomRange(i, 4)]);
  return order;
}

engine::Vector3 Workers::Side(int side) {
  // Each step turns the forward vector by 90 degrees about the vertical axis, so sides 0 and 2 are
  // opposite.
  return engine::Quaternion::FromAngles({0, 90.0f * static_cast<float>(side), 0}) * engine::Vector3::Forward();
}

void Workers::Send(CreatureController& worker, const engine::Vector3& from, const engine::Vector3& post, int kit) {
  if (worker.Object) return;
  worker.Spawn(-1, "lemur01", "lemur", true, MathFunctions::GetLogicPosByPhysicPos(from));
  if (!worker.Object) return;
  worker.Object->SetAnimWalk("jump_walk01", 2);
  worker.Object->MoveTo(post.x, post.z, nullptr);
  worker.Object->ChangeState(WorkOnSite(worker.Object, kWorkerKits[kit]), 0);
}

bool Workers::Hire(int count) {
  if (!lemurs_.empty()) return false;
  for (int i = 0; i < count; i++) lemurs_.push_back(CreatureManager::Instance().New());
  return true;
}

void Workers::Dismiss() {
  for (const auto& worker : std::exchange(lemurs_, {})) CreatureManager::Instance().Destroy(worker->ID());
}
