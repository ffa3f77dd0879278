#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

#include <cstdint>
#include <string>

// A bubble of a talk between two players: on the right what the player says, on the left what the other one does.
class OneToOneChatSlot final : public engine::Component {
 public:
  // Only the first of several lines in a row shows who speaks.
  void UpdateView(const std::string& message, bool newIsMine, bool isFirstOfRun, std::int64_t senderId);
  void ShowPicture(bool isShown);

  bool isMine = false;

 private:
  engine::SceneObject* Side() const { return object->At(isMine ? "Me" : "You"); }
  void FitToText();
};
