#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>
#include <vector>

// A choice among texts, with or without icons. Touching what is chosen opens the list.
class MDropDown : public engine::Component {
 public:
  struct Option {
    std::string background, text, icon;  // sprites and a text
  };

  engine::Ref<engine::SceneObject> dropdownRoot;  // has a row for each option; the first one is copied
  engine::Ref<engine::SceneObject> dropdownMask;  // catches touches beside the open list
  engine::Ref<engine::SceneObject> dropdownCur;   // shows what is chosen
  std::vector<Option> options;
  int value = 0;
  engine::Event onValueChanged;  // raised with the place of what is chosen

  void SetOptions(const std::vector<std::string>& texts);
  void SetOptions(std::vector<Option> newOptions);
  void SetValue(int index);

  void OnClickSelectState();
  void OnClickDropdownMask();

 protected:
  // Shows an option in a row.
  virtual void UpdateItem(engine::SceneObject* row, const Option& option);

 private:
  void UpdateRows();
};
