#pragma once

#include "game/core/ManagerBase.h"

#include <memory>

// What somebody in the town says to the player at the moment.
class DialogBase {
 public:
  virtual ~DialogBase() = default;
};

// Said in passing, in a bubble above the head: nobody has to answer.
class BubbleTalkDialog final : public DialogBase {};

// The conversations with the townsfolk, one at a time. (The beginning of it.)
class DialogManager final : public ManagerBase<DialogManager>, public IUpdatable {
 public:
  void Update() override {}
  void Close() { currentDialog = nullptr; }

  std::shared_ptr<DialogBase> currentDialog;
};
