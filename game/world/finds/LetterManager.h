#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class LetterController;
class LetterData;
class LetterAdvertController;

// The letters that lie about in the town.
class LetterManager final : public ManagerBase<LetterManager> {
 public:
  LetterManager();

  // Adds the letter to the town. It replaces a letter with the same number.
  std::shared_ptr<LetterController> Spawn(const std::shared_ptr<LetterData>& data);
  // Adds the letter that offers an advert.
  std::shared_ptr<LetterAdvertController> Spawn(GridPos cell);
  void Despawn(InstanceID id);
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<LetterController>> Ctrls;
  KVList<InstanceID, std::shared_ptr<LetterAdvertController>> AdCtrls;
};
