/*
 * Takes an object from the press of OK to the accepted order, and on to the next object of a row.
 * OkPlace() and SetAutoPlace() check HasPrice(), then give SetPlaceProp() a payment and a sequel,
 * the method to run once the order is accepted. SetPlaceProp() asks the player if crystals must
 * stand in for coins, and ChooseType() sets the object down and sends the order. A refusal leads
 * to CancelPlace(). The sequel is SucceedPlace(), or SetAutoNextPlace(), which creates the next
 * preview beside the last one.
 */
#include "engine/scene/SceneObject.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ExchangeCalc.h"
#include "game/interaction/placement/UIStatePlaceOutdoor.h"
#include "game/interaction/placement/UIStatePlaceOutdoorReady.h"
#include "game/services/SoundManager.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/GridObjectController.h"
#include "game/world/ranches/LivestockKinds.h"
#include "schema/design/Building.h"
#include "schema/design/Constant.h"
#include "schema/wire/Common.h"
#include "schema/wire/Money.h"

#include <fmt/format.h>

#include <algorithm>

namespace {

const AvatarMoneyData& PlacersMoney() { return *Me().Money; }

// Whether a row of objects cannot go on at this cell.
bool IsTakenForRow(GridPos cell) {
  using enum GridOccupants;
  constexpr GridOccupants kInTheWay = Site | Farm | Ranch | Building | Prop | Tree | FloorTile | Fence;
  const Grid* grid = GridSystem::Instance().GetGrid(true, cell);
  // A null grid counts as taken, so a row does not run on to a cell that the grid system does not
  // know.
  return !grid || grid->TestOccupant(kInTheWay);
}

}  // namespace

void UIStatePlaceOutdoor::OkPlace() {
  noHitObject = false;
  // SetPlaceProp() sets isWaiting_, so a second press of OK neither orders nor pays again while
  // the first is under way.
  if (isWaiting_) return;
  if (isAutoPlace) {
    isAutoPlaceState = true;
    return SetAutoPlace();
  }
  if (HasPrice()) SetPlaceProp(&UIStatePlaceOutdoor::SucceedPlace, CoinPayment());
}

void UIStatePlaceOutdoor::SetAutoPlace() {
  if (!isPlaceable) return ShowButtons();
  if (!HasPrice()) return;
  UIManager& ui = UIManager::Instance();
  // During a tutorial CoinPayment() returns null, so crystals cannot make up for missing coins.
  // The coin shop opens instead, before anything is ordered.
  if (propPriceCrystal == 0 && ui.HasTutorial() && PlacersMoney().Coin() < propPriceCoin) {
    return ui.ShowCoinShopWidget(WhileCurrent([this] { CancelPlace1(); }));
  }
  // A player who has run out of coins is not offered another object.
  Payment payment = CoinPayment();
  // With a price of 100 and 60 coins, crystals have to cover the other 40, so this object is the
  // last. With 100 coins or more the row goes on, as it does for a null payment.
  bool isLast = payment && payment->Crystal() > 0;
  SetPlaceProp(isLast ? &UIStatePlaceOutdoor::SucceedPlace : &UIStatePlaceOutdoor::SetAutoNextPlace, payment);
}

// Returns false and opens a shop if the player lacks crystals or hearts. Missing coins can be paid for with crystals.
bool UIStatePlaceOutdoor::HasPrice() {
  bool lacksCrystals = PlacersMoney().Crystal() < propPriceCrystal;
  // Hearts count only if the object costs neither crystals nor coins. At 500 coins and 3 hearts,
  // the hearts are not looked at.
  bool lacksHearts = propPriceCrystal == 0 && propPriceCoin == 0 && PlacersMoney().Heart() < propPriceHeart;
  if (!lacksCrystals && !lacksHearts) return true;
  UIManager& ui = UIManager::Instance();
  lacksCrystals ? ui.ShowDiamondShopWidget() : ui.ShowHeartShopWidget();
  // CancelPlace() changes the state, so it may run only while this state is still the current one.
  // Otherwise it would replace the state that came with the shop.
  if (ui.GetUIStateBase().get() == this) CancelPlace();  // a closed test has no shop for crystals
  return false;
}

UIStatePlaceOutdoor::Payment UIStatePlaceOutdoor::CoinPayment() const {
  // Null means that there is nothing to exchange. SetPlaceProp() then orders without a question.
  if (propPriceCrystal != 0 || propPriceCoin == 0 || UIManager::Instance().HasTutorial()) return nullptr;
  std::int32_t rate = ConstantOf(Kivra::Blueprint::ConstantType::CrystalToCoinRate);
  auto payment = std::make_shared<Kivra::AvatarMoneyPay>();
  // At a price of 500, a player with 320 coins pays these 320 and the crystals that
  // CoinToCrystal() gives for the missing 180. With 500 coins or more, nothing is left to convert.
  payment->SetCoin(std::min(PlacersMoney().Coin(), propPriceCoin));
  payment->SetCrystal(Kivra::ExchangeCalc::CoinToCrystal(propPriceCoin - payment->Coin(), rate));
  return payment;
}

void UIStatePlaceOutdoor::SetPlaceProp(Sequel sequel, Payment payment) {
  if (!isPlaceable) return;
  touchExcludes.clear();
  // Set before the question appears, so that OK stays blocked while the player decides.
  isWaiting_ = true;
  PlayPlaceFx(posData.AreaSize ? posData.AreaSize->Width() : 0);
  lastGridPos = posData.GridPos;
  PlayPlaceOkaySound();
  if (!payment || payment->Crystal() < 1) return ChooseType(sequel, payment);

  std::string question = StringUtil::GetUIString("Building_Consumption_01", std::to_string(payment->Crystal()),
                                                 std::to_string(propPriceCoin - payment->Coin()));
  Ask({}, question, [this, sequel, payment](bool agrees) {
    // HasPrice() has compared the crystals with the crystal price only, which is 0 here. Whether
    // they cover the missing coins is tested at this point.
    if (agrees && PlacersMoney().Crystal() >= payment->Crystal()) return ChooseType(sequel, payment);
    CancelPlace();
    // The shop opens after CancelPlace(), so that the change of state does not follow the opening.
    if (agrees) UIManager::Instance().ShowDiamondShopWidget();
  });
}

void UIStatePlaceOutdoor::SetDown() {
  using enum IdentifierType;
  // Needs the controllers, so it comes before ClearObjects(). The cells are marked as occupied
  // even if the preview is then removed.
  for (const auto& held : Held()) {
    held->UpdatePhysics(false);
    held->SetGridOccupant();
  }
  Lower();
  // Some previews become the real object. The others are removed, and the real object is created anew, for example as a
  // building site.
  bool keepsPreview =
      targetType == FieldDeco || targetType == NamePlate || (targetType == SpecialtyMaker && movingId > 0);
  if (!keepsPreview) ClearObjects();
}

void UIStatePlaceOutdoor::ChooseType(Sequel sequel, Payment payment) {
  if (targetType == IdentifierType::Shop) return CancelPlace();  // shops are neither for sale nor moved between lands
  // May remove the preview. The order below can still be filled, because it reads posData and the
  // ids, not the scene object.
  SetDown();
  auto next = GOAction<bool>::New(GetUIStateHostage())->OnLive([this, sequel](bool isAccepted) {
    auto self = UIManager::Instance().GetUIStateBase();  // keeps the state alive, because both calls may end it
    isAccepted ? (this->*sequel)() : CancelPlace();
  });
  unanswered = next;
  OutdoorKind::Order order{.No = movingId,
                           .RefID = targetRefId,
                           .Pos = posData.GetGrPosbyGrid(),
                           .Dir = posData.Direction,
                           .Next = next,
                           .GiveUp = WhileCurrent([] { UIManager::Instance().ChangeToBasicState(); }),
                           .Pay = payment,
                           .RanchNo = selectedRanchId,
                           .PetNo = petID};
  const OutdoorKind& kind = OutdoorKind::Of(targetType);
  // A kind without Add goes through Move even for a new object, whose movingId is not above 0.
  movingId > 0 || !kind.Add ? kind.Move(order) : kind.Add(order);
}

void UIStatePlaceOutdoor::SucceedPlace() {
  constexpr std::string_view kLessonsThatGoOn[] = {"T_BuyChicken", "T_BuyFarm", "T_BuyBakery"};
  UIManager& ui = UIManager::Instance();
  if (!ui.IsTutorialMode()) return CancelPlace();
  auto lesson = ui.GetTutorialWhitelist();
  lesson.count--;
  ui.SetTutorialWhitelist(lesson);
  // A count of 3 drops to 2 and the player goes on placing. A count of 1 drops to 0, which ends
  // the state unless the lesson is one of those listed above.
  if (lesson.count > 0 || std::ranges::count(kLessonsThatGoOn, lesson.context) == 0) ui.ChangeToBasicState();
}

void UIStatePlaceOutdoor::CancelPlace() {
  bool isPet = targetType == IdentifierType::FieldPet || targetType == IdentifierType::PetHouse;
  GiveUp(!isPet && !CutsceneManager::Instance().IsPlaying());
}

void UIStatePlaceOutdoor::CancelPlace1() { GiveUp(false); }

// Ends the state. Its Leave() removes the preview.
void UIStatePlaceOutdoor::GiveUp(bool toCatalogue) {
  // Sent before the change, while this state is still the current one.
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::TOWN_FIELDPROP_CHANGED);
  UIManager& ui = UIManager::Instance();
  toCatalogue ? ui.ChangeState(std::make_shared<UIStatePlaceOutdoorReady>()) : ui.ChangeToBasicState();
}

void UIStatePlaceOutdoor::SetAutoNextPlace() {
  constexpr int kSides = 4;
  DataManager& data = DataManager::Instance();
  std::int32_t page = data.Town->TownRefID;
  // Decorations have no limit per land here. Those taken from the storage stop at the next test,
  // when none is left.
  if (targetType != IdentifierType::FieldDeco && PropManageData::InFieldCount(targetType, targetRefId, page) >=
                                                     data.PropInfo->PossibleCount(targetType, targetRefId, page)) {
    return UIManager::Instance().IsTutorialMode() ? UIManager::Instance().ChangeToBasicState() : CancelPlace();
  }
  if (movingId > 0 || (isUnusedDeco && Me().Artifact->GetCount(targetRefId) <= 0)) return CancelPlace();

  // Tries the current direction first and turns while the cell is taken. After four turns the loop
  // ends in any case, and the preview is created at the cell of the direction reached.
  for (int side = 0; side < kSides && IsTakenForRow(FindAutoDirGrid()); side++) {
    autoPlaceDir = MathFunctions::GetNextDirection(autoPlaceDir);
  }
  CreatePlaceTarget(FindAutoDirGrid());
  ShowButtons();
  if (targetObj && targetType != IdentifierType::Livestock) PlaceHelper::KeepInView(targetObj->Position());
}

GridPos UIStatePlaceOutdoor::FindAutoDirGrid() const {
  GridPos cell = posData.GridPos;
  if (targetType == IdentifierType::Livestock || !posData.AreaSize) return cell;
  GridPos step = MathFunctions::GetGridOffsetFromDirection(autoPlaceDir);
  // The step is one whole object long, so that neighbours touch without overlapping. An object of
  // 2 by 3 cells at (10, 10) continues at (12, 10) for a step of (1, 0), and at (10, 13) for (0,
  // 1).
  return {cell.gridX + step.gridX * posData.AreaSize->Width(), cell.gridY + step.gridY * posData.AreaSize->Height()};
}

void UIStatePlaceOutdoor::PlayPlaceOkaySound() const {
  // The sound needs the position of targetObj, so SetPlaceProp() plays it before SetDown() clears
  // that reference.
  if (targetType != IdentifierType::Livestock || !targetObj) return;
  SoundManager::Instance().PlayPosition(-1, CallOfRanch(livestockType), 0.7f, false, targetObj->Position());
}
