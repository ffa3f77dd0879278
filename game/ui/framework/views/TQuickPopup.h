#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

class WidgetBaseEx;

// Makes a pop-up of any object. The pop-up opens when the object is switched on, and closes when the object is switched
// off.
class TQuickPopup final : public engine::Component {
 public:
  enum class PopupBaseType : std::int32_t { Tooltip = 0, Type0 = 1, Type1 = 2 };

  PopupBaseType popupBase = PopupBaseType::Tooltip;
  engine::Ref<engine::SceneObject> viewTransform;  // this object if not set
  bool useBackscreen = false;
  bool hideOnTouchBackscreen = false;
  bool transparentBackscreen = false;

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void Show();

  engine::Ref<WidgetBaseEx> popup;
  bool isChanging_ = false;  // true while the pop-up itself switches the object on or off
};
