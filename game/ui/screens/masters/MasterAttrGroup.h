#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "schema/wire/Forward.h"

class MDropDown;

// Lets the player choose the element whose masters or elves are listed. MasterElementType::None stands for all. The
// template of this component is UI/MasterParts/AttrGroup.
class MasterAttrGroup final : public engine::Component {
 public:
  void InitDropdown();
  void SetAttr(Kivra::MasterElementType attr);

  void Awake() override { InitDropdown(); }

  engine::Ref<MDropDown> dropdown;  // options in the order of MasterElementType
  engine::Event onClick;            // raised with the chosen element
  Kivra::MasterElementType curAttr{};
};
