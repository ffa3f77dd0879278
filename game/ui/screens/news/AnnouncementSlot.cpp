/*
 * Draws announcements in list cells that are used again for other rows. UpdateData keeps the row's
 * data, which the banner download and the touch handler read later. The fuller cell runs the
 * banner cell's UpdateData first and then adds kind, title and summary from the data stored there.
 */
#include "game/ui/screens/news/AnnouncementSlot.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/data/events/AnnouncementData.h"
#include "game/services/ImageDownloader.h"
#include "game/ui/framework/lists/UIReuseDragScrollView.h"
#include "game/ui/screens/news/AnnouncementDetailWidget.h"
#include "schema/wire/Notice.h"

static const engine::Declares<AnnouncementBannerSlot, UIReuseScrollViewCell> declaredAnnouncementBannerSlot(
    "AnnouncementBannerSlot", [](auto& type) {
      type.Field("Banner", &AnnouncementBannerSlot::Banner);
      type.Operation("OnClickDetail", &AnnouncementBannerSlot::OnClickDetail);
    });
static const engine::Declares<AnnouncementSlot, AnnouncementBannerSlot> declaredAnnouncementSlot(
    "AnnouncementSlot", [](auto& type) {
      type.Field("reuseDragScrollView", &AnnouncementSlot::reuseDragScrollView);
      type.Field("Tag", &AnnouncementSlot::Tag);
      type.Field("Title", &AnnouncementSlot::Title);
      type.Field("Summary", &AnnouncementSlot::Summary);
    });

void AnnouncementBannerSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Cell data of another type becomes null here. The cell then keeps its former look, and a touch
  // on it opens nothing.
  data = std::dynamic_pointer_cast<AnnouncementCellData>(cellData);
  if (data) SetIcon();
}

// Clears and hides the old picture first, since the cell may have shown another row. With an empty
// address, or if the download brings no picture, the banner stays hidden.
void AnnouncementBannerSlot::SetIcon() {
  Banner->texture = nullptr;
  Banner->object->SetActive(false);
  std::string address = data->data->Banner();
  if (address.empty()) return;
  // The download may finish after the cell has moved on. If it was started for row A and the cell
  // now holds row B, `shown` differs from `data` and A's picture is dropped. The pointers to the
  // cell data are compared, not the announcements.
  auto show = [this, shown = data](std::shared_ptr<engine::Texture> picture) {
    if (!picture || shown != data) return;
    Banner->texture = std::move(picture);
    Banner->object->SetActive(true);
  };
  GameManager::Tools->imageDownloader->Download(address, ImageDownloader::Answer::New(object)->OnLive(show), false,
                                                true);
}

void AnnouncementBannerSlot::OnClickDetail() {
  if (data) AnnouncementDetailWidget::Open(data->data);
}

void AnnouncementSlot::Start() {
  // The scroll view reports the touches on this cell, so they are passed on to the banner's
  // handler. The subscription ends with the cell.
  reuseDragScrollView->OnClickAsObservable().Subscribe([this] { OnClickDetail(); }).EndWith(this);
}

void AnnouncementSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  AnnouncementBannerSlot::UpdateData(cellData);
  if (!data) return;
  UpdateTag();
  Title->text = data->data->Title();
  Summary->text = data->data->Summary();
}

void AnnouncementSlot::UpdateTag() const {
  // Turns on the child named like the announcement's kind and turns off the others. If no name
  // matches, no tag is visible.
  for (engine::SceneObject* tag : Tag->Children()) tag->SetActive(tag->Name() == NameOf(data->data->Type()));
}
