#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class FarmData;
class FarmController;

// The farm plots of the town that is shown, one controller a plot. (The beginning of it.)
class FarmManager final : public ManagerBase<FarmManager> {
 public:
  std::shared_ptr<FarmController> Spawn(const std::shared_ptr<FarmData>&) {
    engine::Pending("FarmManager.Spawn");
    return nullptr;
  }
  void ShowSelectElements() { engine::Pending("FarmManager.ShowSelectElements"); }
  void HideSelectElements();
  // Whether a plot grows the crop.
  bool IsExistCrop(std::int32_t cropRefID) const;

  KVList<std::int64_t, std::shared_ptr<FarmController>> Ctrls;
};
