#pragma once

#include "engine/scene/Component.h"

// What the players say to each other. (The beginning of it.)
class ChatWidget final : public engine::Component {
 public:
  bool IsExpanded() const { return isExpanded_; }
  void OnNavigateBack() { isExpanded_ = false; }

 private:
  bool isExpanded_ = false;
};
