#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

class UIReuseGrid;

// All that the operators announce at the moment.
class AnnouncementWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Announcement/AnnouncementWidget";

  void UpdateView();
  void ShowTips();
  void OnToggleChange(engine::SceneObject* toggle);
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> tips;  // what the toggle means
  engine::Ref<UIReuseGrid> listGrid;
};
