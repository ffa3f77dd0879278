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

// Shows one announcement of the operators with its full text.
class AnnouncementDetailWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Announcement/AnnouncementDetailWidget";

  static void Open(std::shared_ptr<AnnouncementData> announcement);

  // Call this if the screen opens by itself. If the player then leaves it open for five minutes, it closes, and no
  // announcement opens by itself for the rest of the day.
  void ShowTips() { _isAnnTips = true; }

  void OnClcikURL();
  void OnToggleChange(engine::SceneObject* toggle);
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  std::shared_ptr<AnnouncementData> data;
  bool changeToBasic = false;  // whether closing the screen leads back into the town
  engine::Ref<engine::Label> Title, Content;
  engine::Ref<engine::Table> table;

 private:
  engine::Routine Watch();

  bool _isAnnTips = false;
};
