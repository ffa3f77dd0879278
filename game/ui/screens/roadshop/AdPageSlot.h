#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Forward.h"

#include <array>
#include <memory>

namespace engine {
class Grid;
class Template;
}  // namespace engine
struct AdProductInfo;

// A sheet of the advert paper, with up to four wares on each side. The first sheet has the cover in front, and perhaps
// a video to watch on its back. The last one has room for a special offer. Its template is UI/Slots/AdPageSlot.
class AdPageSlot final : public engine::Component {
 public:
  // `page` is the number of this sheet, `totalPaperCount` counts the sheets, and `totalContentPageCount` the sides that
  // have wares or the video.
  void Init(int page, int totalPaperCount, int totalContentPageCount, bool videoAd, bool specialAd);
  void UpdateView();
  void ShowSpecialAd();

  void OnClickPlayAd();
  void OnClickBuySpecialItem();

  std::shared_ptr<engine::Template> adSlotTemplate;
  engine::Ref<engine::Grid> frontSlot, backSlot;
  engine::Ref<engine::SceneObject> front, back;
  std::array<std::shared_ptr<AdProductInfo>, 8> adList;

 private:
  void ShowPageNumber(const engine::Ref<engine::SceneObject>& side, int number, int count, bool specialAd);
  // Returns the price of the special offer, or nullptr if it is not on sale.
  std::shared_ptr<Kivra::SaleItem> SpecialOffer() const;

  std::array<engine::Ref<engine::SceneObject>, 8> slots;
  bool showVideoAd = false;
  engine::Ref<engine::SceneObject> transSpecialEvent;
  std::shared_ptr<Kivra::SpecialItemEvent> specialItemEvent;
  std::shared_ptr<Kivra::SpecialItemEventSlot> specialItemSlot;
  engine::Subscription offerEnds_;
};
