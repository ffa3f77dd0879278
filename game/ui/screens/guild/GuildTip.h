#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

// Lets a member be given another grade, or be sent away. Lies over the guild's screen until the player touches
// something beside it.
class GuildTip final : public engine::Component {
 public:
  void ChangeChoose(int grade, std::int64_t avatarId);
  void OnClikCheck(engine::SceneObject* option);
  void OnClickGetItem();
  void OnClikHide();

  void OnEnable() override { ShowChoice(); }

 private:
  void ShowChoice();

  int _chooseIndex = 1;  // the grade less one
  std::int64_t _avatarId = 0;
};
