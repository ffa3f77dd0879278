#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

class WidgetBaseEx;

// Makes a pop-up of any object: it opens when the object is switched on, and closes when that is switched off.
class TQuickPopup final : public engine::Component {
 public:
  enum class PopupBaseType : std::int32_t { Tooltip = 0, Type0 = 1, Type1 = 2 };

  PopupBaseType popupBase = PopupBaseType::Tooltip;
  engine::Ref<engine::SceneObject> viewTransform;  // this object when none is given
  bool useBackscreen = false;
  bool hideOnTouchBackscreen = false;
  bool transparentBackscreen = false;

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Show();

  engine::Ref<WidgetBaseEx> popup;
  bool isChanging_ = false;  // the pop-up itself switches the object on and off
};
