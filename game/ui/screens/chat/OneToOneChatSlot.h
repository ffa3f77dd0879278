#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

#include <cstdint>
#include <string>

// A speech bubble of a private chat. The player's bubbles are on the right, the other player's on the left.
class OneToOneChatSlot final : public engine::Component {
 public:
  // The sender's picture is shown only if `isFirstOfRun`: at the first of several lines in a row.
  void UpdateView(const std::string& message, bool newIsMine, bool isFirstOfRun, std::int64_t senderId);
  void ShowPicture(bool isShown);

  bool isMine = false;

 private:
  engine::SceneObject* Side() const { return object->At(isMine ? "Me" : "You"); }
  void FitToText();
};
