#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class GridObjectController;
class MasterInfo;

// A job that the player is about to give to a master: the place, the master, and what to make. The screens in which the
// player chooses these share it.
class ChooseWorkMasterData {
 public:
  ChooseWorkMasterData(std::shared_ptr<GridObjectController> targetCtrl,
                       std::shared_ptr<MasterInfo> targetWorkingMaster, Kivra::WorkKind workKind)
      : targetWorkingMaster(std::move(targetWorkingMaster)), targetCtrl(std::move(targetCtrl)), workKind(workKind) {}

  // Whether a crop or recipe has to be chosen, as for a plot or factory. A ranch or a tree allows only one kind of
  // work.
  bool HasContentToChoose() const;
  // Returns the number of the crop or recipe, or 0 if none is chosen yet. For a ranch or a tree, returns its own
  // number.
  std::int32_t workTarget() const;
  void SetWorkTarget(std::int32_t target) { m_workTarget = target; }

  std::shared_ptr<MasterInfo> targetWorkingMaster;  // master who worked at the place when the player began to choose
  std::shared_ptr<MasterInfo> master;
  std::shared_ptr<GridObjectController> targetCtrl;
  Kivra::WorkKind workKind;
  std::int32_t m_workTarget = 0;
};
