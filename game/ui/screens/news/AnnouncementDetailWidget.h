#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

namespace engine {
class Label;
class Table;
class Toggle;
}  // namespace engine
class AnnouncementData;

// An announcement of the operators, in full.
class AnnouncementDetailWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Announcement/AnnouncementDetailWidget";

  static void Open(std::shared_ptr<AnnouncementData> announcement);

  // It comes up by itself: whoever leaves it there is not looking, and has none come up at the next start today.
  void ShowTips() { _isAnnTips = true; }

  void OnClcikURL();
  void OnToggleChange(engine::SceneObject* toggle);
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  std::shared_ptr<AnnouncementData> data;
  bool changeToBasic = false;  // closing it leads back into the town
  engine::Ref<engine::Label> Title, Content;
  engine::Ref<engine::Table> table;

 private:
  engine::Routine Watch();

  bool _isAnnTips = false;
};
