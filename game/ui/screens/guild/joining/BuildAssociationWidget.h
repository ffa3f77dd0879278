#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {
class InputField;
class Label;
class PopupList;
class TextureWidget;
}  // namespace engine

// An emblem that a guild can have. Its object is named by its place in the list.
class ClanIconChoice final : public engine::Component {
 public:
  void Start() override;

  std::string icon;
};

// Founds a guild. The player chooses its name, one letter of the name as its sign, and an emblem.
class BuildAssociationWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/BuildAssociationWidget";

  static void Open();

  void OnClanNameChange();
  void CreatSign();
  void OnChangeSpinner();
  void SelectClanIcon(engine::SceneObject* emblem);
  void OnClickCreate();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::PopupList> Spinner;  // the letters of the name
  engine::Ref<engine::InputField> InputName;
  std::vector<engine::Ref<engine::SceneObject>> SignList;  // for each emblem the mark that shows that it is chosen
  engine::Ref<engine::TextureWidget> moneyType;
  engine::Ref<engine::Label> moneyCost;

 private:
  void ShowSign();

  int SpinnerIdx = 0;
  std::string clanIconName;
  std::string lastName;  // the last valid name
  engine::Ref<engine::Label> clanSignChar;
};
