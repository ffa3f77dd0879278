#pragma once

#include "game/core/jobs/IJob.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

struct WarpContext;
struct WorldSceneData;

// Builds a town from what the server tells of it, or shows another land of the one that is there. It takes a frame for
// each of its steps. Used once.
class ConfigureTownJob final : public IJob {
 public:
  // Without a bag it is another land. When the player goes on into a room, the visit's own job comes next and tells
  // everybody of the new place. The context says where the player comes from.
  ConfigureTownJob(std::int64_t townID, std::int32_t townRefID, std::shared_ptr<Kivra::TownBag> townBag,
                   bool visitIndoor, std::shared_ptr<WarpContext> warpCtx);
  engine::Routine Do() override;
  bool IsTownSwitching() const { return !townBag; }

 private:
  void LeaveLastScene();
  void SwitchToNewSceneContext();
  void TakeOverTown();
  void RebuildWorld() const;
  void PrepareDataFromTownBag();
  void SetupTownScene();
  void ApplyAdvertLetter();
  void ApplyLivestocks();
  void EnterTown();
  void Finish();

  std::int64_t townID;
  std::int32_t townRefID;
  std::shared_ptr<Kivra::TownBag> townBag;
  bool visitIndoor;
  std::shared_ptr<WarpContext> warpCtx;
  std::shared_ptr<WorldSceneData> prevSceneInfo;
};
