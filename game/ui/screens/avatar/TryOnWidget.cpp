/*
 * Shows a piece of clothing from a shop's display, lets the player try it on and sends the
 * purchase. The display has to be in tryEquipmentDP before OnUpdateView runs, which reads the
 * piece from it, draws the price and the limits, and dresses the character if the player has none.
 * isTrying_ remembers that the character wears something that is not in the stored outfit. When
 * the screen begins to shrink, RestoreEquipment undoes this, unless a purchase has cleared the
 * flag.
 */
#include "game/ui/screens/avatar/TryOnWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/jobs/player/ProfileJobs.h"
#include "game/net/requests/OutfitRequests.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/rooms/DisplayFurnitureWidget.h"
#include "game/world/rooms/ShopDisplay.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"
#include "schema/text/Item.h"
#include "schema/wire/Shop.h"

static const engine::Declares<TryOnWidget, PopupBaseSlideH> declaredTryOnWidget("TryOnWidget", [](auto& type) {
  type.Field("itemName", &TryOnWidget::itemName);
  type.Operation("OnClickBuy", &TryOnWidget::OnClickBuy);
  type.Operation("OnClickBack", &TryOnWidget::OnClickBack);
  type.Operation("OnNavigateBack", &TryOnWidget::OnClickBack);
});

void TryOnWidget::Start() { SetupViewTransform(object->At("Child")); }

// Without a display, without a design for its refId, or with clothes for the other gender, the
// screen is left before anything is drawn. The lookup has to come first, because CheckGender and
// the Show functions use tryEquipment without a check.
void TryOnWidget::OnUpdateView() {
  tryEquipment = tryEquipmentDP ? Designs().Equipment->Item(tryEquipmentDP->refId) : nullptr;
  if (!tryEquipment || !CheckGender()) return UIManager::Instance().ChangeToBasicState();
  slotNo_ = tryEquipmentDP->slotNo;
  itemName->text = BlueprintExtensions::L10N(tryEquipment)->ExtName();
  viewTransform->At<engine::TextureWidget>("Info/Icon")->texture =
      ResourceHelper::GetEquipmentIconTextureByName(tryEquipment->BundleNumber(), tryEquipment->Name());
  viewTransform->At<engine::Label>("Info/Text")->text = StringUtil::GetUIString("Buy_Cloth");

  // Both functions also draw their part of the screen, so they are called before their results are
  // combined. Inside one && expression, the limits would not be drawn for a piece that is sold
  // out.
  bool isForSale = ShowPrice();
  bool mayHaveIt = ShowDisplayLimits(*viewTransform, tryEquipment->LevLimit(), tryEquipment->FameLimit());
  viewTransform->At<TButtonEnabler>("Buy")->enableButton = isForSale && mayHaveIt;
  // Dresses only the character. The player's stored outfit changes after a purchase.
  isTrying_ = ShowOwned() == 0;
  if (isTrying_) CharacterHelper::EquipEquipment(Me().Character.Get(), tryEquipment->ID(), true);
}

// Undefined and Both suit everyone. Otherwise the alert depends on whom the clothes are meant for,
// not on the player.
bool TryOnWidget::CheckGender() const {
  using enum Kivra::Blueprint::Gender;
  auto meantFor = tryEquipment->Gender();
  if (meantFor == Undefined || meantFor == Both || meantFor == Me().Appearence->Gender) return true;
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition,
                                  meantFor == Female ? "Alert_ItemForWoman" : "Alert_ItemForMan");
  return false;
}

// A price of 0 hides its row. With 500 hearts and 0 crystals, only the hearts are shown and the
// double click is off. The result is false if the piece is sold out, even though its price stays
// visible, or if it has no price at all.
bool TryOnWidget::ShowPrice() const {
  std::int32_t hearts = tryEquipment->DisplayShopHeart(), crystals = tryEquipment->DisplayShopCrystal();
  for (auto [path, price] : {std::pair{"Price/Heart", hearts}, {"Price/Crystal", crystals}}) {
    viewTransform->At(path)->SetActive(price != 0);
    viewTransform->At(path)->At<engine::Label>("Price")->text = NumberExtensions::ToNumberString(price);
  }
  // Has to follow the loop, which decides which prices the grid has to place.
  viewTransform->At<engine::Grid>("Price")->Reposition();
  viewTransform->At<TDoubleClickButton>("Buy")->SetEnabled(crystals != 0);
  if (crystals == 0) TDoubleClickButton::ForceDisable(viewTransform->At("Buy"));
  bool isSoldOut = tryEquipmentDP->sellingState == Kivra::ShopItemState::SoldOut;
  viewTransform->At("Info/SoldOut")->SetActive(isSoldOut);
  return !isSoldOut && (hearts > 0 || crystals > 0);
}

// Adds up the bag and the cabinet. A total of 0 is what makes OnUpdateView try the piece on.
int TryOnWidget::ShowOwned() const {
  const MyAvatarData& me = Me();
  int count =
      me.GetEquipmentCountInClothBag(tryEquipment->ID()) + me.GetEquipmentCountInClothCabinet(tryEquipment->ID());
  viewTransform->At("Have")->SetActive(count > 0);
  viewTransform->At<engine::Label>("Have/Label")->text =
      NumberExtensions::ToNumberString(count) + " " + StringUtil::GetUIString("Npc_Possessing");
  return count;
}

// Runs after the purchase has succeeded and asks for the piece to be added to the outfit. Only a
// piece for Body or HeadAcc leads to a new picture of the avatar, and only once that second
// request has succeeded too.
static void WearWhatWasBought(const Kivra::Blueprint::Equipment& piece) {
  auto wearing = NetworkHelper::SendOutfitAdd(piece.ID());
  wearing->Releasing(NetworkHelper::Guard(Jobs::DressPlayerAsStored));
  EquipmentSocket socket = EquipmentExtensionMethods::GetSocket(piece);
  if (socket != EquipmentSocket::Body && socket != EquipmentSocket::HeadAcc) return;
  wearing->OnSuccess([] { UIManager::Instance().TakeMyAvatarPicture(); });
}

void TryOnWidget::OnClickBuy() {
  if (!IsExpanded() || !tryEquipment) return;
  DataManager& data = DataManager::Instance();
  // Only hearts are compared here. With 300 hearts and a price of 500, this screen closes and the
  // heart shop opens, without a request.
  if (Me().Money->Heart() < tryEquipment->DisplayShopHeart()) {
    OnClickBack();
    return UIManager::Instance().ShowHeartShopWidget();
  }
  auto shop = data.GetInterior<ShopInteriorData>(data.GetWorldScene().InteriorID, 0);
  // The lock is tried last, so that it is not taken when there is no shop. The request below is
  // what releases it.
  if (!shop || !LockStorage::ClothBag->TryLock()) return;
  // The first handler holds the piece itself and does not use this screen. isTrying_ has to be
  // false before OnClickBack closes the screen, or the shrinking would put the stored outfit back
  // on.
  NetworkHelper::SendShopItemBuy(static_cast<std::int32_t>(shop->BuildingId.No()), slotNo_, tryEquipment->ID())
      ->Unlock(LockStorage::ClothBag)
      ->OnSuccess([piece = tryEquipment] { WearWhatWasBought(*piece); })
      ->OnSuccess(object, [this] { isTrying_ = false; })  // the character keeps the clothes on
      ->Then(object, [this](const std::string&) { OnClickBack(); });
}

// Clears the flag while reading it, so a second call does nothing, and a screen that never dressed
// the character leaves it alone.
void TryOnWidget::RestoreEquipment() {
  if (std::exchange(isTrying_, false)) Jobs::DressPlayerAsStored();
}
