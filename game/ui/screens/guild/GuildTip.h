#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

// Lets the player change the grade of a member, or expel the member. It lies over the guild's screen. A touch beside it
// closes it.
class GuildTip final : public engine::Component {
 public:
  void ChangeChoose(int grade, std::int64_t avatarId);
  void OnClikCheck(engine::SceneObject* option);
  void OnClickGetItem();
  void OnClikHide();

  void OnEnable() override { ShowChoice(); }

 private:
  void ShowChoice();

  int _chooseIndex = 1;  // the grade minus one
  std::int64_t _avatarId = 0;
};
