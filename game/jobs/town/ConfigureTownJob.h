#pragma once

#include "game/core/jobs/IJob.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

struct WarpContext;
struct WorldSceneData;

// Builds a town from the server's description, or shows another land of the present town. Takes several frames.
class ConfigureTownJob final : public IJob {
 public:
  // If `townBag` is nullptr, shows another land of the present town. If `visitIndoor` is true, the player goes on into
  // a building, and the job for that comes next and announces the new place. `warpCtx` says where the player comes
  // from.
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
