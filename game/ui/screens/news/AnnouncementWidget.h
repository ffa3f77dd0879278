#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

class UIReuseGrid;

// Lists all current announcements of the operators.
class AnnouncementWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Announcement/AnnouncementWidget";

  void UpdateView();
  void ShowTips();
  void OnToggleChange(engine::SceneObject* toggle);
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> tips;  // explains the toggle "NotToday"
  engine::Ref<UIReuseGrid> listGrid;
};
