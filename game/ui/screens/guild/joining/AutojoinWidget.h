#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

namespace engine {
class InputField;
}

// Sets the conditions under which the guild accepts players automatically.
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

  engine::Ref<engine::InputField> PeopleSet;      // lowest level of an applicant
  engine::Ref<engine::InputField> ProsperitySet;  // fewest points of the applicant's town
  engine::Ref<engine::SceneObject> LvBox, HomePointBox;

 private:
  bool isKnown_ = false;  // whether the guild's present conditions have been received
};
