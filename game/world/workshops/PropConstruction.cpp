/*
 * Directs the site that rises when a factory is started, and sends the controller's workers to
 * their places. SetCtrlInfo() has to come before the rest, since the id it stores is how the
 * workers and the controller are found. At the end HandBack() makes the controller replace this
 * site with the factory's own model.
 */
#include "game/world/workshops/PropConstruction.h"

#include "game/data/town/production/FactoryData.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/construction/Construction.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/wire/Common.h"

void PropConstruction::SetCtrlInfo(std::int32_t scaffoldID, std::int64_t factoryID) {
  refId = scaffoldID;
  ctrlId = factoryID;
}

void PropConstruction::StartDirecting(const Kivra::GrSize& areaSize) {
  StartRise(1.5f, Construction::RisingEffectByWidth(areaSize.Width()));
}

engine::Routine PropConstruction::Prepare() {
  // Distances from the middle of the site: where a worker appears, and where it works.
  struct Way {
    float entry, post;
  };
  static constexpr Way kBySide[] = {{2, 1.5f}, {2.2f, 1.8f}, {2, 1.5f}, {2.2f, 1.8f}}, kOnRoof{0, 1};

  Workers::List workers;
  // The routine works on its own copy, since it pauses after each worker and the controller may
  // dismiss them meanwhile.
  if (auto factory = FactoryManager::Instance().Ctrls.Find(ctrlId)) workers = factory->GetLemurs();
  auto sides = Workers::Deal();
  for (int kit = 0; kit < std::ssize(workers); kit++) {
    // A worker dealt side 0 appears 2 from the middle and works at 1.5. The roofer starts in the
    // middle and works at 1, whatever the side.
    Way way = kit == Workers::kRoofer ? kOnRoof : kBySide[sides[kit]];
    engine::Vector3 out = Workers::Side(sides[kit]);
    Workers::Send(*workers[kit], object->Position() + out * way.entry, object->Position() + out * way.post, kit);
    if (kit == Workers::kRoofer) roofWorker_ = workers[kit]->Object;
    co_yield engine::WaitForSeconds(0.1);
  }
}

void PropConstruction::OnRisen(float worldHeight) {
  // No roofer is known if too few workers were hired or the factory was not found.
  if (!roofWorker_) return;
  roofWorker_->targetHeight = worldHeight;
  roofWorker_->ForceUpdatePhysics();
}

void PropConstruction::HandBack() {
  auto factory = FactoryManager::Instance().Ctrls.Find(ctrlId);
  if (!factory) return;
  // Must be set before the rebuild, or OnLoad() would still find CONSTRUCTSTART and raise the site
  // again.
  factory->Data->BuildState = FactoryBuildState::NONE;
  factory->ChangeFactoryObject();
}
