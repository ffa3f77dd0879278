#pragma once

#include "game/foundation/ManagerBase.h"

// What the townsfolk have to say. (The beginning of it.)
class DialogStorage final : public ManagerBase<DialogStorage> {
 public:
  // Forgets the scripts that are loaded.
  void Reset();
  void LoadAll();
  bool IsLoaded() const { return false; }
};
