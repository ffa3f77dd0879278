#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

class AnnouncementData;

// An announcement of the operators. (The beginning of it.)
class AnnouncementDetailWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Announcement/AnnouncementDetailWidget";

  // It came up by itself: the player may ask not to see it again.
  void ShowTips();

  void Start() override { SetupViewTransform(object->Find("Child")); }

  std::shared_ptr<AnnouncementData> data;
  bool changeToBasic = false;  // closing it leads back into the town
};
