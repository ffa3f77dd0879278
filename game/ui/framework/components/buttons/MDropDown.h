#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>
#include <vector>

// A drop-down list of texts, with or without icons. A touch on the selected option opens the list.
class MDropDown : public engine::Component {
 public:
  struct Option {
    std::string background, text, icon;  // `background` and `icon` are names of sprites
  };

  engine::Ref<engine::SceneObject> dropdownRoot;  // parent of the rows, one for each option; the first row is copied
  engine::Ref<engine::SceneObject> dropdownMask;  // lies beside the open list; a touch on it closes the list
  engine::Ref<engine::SceneObject> dropdownCur;   // shows the selected option
  std::vector<Option> options;
  int value = 0;
  engine::Event onValueChanged;  // raised with the index of the selected option

  void SetOptions(const std::vector<std::string>& texts);
  void SetOptions(std::vector<Option> newOptions);
  void SetValue(int index);

  void OnClickSelectState();
  void OnClickDropdownMask();

 protected:
  // Shows the option in this row.
  virtual void UpdateItem(engine::SceneObject* row, const Option& option);

 private:
  void UpdateRows();
};
