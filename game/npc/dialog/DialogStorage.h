#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/npc/dialog/script/DialogResource.h"

// The dialogue scripts of the townsfolk, from the folder "Dialogs/" of the game data.
class DialogStorage final : public ManagerBase<DialogStorage>, public Verbosa::DialogStorage {
 public:
  using Verbosa::DialogStorage::Reset;

  // Returns nullptr if there is no such script.
  std::shared_ptr<Verbosa::DialogResource> Load(const std::string& key);
  // Loads all scripts, but stops at the first that cannot be read. Returns the seconds that it took.
  double LoadAll();
  bool IsLoaded() const { return loaded_; }

 private:
  bool loaded_ = false;
};
