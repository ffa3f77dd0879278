#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class AnnouncementData;
class UIReuseDragScrollView;

struct AnnouncementCellData final : IReuseCellData {
  std::shared_ptr<AnnouncementData> data;
};

// Shows only the banner of an announcement. A touch opens the full text.
class AnnouncementBannerSlot : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickDetail();

  engine::Ref<engine::TextureWidget> Banner;  // hidden if there is no picture

 protected:
  std::shared_ptr<AnnouncementCellData> data;

 private:
  void SetIcon();
};

// Shows the banner of an announcement with its kind, title and summary.
class AnnouncementSlot final : public AnnouncementBannerSlot {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  void Start() override;

  engine::Ref<UIReuseDragScrollView> reuseDragScrollView;
  engine::Ref<engine::SceneObject> Tag;  // its children are named like the kinds of announcements
  engine::Ref<engine::Label> Title, Summary;

 private:
  void UpdateTag() const;
};
