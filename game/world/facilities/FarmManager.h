#pragma once

#include "game/core/ManagerBase.h"
#include "game/foundation/KVList.h"

#include <cstdint>
#include <memory>

class FarmController;

// The farm plots of the town that is shown, one controller a plot. (The beginning of it.)
class FarmManager final : public ManagerBase<FarmManager> {
 public:
  void HideSelectElements();
  // Whether a plot grows the crop.
  bool IsExistCrop(std::int32_t cropRefID) const;

  KVList<std::int64_t, std::shared_ptr<FarmController>> Ctrls;
};
