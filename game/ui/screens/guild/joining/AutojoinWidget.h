#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

namespace engine {
class InputField;
}

// Whom the guild lets in without being asked.
class AutojoinWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/Autojoin Widget";

  static void Open();

  void SetValue();
  void OnPeopleCountChange();
  void OnProsperitySetChange();
  void OnClickLvBox();
  void OnClickHomePoint();
  void SaveClick();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::InputField> PeopleSet;      // the lowest level
  engine::Ref<engine::InputField> ProsperitySet;  // the fewest points of the town
  engine::Ref<engine::SceneObject> LvBox, HomePointBox;

 private:
  bool isKnown_ = false;  // what the guild's conditions are by now
};
