/*
 * Draws one advertised ware with its seller and takes the player to that seller's town. UpdateView
 * stores the advert, and ResetLayout draws it, with the look of a visited seller last. The
 * handlers for presses and clicks read the same stored advert. The visited sellers are kept in the
 * session's data and not in the slot, so the mark does not depend on which slot shows the seller.
 */
#include "game/ui/screens/roadshop/AdItemSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/social/RoadShopAdvertData.h"
#include "game/data/social/RoadShopAdvertVisitData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/roadshop/AdPaperWidget.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "game/ui/screens/shared/HelpMarks.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "game/world/helpers/SceneHelper.h"
#include "schema/wire/RoadShop.h"

#include <algorithm>

using engine::Label;

static const engine::Declares<AdItemSlot> declaredAdItemSlot("AdItemSlot", [](auto& type) {
  type.Operation("OnPressMaterialItem", &AdItemSlot::OnPressMaterialItem);
  type.Operation("OnReleaseMaterialItem", &AdItemSlot::OnReleaseMaterialItem);
  type.Operation("OnClickVisitTown", &AdItemSlot::OnClickVisitTown);
});

// The pictures that ShowVisited turns gray. OnDestroy goes through the same list, so a picture
// added here is also cleared there.
static constexpr const char* kPictures[] = {"On/Item/Texture", "On/Seller/Texture"};

static RoadShopAdvertVisitData& Visits() { return *DataManager::Instance().GameSession->RoadShopAdvertVisit; }

void AdItemSlot::UpdateView(std::shared_ptr<AdProductInfo> info) {
  adProductInfo = std::move(info);
  ResetLayout();
}

void AdItemSlot::ResetLayout() {
  // There are three cases: without an advert the whole slot is hidden, an advert without a ware
  // switches off only "On", and an advert with a ware is drawn in full.
  object->SetActive(adProductInfo != nullptr);
  if (!adProductInfo) return;
  const auto& ware = adProductInfo->adProduct;
  object->At("On")->SetActive(ware != nullptr);
  if (!ware) return;
  engine::SceneObject *item = object->At("On/Item"), *seller = object->At("On/Seller");
  item->At<Label>("Count")->text = ToNumberString(ware->Count());
  item->At<Label>("Coin/Value")->text = ToNumberString(RoadShopWares::PriceForVisitors(ware->Price()));
  item->At<engine::TextureWidget>("Texture")->texture = TItem{TItemType::Stuff, ware->StuffRef()}.Picture();
  seller->At<Label>("Name")->text = ware->Nickname();
  ShowHelpMarks(*seller->At("Help"), ware->State());
  ShowProfilePicture(seller->At<engine::TextureWidget>("Texture"), ware->SellerId());
  ShowVisited(std::ranges::count(Visits().VisitedIDs, ware->SellerId()) > 0);
}

void AdItemSlot::ShowVisited(bool isVisited) const {
  constexpr float kDim = 185 / 255.f;
  // Both looks are set in full, not just the dark one, because a slot can be given another advert
  // and must then lose the look of the seller before.
  engine::Color shade = isVisited ? engine::Color::Black() : engine::Color::White();
  object->At<engine::Sprite>("On/Item/Coin/Icon")->color = shade;
  object->At<engine::Sprite>("On/Seller/Texture/BG")->color = shade;
  object->At<engine::Sprite>("On/BG")->color = isVisited ? engine::Color{kDim, kDim, kDim, 1} : engine::Color::White();
  for (const char* path : kPictures) {
    engine::SceneObject* picture = object->At(path);
    isVisited ? GUIUtil::SetNodeToGray(picture, false) : GUIUtil::SetNodeToColor(picture);
  }
}

void AdItemSlot::OnDestroy() {
  for (const char* path : kPictures) GUIUtil::ClearGrayByNode(object->At(path));
}

void AdItemSlot::OnPressMaterialItem(engine::SceneObject* pressed) {
  // Takes away a tooltip that may still be open before the one for this ware appears. The next
  // line needs a ware in the slot.
  TItem::HideTooltip();
  TItem{TItemType::Stuff, adProductInfo->adProduct->StuffRef()}.ShowTooltip(pressed, {.tellsStock = true});
}

void AdItemSlot::OnClickVisitTown() {
  const DataManager& data = DataManager::Instance();
  if (data.RoadShopAdvert->IsLocked()) return;
  std::int64_t seller = adProductInfo->adProduct->SellerId();
  // The seller's ID also serves as the ID of the town to visit. If it is the town that is already
  // loaded, the player gets a message instead, and nothing is added to the history.
  if (seller == data.Town->ID) {
    std::string message = StringUtil::GetUIString("Alert_Cannot_LeaveTown", data.Resident->Nickname);
    return WidgetManager::Instance().AlertWithString(AlertMessageType::Info, message);
  }
  // Noted before LeaveTown, which starts the change to the other town. The context passed there
  // asks for the road shop to be opened on arrival.
  Visits().AddToHistory(seller);
  SceneHelper::LeaveTown(seller, false, SceneHelper::GetCurrentWarpContext<WarpToOpenRoadShop>());
}
