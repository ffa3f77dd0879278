/*
 * Fills a dropdown with an entry for all elements and one per element, and turns each change of
 * its value into an event that carries the chosen element.
 */
#include "game/ui/screens/masters/MasterAttrGroup.h"

#include "engine/scene/Declare.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/buttons/MDropDown.h"
#include "schema/wire/Master.h"

static const engine::Declares<MasterAttrGroup> declaredMasterAttrGroup("MasterAttrGroup", [](auto& type) {
  type.Field("dropdown", &MasterAttrGroup::dropdown);
  type.Field("onClick", &MasterAttrGroup::onClick);
});

void MasterAttrGroup::InitDropdown() {
  // The entry for all has index 0 and element n has index n, so the dropdown's value can be cast
  // straight to the element type below.
  std::vector<MDropDown::Option> options{{"BtBgH60Green_2", StringUtil::GetUIString("Master_Filter_All"), ""}};
  for (int element = 1; element <= static_cast<int>(Kivra::MasterElementType::Light); element++) {
    options.push_back({"BtBgH69Cyan", GUIUtil::GetElementName(element), GUIUtil::GetElementSpriteName(element)});
  }
  // Without this, a second call would leave two listeners, and one choice would raise onClick
  // twice.
  dropdown->onValueChanged.Clear();
  dropdown->SetOptions(std::move(options));
  dropdown->onValueChanged.Add([this] { SetAttr(static_cast<Kivra::MasterElementType>(dropdown->value)); });
}

void MasterAttrGroup::SetAttr(Kivra::MasterElementType attr) {
  curAttr = attr;
  onClick.Raise(attr);
}
