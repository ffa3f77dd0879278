/*
 * Controls how won goods look and where they fly: items, a master's gatherings, equipment,
 * decorations, furniture and tickets. The setters store the type, rarity or flags, and the later
 * steps use them to choose the animation, the pause and the destination. Prepare() hides the
 * sparkle sprites, and Appear() switches the fitting one on. Most goods go to a HUD button,
 * usually the storage, but furniture can also fly to the player's house in the world. Furniture
 * and tickets choose their destination in TakeOff() rather than in AimAt().
 */
#include "game/ui/flyins/GoodsMagnets.h"

#include "engine/audio/AudioClip.h"
#include "engine/math/Numbers.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceSound.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/storage/StorageInfoWidget.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Association.h"

#include <fmt/format.h>

using Kivra::Blueprint::StuffRare;
using Kivra::Blueprint::StuffType;
using Kivra::Blueprint::TicketType;

static const engine::Declares<MagnetItem, Magnet> declaredMagnetItem("MagnetItem", [](auto& type) {
  type.Field("starSeedClip", &MagnetItem::starSeedClip);
  type.Field("goldCropClip", &MagnetItem::goldCropClip);
  type.Field("silverCropClip", &MagnetItem::silverCropClip);
  type.Field("copperCropClip", &MagnetItem::copperCropClip);
});
static const engine::Declares<MasterMagnetItem, Magnet> declaredMasterMagnetItem("MasterMagnetItem");
static const engine::Declares<MagnetEquipment, Magnet> declaredMagnetEquipment("MagnetEquipment");
static const engine::Declares<MagnetFieldDeco, Magnet> declaredMagnetFieldDeco("MagnetFieldDeco");
static const engine::Declares<MagnetFurniture, Magnet> declaredMagnetFurniture("MagnetFurniture");
static const engine::Declares<MagnetTicket, Magnet> declaredMagnetTicket("MagnetTicket");

// AppearAs() undoes both steps. A subclass that keeps this version must therefore appear through
// AppearAs(), or it stays invisible. The object itself needs a Panel, since the result is not
// checked.
void GoodsMagnet::HideForDelay() {
  ShowChild("Icon", false);  // otherwise it could be touched
  GetComponent<engine::Panel>()->alpha = 0;
}

// A value of 1200 becomes "+1,200".
void GoodsMagnet::WriteCount() { SetChildText("Label", "+" + ToNumberString(value)); }

void GoodsMagnet::SetSparklingTexture(std::shared_ptr<engine::Texture> texture) {
  SetChildTexture("Icon", std::move(texture));
  ShowChild("Sprite");
  ShowChild("SpriteReward");
}

// Shared ending for the Appear() overrides of equipment, decorations, furniture and tickets.
// `isReward` picks the sprite and is passed on in the Hold, while `when` is passed through
// unchanged.
Magnet::Hold GoodsMagnet::AppearAs(bool isReward, decltype(Hold::when) when) {
  GetComponent<engine::Panel>()->alpha = 1;
  ShowChild("Icon");
  PlayChild(isReward ? "SpriteReward" : "Sprite");
  return {when, isReward, "SpriteReward/Particle"};
}

// ---- Crops and stuff

void MagnetItem::SetItemTexture(std::shared_ptr<engine::Texture> texture, StuffType type, StuffRare rare,
                                std::int32_t cropID) {
  SetChildTexture("Icon", std::move(texture));
  // Aim(), AimAt() and Appear() read the type later, and Appear() reads the rarity.
  stuffType = type;
  stuffRare = rare;
  // The sprite follows the type, not the rarity: silo goods use SpriteRare even when they are not
  // rare.
  ShowChild("Sprite", type != StuffType::Silo);
  ShowChild("SpriteRare", type == StuffType::Silo);

  DataManager& data = DataManager::Instance();
  // In the alliance town the label shows the yield of the crop instead of `value`. Elsewhere, or
  // if the id is no crop, the label is left alone here.
  auto crop = data.IsInAllianceTown() ? Designs().Crop->Item(cropID) : nullptr;
  if (!crop) return;
  const auto& guild = data.AssoicationData->AssociationBag;
  double bonus = (guild ? guild->AdditionPercent() : 0) / 100 + 1;
  // Without a guild the bonus factor is 1, so 3 consumed with 4 fruits each gives "+12".
  SetChildText(
      "Label",
      fmt::format("+{}", engine::RoundToLong(bonus * (crop->QuantityConsumed() * crop->AssociationFruitQty()))));
}

// Two ids share each clip: 50203 and 50205 both play goldCropClip. An id outside the table, or a
// clip that was not set, plays nothing.
void MagnetItem::PlaySound(std::int32_t stuffID) const {
  constexpr struct {
    std::int32_t id, otherID;
    std::shared_ptr<engine::AudioClip> MagnetItem::* clip;
  } kClips[] = {{GameConfig::Contents::ItemRefID_StarCrop, GameConfig::Contents::ItemRefID_LandStarCrop,
                 &MagnetItem::starSeedClip},
                {50203, 50205, &MagnetItem::goldCropClip},
                {50201, 50206, &MagnetItem::silverCropClip},
                {50200, 50207, &MagnetItem::copperCropClip}};
  for (const auto& row : kClips) {
    if ((stuffID == row.id || stuffID == row.otherID) && this->*row.clip) engine::InterfaceSound::Play(this->*row.clip);
  }
}

void MagnetItem::Prepare() {
  ShowChild("Label", value > 1);
  ShowChild("Sprite", false);
  ShowChild("SpriteRare", false);
}

// Hides the children one by one and leaves the panel's alpha alone, because this class's Appear()
// does not restore the alpha.
void MagnetItem::HideForDelay() {
  ShowChild("Icon", false);
  ShowChild("Label", false);
}

bool MagnetItem::Aim() {
  // In the alliance town SetItemTexture() has written the crop yield, which this would overwrite.
  if (!DataManager::Instance().IsInAllianceTown()) WriteCount();
  // Opens the storage display if needed and gives it the id as it is now, so HoldFX() has to be
  // called earlier. This comes before Magnet::Aim() because AimAt() looks for the same widget to
  // place it. An Undefined type leaves the display alone.
  if (stuffType != StuffType::Undefined) {
    WidgetManager& widgets = WidgetManager::Instance();
    auto* info = widgets.Get<StorageInfoWidget>();
    if (!info) info = widgets.Show<StorageInfoWidget>();
    if (info) info->AddFX(stuffType == StuffType::Silo, fxID);
  }
  return Magnet::Aim();
}

void MagnetItem::AimAt(MainHUDWidget& hud) {
  engine::SceneObject* slot = hud.GetSubMenu()->GetStorageTarget();
  Follow(slot);
  Raise(hud, slot);
  engine::SceneObject* info = WidgetManager::Instance().Find(StorageInfoWidget::kID);
  if (stuffType == StuffType::Undefined || !info || !slot) return;
  engine::Vector3 place = info->LocalPosition();
  // Puts the storage display in line with the slot. The slot's x is relative to its parent, so
  // both are added: a parent at 300 and a slot at 40 give 340. The display keeps its own y and z.
  place.x = slot->Parent()->LocalPosition().x + slot->LocalPosition().x;
  info->SetLocalPosition(place);
}

Magnet::Hold MagnetItem::Appear() {
  ShowChild("Icon");
  ShowChild("Label");
  PlayChild(stuffType == StuffType::Silo ? "SpriteRare" : "Sprite");
  // The pause depends on rarity alone, so a silo item that is not rare plays SpriteRare without a
  // pause.
  return {stuffRare != StuffRare::Undefined ? Hold::AfterPop : Hold::None};
}

// ---- What a master has gathered

void MasterMagnetItem::SetItemTexture(std::shared_ptr<engine::Texture> texture, StuffType type, StuffRare rare) {
  SetChildTexture("Icon", std::move(texture));
  stuffType = type;
  stuffRare = rare;
  // Here rarity picks the sprite, whereas MagnetItem goes by type.
  ShowChild("Sprite", rare == StuffRare::Undefined);
  ShowChild("SpriteRare", rare != StuffRare::Undefined);
}

void MasterMagnetItem::Prepare() {
  ShowChild("Sprite", false);
  ShowChild("SpriteRare", false);
  // The count can be written right away, since this class has no crop yield to show instead.
  WriteCount();
}

void MasterMagnetItem::HideForDelay() {
  ShowChild("Icon", false);
  ShowChild("Label", false);
}

void MasterMagnetItem::AimAt(MainHUDWidget& hud) {
  Follow(hud.GetSubMenu()->GetMasterCollectTarget());
  Raise(hud, targetTransform.Get());
}

// Rarity decides both the animation and the pause, in line with the sprite chosen in
// SetItemTexture().
Magnet::Hold MasterMagnetItem::Appear() {
  bool isRare = stuffRare != StuffRare::Undefined;
  ShowChild("Icon");
  ShowChild("Label");
  PlayChild(isRare ? "SpriteRare" : "Sprite");
  return {isRare ? Hold::AfterPop : Hold::None, true, "SpriteRare/Particle"};
}

// ---- Equipment

void MagnetEquipment::Prepare() {
  // A single piece shows no number. From 2 on the label is visible, and AppearAs() does not change
  // that.
  ShowChild("Label", value > 1);
  ShowChild("Sprite", false);
  ShowChild("SpriteReward", false);
  WriteCount();
}

// Must run before AimAt(), which reads TarEquip. If there is no HUD yet, TarEquip stays as it was,
// and when it is empty the equipment goes to the clothes bag.
void MagnetEquipment::GoToStorage() {
  if (MainHUDWidget* hud = MainHUDWidget::Find()) TarEquip = hud->GetSubMenu()->GetStorageTarget();
}

void MagnetEquipment::AimAt(MainHUDWidget& hud) {
  Follow(TarEquip ? TarEquip.Get() : hud.GetSubMenu()->GetClothBagTarget());
  Raise(hud, targetTransform.Get());
}

Magnet::Hold MagnetEquipment::Appear() { return AppearAs(rewardEffect, rewardEffect ? Hold::BeforePop : Hold::None); }

// ---- Decorations

void MagnetFieldDeco::Prepare() {
  // `piece` and `value` must be set by now. Unlike equipment, a count of 1 is shown as "+1", and
  // just 0 or less hides the label.
  ShowChild("Icon/Piece", piece);
  ShowChild("Label", value > 0);
  ShowChild("Sprite", false);
  WriteCount();
}

void MagnetFieldDeco::AimAt(MainHUDWidget& hud) {
  // Pieces go to the storage and whole decorations to the decoration button, which has its own way
  // of being raised.
  if (piece) {
    Follow(hud.GetSubMenu()->GetStorageTarget());
    Raise(hud, targetTransform.Get());
  } else {
    RaiseDecoButton(hud);
    Follow(hud.GetFieldDecoTarget());
  }
}

Magnet::Hold MagnetFieldDeco::Appear() { return AppearAs(rewardEffect, rewardEffect ? Hold::AfterPop : Hold::None); }

// ---- Furniture

bool MagnetFurniture::IsInMyHouse() {
  // Outside the player's own town the house is not even asked for. A missing house counts as not
  // being inside it.
  DataManager& data = DataManager::Instance();
  auto house = data.IsInMyTown() ? data.GetHouse() : nullptr;
  return house && data.GetWorldScene().InteriorID == house->InteriorId;
}

void MagnetFurniture::Prepare() {
  ShowChild("Label", value > 1);
  for (const char* child : {"Desc", "Sprite", "SpriteReward"}) ShowChild(child, false);
  // Both flags are fixed here, so AimAt() and TakeOff() agree on the destination even if the
  // player changes place in the meantime.
  isInMyHouse = IsInMyHouse();
  isMyTownOutdoor = DataManager::Instance().IsInMyTown() && DataManager::Instance().IsOutdoor();
}

// Prepares the destination, but TakeOff() sets it. The locator has to be shown this early because
// TakeOff() takes the house position from it. The storage button is raised only when the furniture
// will fly there.
void MagnetFurniture::AimAt(MainHUDWidget& hud) {
  if (auto house = isMyTownOutdoor ? BuildingManager::Instance().FindHouse() : nullptr) house->ShowHouseLocator();
  if (!isInMyHouse && !isMyTownOutdoor) Raise(hud, hud.GetSubMenu()->GetStorageTarget());
}

Magnet::Hold MagnetFurniture::Appear() {
  WriteCount();
  ShowChild("Desc");
  // Asks for the pause before the pop even without the reward effect, whereas equipment pauses
  // only with it.
  return AppearAs(rewardEffect, Hold::BeforePop);
}

// The target is looked up at take-off, so a HUD that has gone by then gives false. Outdoors in the
// player's own town no HUD is needed, because the flight ends at the house. Inside the house the
// target is the home decoration button, and in the remaining cases the storage.
bool MagnetFurniture::TakeOff() {
  MainHUDWidget* hud = MainHUDWidget::Find();
  if (!isMyTownOutdoor) {
    return hud && HeadFor(isInMyHouse ? hud->GetHomeDecoTarget() : hud->GetSubMenu()->GetStorageTarget());
  }
  if (auto house = BuildingManager::Instance().FindHouse()) targetPosition = house->GetHolderPos();
  // The position is zero if no locator shows where the house is.
  return targetPosition != engine::Vector3();
}

// ---- Tickets

void MagnetTicket::SetItemTexture(std::shared_ptr<engine::Texture> texture, TicketType type) {
  ticketType = type;
  SetChildTexture("Icon", std::move(texture));
  bool isEquipmentDesign = type == TicketType::CraftDesign_E;
  bool isOtherDesign = type == TicketType::CraftDesign_A || type == TicketType::CraftDesign_F;
  // IconBG holds both backgrounds, so it has to be on for either to be seen. CraftDesign_E uses
  // BG_E, CraftDesign_A and CraftDesign_F share BG, and other types get no plate.
  ShowChild("IconBG", isEquipmentDesign || isOtherDesign);
  ShowChild("IconBG/BG_E", isEquipmentDesign);
  ShowChild("IconBG/BG", isOtherDesign);
  ShowChild("Sprite");
  ShowChild("SpriteReward", type == TicketType::Dweller);
}

void MagnetTicket::Prepare() {
  iconPlate_ = object->Find("IconBG");
  ShowChild("Label", value > 1);
  for (const char* child : {"Desc", "Sprite", "SpriteReward"}) ShowChild(child, false);
  WriteCount();
}

void MagnetTicket::AimAt(MainHUDWidget& hud) {
  // Decided here and read by Appear() and TakeOff(), so AimAt() must run before them. A Dweller
  // ticket is special only outdoors; indoors it flies to the storage like the others.
  isSpecial_ = ticketType == TicketType::Dweller && DataManager::Instance().IsOutdoor();
  if (!isSpecial_) Raise(hud, hud.GetSubMenu()->GetStorageTarget());
}

Magnet::Hold MagnetTicket::Appear() {
  ShowChild("Desc", isSpecial_);
  ShowChild("Label");
  return AppearAs(isSpecial_, Hold::BeforePop);
}

// A special ticket gets no destination, so the result is false even when the HUD is there.
bool MagnetTicket::TakeOff() {
  MainHUDWidget* hud = MainHUDWidget::Find();
  return !isSpecial_ && hud && HeadFor(hud->GetSubMenu()->GetStorageTarget());
}
