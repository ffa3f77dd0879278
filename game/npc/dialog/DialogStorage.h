#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/npc/dialog/script/DialogResource.h"

// What the townsfolk have to say: the scripts in "Dialogs/" of the game data.
class DialogStorage final : public ManagerBase<DialogStorage>, public Verbosa::DialogStorage {
 public:
  using Verbosa::DialogStorage::Reset;

  // Nothing when there is no such script.
  std::shared_ptr<Verbosa::DialogResource> Load(const std::string& key);
  // Stops at the first that cannot be read. Gives the seconds that it took.
  double LoadAll();
  bool IsLoaded() const { return loaded_; }

 private:
  bool loaded_ = false;
};
