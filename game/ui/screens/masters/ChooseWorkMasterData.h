#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class GridObjectController;
class MasterInfo;

// A job that the player is giving out: where, to whom, and what is to be made. The screens on the way share it.
class ChooseWorkMasterData {
 public:
  ChooseWorkMasterData(std::shared_ptr<GridObjectController> targetCtrl,
                       std::shared_ptr<MasterInfo> targetWorkingMaster, Kivra::WorkKind workKind)
      : targetWorkingMaster(std::move(targetWorkingMaster)), targetCtrl(std::move(targetCtrl)), workKind(workKind) {}

  // A ranch or a tree is the work itself; for a plot or a factory a crop or a recipe has to be chosen.
  bool HasContentToChoose() const;
  // The number of that; 0 while nothing is chosen.
  std::int32_t workTarget() const;
  void SetWorkTarget(std::int32_t target) { m_workTarget = target; }

  std::shared_ptr<MasterInfo> targetWorkingMaster;  // who worked there at the outset
  std::shared_ptr<MasterInfo> master;
  std::shared_ptr<GridObjectController> targetCtrl;
  Kivra::WorkKind workKind;
  std::int32_t m_workTarget = 0;
};
