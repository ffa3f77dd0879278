/*
 * Sells a piece of furniture that is on display in a shop. OnUpdateView() looks up the design for
 * furnitureDP, keeps it in dpFurniture together with the slot number, and enables the button only
 * if the piece is not sold out, the player may own another one, and their level and fame suffice.
 * OnClickBuy() works with these stored values: it sends the purchase if the player can pay, and
 * otherwise opens the shop for the missing currency. PriceOnDisplay() serves both, so the shown
 * and the checked price follow the same rule.
 */
#include "game/ui/screens/rooms/DisplayFurnitureWidget.h"

#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/interaction/states/UIStateDisplayFurniture.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/shop/EAGWayContentWidget.h"
#include "schema/design/Furniture.h"
#include "schema/design/Ranking.h"
#include "schema/text/Item.h"
#include "schema/wire/Shop.h"

#include <fmt/format.h>

#include <cstdlib>

static const engine::Declares<DisplayFurnitureWidget, PopupBaseSlideH> declaredDisplayFurnitureWidget(
    "DisplayFurnitureWidget", [](auto& type) {
      type.Field("itemName", &DisplayFurnitureWidget::itemName);
      type.Field("price", &DisplayFurnitureWidget::price);
      type.Operation("OnClickBuy", &DisplayFurnitureWidget::OnClickBuy);
      type.Operation("OnClickBack", &DisplayFurnitureWidget::OnClickBack);
      type.Operation("OnNavigateBack", &DisplayFurnitureWidget::OnClickBack);
    });

namespace {

// The price of a piece of furniture, and how much of its currency the player has.
struct DisplayPrice {
  std::string_view currency;
  std::int32_t amount, held;
  // The UIManager method that opens the shop for this currency.
  void (UIManager::*showShop)(UIManager::HideHandler);
};

// The first price that is not 0 wins, in the order crystals, hearts, coins. A design with 5
// crystals and 300 coins therefore costs 5 crystals. If all are 0, the price is 0 coins.
DisplayPrice PriceOnDisplay(const Kivra::Blueprint::Furniture& design) {
  const AvatarMoneyData& money = *Me().Money;
  if (design.DisplayShopCrystal() != 0)
    return {"Crystal", design.DisplayShopCrystal(), money.Crystal(), &UIManager::ShowDiamondShopWidget};
  if (design.DisplayShopHeart() != 0)
    return {"Heart", design.DisplayShopHeart(), money.Heart(), &UIManager::ShowHeartShopWidget};
  return {"Coin", design.DisplayShopCoin(), money.Coin(), &UIManager::ShowCoinShopWidget};
}

}  // namespace

void DisplayFurnitureWidget::Awake() {
  PopupBaseSlideH::Awake();
  SetupViewTransform(object->At("Child"));
}

void DisplayFurnitureWidget::OnUpdateView() {
  dpFurniture = furnitureDP ? Designs().Furniture->Item(furnitureDP->refId) : nullptr;
  // Without a piece or its design there is nothing to sell, so the screen is left at once.
  if (!dpFurniture) return UIManager::Instance().ChangeToBasicState();
  slotNo_ = furnitureDP->slotNo;
  auto texts = BlueprintExtensions::L10N(dpFurniture);
  itemName->text = texts ? texts->ExtName() : "";

  DisplayPrice asked = PriceOnDisplay(*dpFurniture);
  for (const char* currency : {"Coin", "Crystal", "Heart"})
    viewTransform->At("Price")->At(currency)->SetActive(asked.currency == currency);
  price->text = NumberExtensions::ToNumberString(asked.amount);

  bool isSoldOut = furnitureDP->sellingState == Kivra::ShopItemState::SoldOut;
  viewTransform->At<engine::TextureWidget>("Info/Icon")->texture =
      ResourceHelper::GetFurnitureIconTextureByName(dpFurniture->BundleNumber(), dpFurniture->Name());
  viewTransform->At<engine::Label>("Info/Text")->text = StringUtil::GetUIString("Buy_Furniture");
  viewTransform->At("Info/SoldOut")->SetActive(isSoldOut);
  viewTransform->At<engine::Label>("Point/Label")->text =
      "+" + NumberExtensions::ToNumberString(dpFurniture->InteriorPoint());

  // Both calls also fill their part of the view, so they are made before the results are combined.
  // Inside the && below, the second would be skipped whenever the first returned false.
  bool needsIt = ShowOwned(),
       mayHaveIt = ShowDisplayLimits(*viewTransform, dpFurniture->LevLimit(), dpFurniture->FameLimit());
  viewTransform->At<TButtonEnabler>("Buy")->enableButton = !isSoldOut && needsIt && mayHaveIt;
  // The double-click handling is meant for crystals only, so for coins and hearts it is switched
  // off explicitly as well.
  viewTransform->At<TDoubleClickButton>("Buy")->SetEnabled(asked.currency == "Crystal");
  if (asked.currency != "Crystal") TDoubleClickButton::ForceDisable(viewTransform->At("Buy"));
}

// The player cannot buy a covering or partition that is in their storage, because one is enough for the whole house.
bool DisplayFurnitureWidget::ShowOwned() const {
  using enum Kivra::Blueprint::FurnitureType;
  const StorageFurnitureData& storage = *Me().Furniture;
  std::int32_t count = storage.FindItemByRefID(dpFurniture->ID());
  bool isCovering =
      dpFurniture->Type() == Linoleum || dpFurniture->Type() == Wallpaper || dpFurniture->Type() == Partition;
  // For a covering or partition, an entry in the storage is enough to show the mark, even with a
  // count of 0. The return value depends on the count alone.
  viewTransform->At("Have")->SetActive(count > 0 || (isCovering && storage.Items.Find(dpFurniture->ID())));
  viewTransform->At<engine::Label>("Have/Label")->text =
      fmt::format("{} {}", count, StringUtil::GetUIString("Npc_Possessing"));
  return !isCovering || count == 0;
}

// Shows both limits in `view` and returns whether the player meets them. It uses nothing of the
// widget, so any view with the same child names will do.
bool ShowDisplayLimits(engine::SceneObject& view, std::int32_t levLimit, std::int32_t fameLimit) {
  const MyAvatarData& me = Me();
  bool hasLevel = me.Level >= levLimit;
  view.At("Level/Lock")->SetActive(!hasLevel);
  auto* level = view.At<engine::Label>("Level/Label");
  level->text = StringUtil::GetLevel(levLimit);
  WidgetExtensions::SetFulfilled(level, hasLevel);

  auto fame = Designs().Fame->Item(fameLimit);
  view.At("Fame")->SetActive(fame != nullptr);
  // Puts level and fame side by side, or the level alone in the middle.
  engine::Vector3 place = view.At("Fame")->LocalPosition();
  // Mirrors the place of the fame part: if that is at x = 80, the level goes to -80. Without a
  // fame limit the level goes to 0. The fame part itself is not moved, so repeated calls give the
  // same result.
  view.At("Level")->SetLocalPosition({fame ? -place.x : 0, place.y, place.z});
  if (!fame) return hasLevel;
  // The count is stored as text. With "3" and five icons, the first three are shown and the other
  // two hidden; text that is not a number gives 0 and hides them all.
  int left = std::atoi(fame->IconCount().c_str());
  for (engine::SceneObject* icon : view.At("Fame/Icons")->Children()) {
    icon->SetActive(left-- > 0);
    icon->GetComponent<engine::Sprite>()->spriteName = fame->FameIcon() + "_30";
  }
  view.At<engine::Grid>("Fame/Icons")->Reposition();
  // Fame ids are compared as ranks, so a higher id must mean more fame. With a limit of 3, a
  // player at 2 is locked out.
  bool hasFame = me.FameRefID.Value() >= fameLimit;
  view.At("Fame/Lock")->SetActive(!hasFame);
  return hasLevel && hasFame;
}

void DisplayFurnitureWidget::OnClickBuy() {
  if (!IsExpanded() || !dpFurniture) return;
  // The price is worked out again, because the amount that the player holds may have changed since
  // the view was updated.
  DisplayPrice asked = PriceOnDisplay(*dpFurniture);
  if (asked.held >= asked.amount) return SendBuyFurnitrue();
  UIManager& ui = UIManager::Instance();
  auto display = std::dynamic_pointer_cast<UIStateDisplayFurniture>(ui.GetUIStateBase());
  // Removes the room in which a covering is shown, because it would hide the shop or the message that comes now.
  if (display) display->RemoveInterior();
  // The room returns only if the same display state is still active. Otherwise it would appear
  // over whatever the player has gone to.
  auto showRoomAgain = [display] {
    if (display && UIManager::Instance().GetUIStateBase() == display) display->ShowApplyDisplyItem();
  };
  (ui.*asked.showShop)(GOAction<>::New(object)->OnLive(showRoomAgain));
  // In other towns and in a closed test only a message appears, and nothing else would show the room again.
  constexpr double kSecondsOfMessage = 2.5;
  bool hasShop = ui.GetUIStateBase() != display || WidgetManager::Instance().IsActive(EAGWayContentWidget::kID);
  // The timer ends with this widget, so it does not bring the room back after the widget is gone.
  if (!hasShop) engine::Timer(kSecondsOfMessage).Subscribe(showRoomAgain).EndWith(this);
}

// The shop is the interior that the player is in. If that is not a shop, nothing is sent, but the
// screen is still left.
void DisplayFurnitureWidget::SendBuyFurnitrue() const {
  DataManager& data = DataManager::Instance();
  if (auto shop = data.GetInterior<ShopInteriorData>(data.GetWorldScene().InteriorID, 0)) {
    // The slot number and the design both come from the last OnUpdateView(), so the request names
    // the piece that the player saw.
    NetworkHelper::SendShopItemBuy(static_cast<std::int32_t>(shop->BuildingId.No()), slotNo_, dpFurniture->ID());
  }
  UIManager::Instance().ChangeToBasicState();
}
