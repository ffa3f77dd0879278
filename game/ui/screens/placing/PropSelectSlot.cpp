/*
 * Shows one card of the catalogue and turns an upward pull on it into the placing of that thing in
 * the town. UpdateData() receives an entry, and UpdateView() clears the card, lets a method for
 * the kind fill in picture, price, count and locks, and then sums the locks up in possiblePlace.
 * OnPress() starts following the finger and Update() goes on with it each frame, until the finger
 * is lifted or has moved far enough for BeginPlacing(). The prices and the field point limit found
 * while filling the card are kept, because placing and the tooltips need them later.
 */
#include "game/ui/screens/placing/PropSelectSlot.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/input/InputDevices.h"
#include "game/characters/input/InputManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/pets/PetDesign.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/interaction/placement/UIStatePlaceOutdoor.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/placing/CatalogueScroll.h"
#include "game/ui/screens/placing/PropCatalogue.h"
#include "game/ui/screens/placing/PropTexts.h"
#include "game/ui/screens/placing/TooltipPointLack.h"
#include "game/ui/screens/town/TooltipPropAction.h"
#include "schema/design/Activity.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Fish.h"
#include "schema/design/Land.h"
#include "schema/design/Livestock.h"
#include "schema/design/Pet.h"
#include "schema/design/Specialty.h"
#include "schema/text/World.h"
#include "schema/wire/ActivityBuilding.h"
#include "schema/wire/Town.h"

#include <algorithm>

static const engine::Declares<PropSelectSlot> declaredPropSelectSlot("PropSelectSlot", [](auto& type) {
  type.Field("propTexture", &PropSelectSlot::propTexture);
  type.Field("propName", &PropSelectSlot::propName);
  type.Field("propCount", &PropSelectSlot::propCount);
  type.Field("levelLockView", &PropSelectSlot::levelLockView);
  type.Field("fieldPointView", &PropSelectSlot::fieldPointView);
  type.Field("collectedView", &PropSelectSlot::collectedView);
  type.Field("priceView", &PropSelectSlot::priceView);
  type.Field("newView", &PropSelectSlot::newView);
  type.Field("disabledIconColor", &PropSelectSlot::disabledIconColor);
  type.Field("disableFontColor", &PropSelectSlot::disableFontColor);
  type.Field("disableOutColor", &PropSelectSlot::disableOutColor);
  type.Field("enableFontColor", &PropSelectSlot::enableFontColor);
  type.Field("enableOutColor", &PropSelectSlot::enableOutColor);
  // These strings are the names under which the handlers are reached, and two of them differ from
  // the names of the methods.
  type.Operation("OnPress", &PropSelectSlot::OnPress);
  type.Operation("OnClick", &PropSelectSlot::OnClickSlot);
  type.Operation("OnDragOut", &PropSelectSlot::OnDragOutSlot);
});

namespace {

// Holding a card for this long shows its description.
constexpr float kHoldSeconds = 0.3f;
constexpr std::string_view kPropDescTooltip = TooltipPropAction::kID, kPointLackTooltip = TooltipFieldPointLack::kID;

// Counts are left out on purpose of the comparison, so a card whose numbers change still shows the
// same thing. Two stored pets of one design differ in petNo, and two marked buildings of one
// design differ in propId.
bool IsSameThing(const PropInfoData& one, const PropInfoData& other) {
  return one.idType == other.idType && one.refId == other.refId && one.propId == other.propId &&
         one.petNo == other.petNo;
}

}  // namespace

// A cell of another type, or none, empties the card and also ends a press. That is why code that
// runs while isPressed is set can use propCell without a test.
void PropSelectSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto next = std::dynamic_pointer_cast<PropCellData>(cellData);
  // If the card is updated under the finger and still shows the same thing, it can still be pulled out.
  isPressed = isPressed && next && propCell && IsSameThing(*next->Data, *propCell->Data);
  // Must come after the comparison above, which needs both the old and the new cell.
  propCell = std::move(next);
  UpdateView();
}

std::int32_t PropSelectSlot::GetRefId() const { return propCell ? propCell->Data->refId : -1; }

// Cards are reused for other entries, so locks, prices and badges are reset before anything is
// filled in. The methods for the kinds only switch things on and rely on this.
void PropSelectSlot::UpdateView() {
  isCountLimit = isLevelLock = isFPLimit = possiblePlace = false;
  priceCoin = priceCrystal = priceHeart = fieldPointLimit = 0;
  propCount->object->SetActive(false);
  for (const auto& badge : {levelLockView, fieldPointView, collectedView, priceView, newView}) badge->SetActive(false);
  SetPropTexture(nullptr);
  if (!propCell) return;

  const PropInfoData& entry = *propCell->Data;
  bool isMoving = propCell->MovingData;
  // A thing marked for moving cannot be put down on the land it comes from, so its card is locked
  // while that land is shown.
  townRefLock = isMoving && entry.townRef == DataManager::Instance().Town->TownRefID;
  // Set before SetKindSlot(), because SetWareHouseSlot() replaces the name.
  propName->text = PropTexts::Of(entry.idType, entry.refId).Name;
  // SetKindSlot() has to stand on the left. It fills the whole card, and with the operands swapped
  // it would be skipped for things that are being moved.
  newView->SetActive(SetKindSlot() && !isMoving);
  // Must follow SetKindSlot(), since SetPropTexture() resets material and colour. Missing field
  // points or a full count lock the card without greying the picture.
  if (isLevelLock || townRefLock) {
    WidgetExtensions::SetGrayscaledShader(propTexture.Get(), 0.9f);
    propTexture->color = disabledIconColor;
  }

  auto* page = object->At<engine::Sprite>("View/Multi");
  page->object->SetActive(isMoving);
  if (isMoving) {
    // SetOrnament() may have switched this badge on because the storage holds more of the same
    // design. The card stands for the one marked thing, so the badge is hidden again.
    collectedView->SetActive(false);
    page->spriteName = "Ground" + std::to_string(entry.townRef);
    page->object->At("Lock")->SetActive(townRefLock);
  }
  // Money is not among the locks. A price that the player cannot pay is only marked on the label,
  // and the card can still be pulled out.
  possiblePlace = !isLevelLock && !isFPLimit && !isCountLimit && !townRefLock;
}

// Fills the card by kind and returns whether it may carry the badge for new things. Kinds that
// leave the switch with break do not get the badge. A kind without a case keeps its name but gets
// no picture, price, count or lock.
bool PropSelectSlot::SetKindSlot() {
  switch (propCell->Data->idType) {
    case IdentifierType::Tree:
      return SetTreeSlot();
    case IdentifierType::Farm:
      return SetFarmSlot();
    case IdentifierType::Ranch:
      return SetRanchSlot();
    case IdentifierType::Livestock:
      return SetLiveStockSlot();
    case IdentifierType::Factory:
      return SetFactorySlot();
    case IdentifierType::Aquarium:
      return SetAquariumSlot();
    case IdentifierType::House:
      SetHouseSlot();
      break;
    case IdentifierType::WareHouse:
      SetWareHouseSlot();
      break;
    case IdentifierType::FieldDeco:
    case IdentifierType::NamePlate:
      SetFieldDecoSlot();
      break;
    case IdentifierType::SpecialtyMaker:
      SetSpecialtyMakerSlot();
      break;
    case IdentifierType::Facility:
      SetFacilitySlot();
      break;
    case IdentifierType::FieldPet:
      SetPetSlot();
      break;
    case IdentifierType::WorShipStatue:
      SetWorShipStatueSlot();
      break;
    default:
      break;
  }
  return false;
}

bool PropSelectSlot::HasRoomForMore() const { return propCell->Data->inFieldCount < propCell->Data->possibleCount; }

bool PropSelectSlot::SetTreeSlot() {
  auto tree = Designs().Tree->Item(GetRefId());
  if (!tree) return false;
  SetPropTexture(ResourceHelper::GetPropIconTextureByName(tree->BundleNumber(), tree->Name()));
  SetLevelPrice(tree->LevLimit(), tree->Price(), tree->Crystal(), 0);
  SetCount();
  // A tree sold for crystals is not announced as new, nor is one that has reached its count.
  return HasRoomForMore() && !propCell->Data->isCystal;
}

bool PropSelectSlot::SetFarmSlot() {
  auto farm = Designs().Farm->Item(GetRefId());
  if (!farm) return false;
  SetPropTexture(ResourceHelper::GetPropIconTextureByName(-1, farm->Exterior()));
  // A farm asks only for level 1 and costs coins.
  SetLevelPrice(1, farm->Price(), 0, 0);
  SetCount();
  return HasRoomForMore();
}

bool PropSelectSlot::SetRanchSlot() {
  auto ranch = Designs().Ranch->Item(GetRefId());
  if (!ranch) return false;
  SetPropTexture(ResourceHelper::GetPropIconTextureByName(ranch->BundleNumber(), ranch->Exterior()));
  SetLevelPriceOPenType(BlueprintStorage::Instance().GetRanchOpenValue(GetRefId()));
  SetCount();
  // The first two ranches may be announced as new even if they cost crystals; from the third on
  // only those without the crystal mark are. SetFactorySlot() allows this for the first factory
  // only.
  return HasRoomForMore() && (propCell->Data->inFieldCount < 2 || !propCell->Data->isCystal);
}

bool PropSelectSlot::SetLiveStockSlot() {
  auto animal = Designs().Livestock->Item(GetRefId());
  if (!animal) return false;
  SetPropTexture(ResourceHelper::GetItemIconTextureByName(animal->Name()));
  // The price is worked out at this moment by DataHelper instead of being read from the design.
  SetLevelPrice(animal->LevLimit(), DataHelper::CalcCurrentLivestockPrice(*animal), 0, 0);
  SetCount();
  return HasRoomForMore();
}

bool PropSelectSlot::SetFactorySlot() {
  auto factory = Designs().Factory->Item(GetRefId());
  if (!factory) return false;
  // The picture follows the skin in use. Without one the picture stays off, as UpdateView() left
  // it.
  if (auto skin = FactorySkinData::FindInUse(GetRefId())) {
    SetPropTexture(ResourceHelper::GetFactoryIconTextureByName(skin->BundleNumber(), skin->Name()));
  }
  SetLevelPriceOPenType(BlueprintStorage::Instance().GetFactoryOpenValue(GetRefId()));
  std::int32_t placed = propCell->Data->inFieldCount;
  // Needs the level lock from the call above: field points are looked at only once the level is
  // reached, so a factory shows one of these locks at a time. The first and the second factory
  // have limits of their own, and from the third on there is none.
  if (!isLevelLock && placed < 2) SetFPLimit(placed == 0 ? factory->FieldPointLimit1() : factory->FieldPointLimit2());
  SetCount();
  return HasRoomForMore() && (placed == 0 || !propCell->Data->isCystal);
}

bool PropSelectSlot::SetAquariumSlot() {
  auto aquarium = Designs().Aquarium->Item(GetRefId());
  if (!aquarium) return false;
  SetPropTexture(ResourceHelper::GetBuildingExteriorIconTextureByName(aquarium->BundleNumber(), aquarium->Exterior()));
  // Once an aquarium of this group exists, the card shows neither price nor level nor field point
  // limit, only the count.
  if (!DataManager::Instance().ExistAquarium(aquarium->GroupID())) {
    SetFPLimit(aquarium->FieldPointLimit());
    SetLevelPrice(aquarium->LevLimit(), aquarium->Price(), 0, 0);
  }
  SetCount();
  return HasRoomForMore();
}

void PropSelectSlot::SetHouseSlot() {
  if (auto house = Designs().House->Item(GetRefId())) {
    SetPropTexture(ResourceHelper::GetBuildingExteriorIconTextureByName(house->BundleNumber(), house->Name()));
  }
  SetCount();
}

void PropSelectSlot::SetWareHouseSlot() {
  auto store = Designs().WareHouse->Item(GetRefId());
  propName->text = BlueprintExtensions::L10N(store)->ExtName();
  if (store)
    SetPropTexture(ResourceHelper::GetBuildingExteriorIconTextureByName(store->BundleNumber(), store->Exterior()));
  SetCount();
}

// An ornament from the storage costs nothing and needs no level.
template <class Design>
void PropSelectSlot::SetOrnament(const std::shared_ptr<Design>& design, std::int32_t stored) {
  if (!design) return;
  SetPropTexture(ResourceHelper::GetFieldDecoIconTextureByName(design->BundleNumber(), design->Exterior()));
  // Leaves the prices at 0 and the level unlocked, so placing from the storage is passed on as
  // free.
  if (stored != 0) return SetStored(stored);
  SetLevelPrice(design->LevLimit(), design->PriceCoin(), design->PriceCrystal(), design->PriceHeart());
}

void PropSelectSlot::SetFieldDecoSlot() {
  // Serves name plates too. For ordinary decorations the SetCount() that follows matters only when
  // the thing is being moved, as their number is not limited.
  SetOrnament(Designs().Artifact->Item(GetRefId()), Me().Artifact->GetCount(GetRefId()));
  SetCount();
}

void PropSelectSlot::SetSpecialtyMakerSlot() {
  auto maker = Designs().Specialty->Item(GetRefId());
  if (!maker) return;
  SetOrnament(maker, Me().Specialty->GetCount(GetRefId()));
  // SetStored() hides the level, so it is switched on after SetOrnament(). With nothing in storage
  // the badge around it stays hidden, and the level with it.
  collectedView->At("Level")->SetActive(true);
  collectedView->At<engine::Label>("Level/Label")->text = std::to_string(maker->Level());
  SetCount();
}

void PropSelectSlot::SetFacilitySlot() {
  std::int32_t stored = Me().Facility->GetCount2(GetRefId());
  SetOrnament(Designs().Facility->Item(GetRefId()), stored);
  // With some in storage the card shows that stock instead of placed and possible numbers, and it
  // is not locked by the count.
  if (stored == 0) SetCount();
}

void PropSelectSlot::SetPetSlot() {
  SetPropTexture(ResourceHelper::GetPetIconTexture(DataHelper::GetPetDesign(GetRefId())->Name()));
  SetCount();
}

void PropSelectSlot::SetWorShipStatueSlot() {
  auto statue = Designs().ActivityBuilding->Item(GetRefId());
  if (!statue) return;
  const WorShipStatueSaveData& statues = *DataManager::Instance().WorShipStatueSaveData;
  std::int32_t stored = statues.GetCount(GetRefId()), standing = statues.GetOutNum(GetRefId());
  // A price is shown only if the player has none of this statue, neither stored nor standing. If
  // all of them are standing, the card shows just the picture and the count.
  if (stored != 0 || standing == 0) {
    SetOrnament(statue, stored);
  } else {
    SetPropTexture(ResourceHelper::GetFieldDecoIconTextureByName(statue->BundleNumber(), statue->Exterior()));
  }
  if (stored != 0) return;

  const auto& tokens = Me().WorshipStatueSBTParseList;
  auto token = std::ranges::find_if(
      tokens, [&](const auto& one) { return one->ContractAddress() == PropCatalogue::ContractAddressOf(*statue); });
  // The counts are written into the entry itself, because SetCount() and HasRoomForMore() read
  // them from there. With 2 statues standing and a token count of 3 the card shows 2 / 3. Without
  // a matching token the limit is 1.
  propCell->Data->inFieldCount = standing;
  propCell->Data->possibleCount = token == tokens.end() ? 1 : (*token)->SBTCount();
  SetCount();
}

// Null switches the picture off. Clearing material and colour keeps a reused card from inheriting
// the grey look of the entry it showed before.
void PropSelectSlot::SetPropTexture(std::shared_ptr<engine::Texture> icon) {
  propTexture->SetEnabled(icon != nullptr);
  propTexture->material = nullptr;
  propTexture->texture = std::move(icon);
  propTexture->color = engine::Color::White();
}

void PropSelectSlot::SetStored(std::int32_t count) {
  collectedView->SetActive(true);
  collectedView->At("Level")->SetActive(false);
  collectedView->At<engine::Label>("Label")->text = ToNumberString(count);
}

void PropSelectSlot::SetLevelPrice(int levelLimit, std::int32_t coin, std::int32_t crystal, std::int32_t heart) {
  // Things being moved are already owned, so their prices stay 0 and no level is asked for.
  if (propCell->MovingData) return;
  priceCoin = coin;
  priceCrystal = crystal;
  priceHeart = heart;
  priceView->At("IconCoin")->SetActive(coin != 0);
  priceView->At("IconCrystal")->SetActive(crystal != 0);
  priceView->At("IconHeart")->SetActive(heart != 0);

  const AvatarMoneyData& money = *Me().Money;
  auto* price = priceView->At<engine::Label>("Label");
  // The sum works as a price because a thing is expected to cost a single currency. The next step
  // picks the purse to compare with: crystals first, then hearts, then coins. A price of 30
  // crystals with 20 held is marked as not met.
  price->text = ToNumberString(coin + crystal + heart);
  std::int32_t held = crystal != 0 ? money.Crystal() : heart != 0 ? money.Heart() : money.Coin();
  WidgetExtensions::SetFulfilled(price, coin + crystal + heart <= held);

  isLevelLock = Me().Level < levelLimit;
  levelLockView->At<engine::Label>("Level")->text = StringUtil::GetLevel(levelLimit);
  levelLockView->SetActive(isLevelLock);
  // The level and the price take turns: a locked card shows the level it needs and no price.
  priceView->SetActive(!isLevelLock);
}

// Each further ranch or factory has a level and a price of its own.
void PropSelectSlot::SetLevelPriceOPenType(const std::vector<BlueprintStorage::OpenLevelLimit>& openLevList) {
  using Kivra::Blueprint::BuildType;
  const PropInfoData& entry = *propCell->Data;
  bool isLand = DataManager::Instance().Town->IsNftLand();
  auto steps = static_cast<std::int32_t>(openLevList.size());
  // Picks the step for the next building. At home, with 1 of 2 placed, that is index 1, the second
  // step. On other lands it is the first step. Past the last step the card gets neither price nor
  // level.
  std::int32_t next = isLand ? 0 : std::min(entry.possibleCount, entry.inFieldCount);
  if (propCell->MovingData || next < 0 || next >= steps) return;

  BlueprintStorage::OpenLevelLimit step = openLevList[static_cast<std::size_t>(next)];
  for (const auto& offer : PropCatalogue::LandBuildings()) {
    bool isBuilding = offer->Type() == BuildType::Factory || offer->Type() == BuildType::Ranch;
    if (!isLand || !isBuilding || offer->Id() != entry.refId) continue;
    // On another land the land's own price, in coins, replaces that of the step, while the level
    // of the step still applies.
    step = {step.level, offer->Price(), false};
    break;
  }
  SetLevelPrice(step.level, step.isCrystal ? 0 : step.cost, step.isCrystal ? step.cost : 0, 0);
  // SetLevelPrice() hides the icon of a cost of 0, so it is switched on again for a building that
  // is free.
  priceView->At(step.isCrystal ? "IconCrystal" : "IconCoin")->SetActive(true);
  // With 2 of 2 placed and 4 steps in the list, a third building exists but cannot be placed yet.
  // Its price is hidden, while a level that is still missing stays visible.
  if (entry.possibleCount < steps && !HasRoomForMore()) priceView->SetActive(false);
}

void PropSelectSlot::SetFPLimit(std::int32_t limit) {
  if (propCell->MovingData) return;
  fieldPointLimit = limit;
  // Having exactly the limit is enough. The limit itself is kept for the tooltip that
  // OnClickSlot() opens.
  isFPLimit = Me().Prosperity < limit;
  auto* points = fieldPointView->At<engine::Label>("Label");
  points->text = ToNumberString(limit);
  points->color = isFPLimit ? disableFontColor : enableFontColor;
  points->effectColor = isFPLimit ? disableOutColor : enableOutColor;
  fieldPointView->SetActive(isFPLimit);
}

void PropSelectSlot::SetCount() {
  const PropInfoData& entry = *propCell->Data;
  if (propCell->MovingData) {
    object->At<engine::Label>("View/Multi/Count")->text = ToNumberString(entry.possibleCount);
    return;
  }
  bool isUnlimited = entry.idType == IdentifierType::FieldDeco || entry.idType == IdentifierType::SpecialtyMaker;
  // A possible count of 0 is treated as no limit to show: the card gets no numbers and is not
  // locked by them. HasRoomForMore() is still false then, so the badge for new things stays off.
  if (isUnlimited || entry.possibleCount == 0) return;
  isCountLimit = !HasRoomForMore();
  propCount->object->SetActive(true);
  propCount->text = ToNumberString(entry.inFieldCount) + " / " + ToNumberString(entry.possibleCount);
  WidgetExtensions::SetFulfilled(propCount.Get(), !isCountLimit);
}

// Gives no value if there is no camera or no touch, so callers must test the result.
std::optional<engine::Vector2> PropSelectSlot::FingerPosition() const {
  engine::Camera* camera = WidgetManager::Instance().GetCamera();
  auto finger = camera ? InputManager::Instance().GetCurrentDevice().TouchInputRay(*camera) : std::nullopt;
  return finger ? std::optional(finger->screenPos.XY()) : std::nullopt;
}

// Sideways movement counts against the lift by a tenth, so that scrolling the list does not start
// placing. At 2 pixels per point, a move of 100 across and 180 up gives (180 - 10) / 2 = 85 and
// passes the limit of 80, while 300 across and 180 up gives 75 and does not.
bool PropSelectSlot::IsPulledOut(engine::Vector2 way) const {
  constexpr float kPullDistance = 80, kSidewaysShare = 0.1f;
  float lift = way.y - std::abs(way.x * kSidewaysShare);
  return possiblePlace && lift / engine::InterfaceRoot::PixelsPerPoint(*object) > kPullDistance;
}

void PropSelectSlot::OnPress(bool pressed) {
  if (pressed) return OnPressSlot();
  // During a slow frame the finger may have left the catalogue and lifted before Update() could notice it.
  const engine::InterfaceTouch* touch = engine::InterfaceInput::Current();
  if (isPressed && touch && IsPulledOut(touch->total)) return BeginPlacing();
  OnReleaseSlot();
}

void PropSelectSlot::OnPressSlot() {
  auto finger = FingerPosition();
  if (!finger || !propCell) return;
  isPressed = true;
  // The time runs only while the finger is down and is not reset on release, so OnClickSlot() can
  // still read how long the press lasted.
  timeDelta = 0;
  screenPos = *finger;
  // Remembers the scroll position for BeginPlacing(), which returns to it.
  CatalogueScroll::Save(*GetComponentInParent<UIReuseGrid>());
}

void PropSelectSlot::OnReleaseSlot() {
  isPressed = false;
  HideDescToolTip();
}

void PropSelectSlot::Update() {
  if (!isPressed) return;
  timeDelta += engine::Clock::DeltaTime();
  // The flag keeps the tooltip from being opened again each frame.
  if (!isShowTooltip && timeDelta > kHoldSeconds) ShowDescToolTip();

  auto finger = FingerPosition();
  if (finger && IsPulledOut(*finger - screenPos)) BeginPlacing();
}

void PropSelectSlot::BeginPlacing() {
  // Ends the press first, so that Update() cannot start placing a second time and the description
  // does not stay open over the town.
  OnReleaseSlot();
  // Lets the same touch go on in the town, although it began on the interface.
  InputManager::Instance().SetTouchBeginValid();
  UIManager::Instance().SetTouchBegin(true);
  const PropInfoData& entry = *propCell->Data;
  auto deco = entry.idType == IdentifierType::FieldDeco ? Designs().Artifact->Item(entry.refId) : nullptr;
  // The catalogue lists name plates among the decorations, but they are placed as a kind of their
  // own.
  bool isPlate = deco && deco->Type() == Kivra::Blueprint::ArtifactType::NamePlate;
  engine::Vector2 onScreen = GUIUtil::UIScreenPointToScreen(WidgetManager::Instance().GetWidth(),
                                                            GUIUtil::UIWorldToUIScreenPoint(object->Position()));
  // Made before the list is scrolled back, because scrolling moves the card and the start position
  // is taken from where it is now.
  auto placing = std::make_shared<UIStatePlaceOutdoor>(entry.refId, isPlate ? IdentifierType::NamePlate : entry.idType,
                                                       engine::Vector3(onScreen), priceCoin, priceCrystal, priceHeart,
                                                       entry.propId, entry.petNo);
  // A card that is pulled out at a slant also scrolls the list, so the list is scrolled back.
  CatalogueScroll::Restore(*GetComponentInParent<UIReuseGrid>());
  UIManager::Instance().ChangeState(std::move(placing));
}

void PropSelectSlot::ShowDescToolTip() {
  const PropInfoData& entry = *propCell->Data;
  if (entry.idType == IdentifierType::WareHouse || entry.idType == IdentifierType::FieldPet) return;
  WidgetManager& widgets = WidgetManager::Instance();
  // If the tooltip is already open, the flag stays unset, and HideDescToolTip() will not close
  // what this card did not open.
  if (widgets.IsActive(kPropDescTooltip)) return;
  isShowTooltip = true;
  if (auto* tooltip = widgets.Show<TooltipPropAction>(kPropDescTooltip)) {
    tooltip->UpdateView(entry.refId, object, entry.idType, false, false);
  }
}

void PropSelectSlot::HideDescToolTip() {
  if (std::exchange(isShowTooltip, false)) WidgetManager::Instance().Hide(kPropDescTooltip);
}

void PropSelectSlot::OnClickSlot() {
  WidgetManager::Instance().Hide(kPointLackTooltip);
  // A short tap on a card that can be placed tells the player to drag it. After 0.3 seconds the
  // description has had its turn, so the hint is left out. A card short of field points is never
  // placeable, so the hint and the tooltip below do not appear together.
  if (possiblePlace && timeDelta < kHoldSeconds) TooltipMessage::SayDrag(object);
  if (!isFPLimit) return;
  WidgetManager::Instance().Show<TooltipFieldPointLack>(kPointLackTooltip, [this](TooltipFieldPointLack* tooltip) {
    tooltip->target = object;
    tooltip->limitPoint = fieldPointLimit;
  });
}

void PropSelectSlot::OnDragOutSlot() { WidgetManager::Instance().Hide(kPointLackTooltip); }
