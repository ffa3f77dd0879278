/*
 * Shows a sign for the selected thing: its name and, for trees and ranches, the time left and the
 * crystals that finish the wait at once. UpdateView clears the previous target, picks the kind of
 * information and keeps the controller of the tree or of the animal that is ready next. Update
 * then refreshes time and price from that controller until the wait ends. The click handlers use
 * the same controllers, so at most one of them may be set at a time.
 */
#include "game/ui/screens/actionmenu/TargetActionInfoView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/ShellfishData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/net/requests/LivestockRequests.h"
#include "game/net/requests/TreeRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/luck/LuckyPointWidget.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "schema/design/Building.h"
#include "schema/design/Constant.h"
#include "schema/design/Crop.h"
#include "schema/design/Fish.h"
#include "schema/design/Livestock.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"

#include <fmt/format.h>

using BlueprintExtensions::L10N;

static const engine::Declares<TargetActionInfoView> declaredTargetActionInfoView(
    "TargetActionInfoView", [](auto& type) {
      type.Field("title", &TargetActionInfoView::title);
      type.Field("remainedTime", &TargetActionInfoView::remainedTime);
      type.Field("crystalCount", &TargetActionInfoView::crystalCount);
      type.Field("crystalView", &TargetActionInfoView::crystalView);
      type.Operation("OnClickCrystal", &TargetActionInfoView::OnClickCrystal);
      type.Operation("OnClickLuckyPowderUse", &TargetActionInfoView::OnClickLuckyPowderUse);
      type.Operation("OnClickLuckyPowderInfo", &TargetActionInfoView::OnClickLuckyPowderInfo);
    });

namespace {

// Returns the thing's name, or an empty string if this kind of thing has no sign.
std::string TitleOf(const Identity& target) {
  DataManager& data = DataManager::Instance();
  auto& tables = Designs();
  // A ranch has no case here and gets an empty title. Its name or that of an animal is filled in
  // later by the livestock functions.
  switch (target.ID().idType) {
    case IdentifierType::Tree:
      return L10N(tables.Tree->Item(target.refID))->ExtName();
    case IdentifierType::Shop:
      return L10N(tables.Shop->Item(target.refID))->ExtName();
    case IdentifierType::WareHouse:
      return L10N(tables.WareHouse->Item(target.refID))->ExtName();
    case IdentifierType::Aquarium:
      return L10N(tables.Aquarium->Item(target.refID))->ExtName();
    case IdentifierType::BeautyShop:
      return L10N(tables.BeautyShop->Item(target.refID))->ExtName();
    case IdentifierType::House:
      return data.IsInMyTown() ? StringUtil::GetUIString("FieldProp_MyHouse")
                               : StringUtil::GetUIString("FieldProp_ResidentHouse", data.Resident->Nickname);
    case IdentifierType::Shellfish: {
      auto shellfish = GetOrNull(data.Shellfishes, target.ID().id);
      return shellfish ? L10N(shellfish->ShellfishRef)->ExtName() : "";
    }
    case IdentifierType::Farm: {
      auto farm = GetOrNull(data.Farms, target.ID().id);
      if (!farm) return {};
      // A sown field is named after its crop, an empty one after the field itself.
      return farm->HasCrop() ? L10N(farm->CropRef)->ExtName() : L10N(farm->FarmRef)->ExtName();
    }
    default:
      return {};
  }
}

// Returns the animal whose product is ready next, or nullptr if no animal is producing.
std::shared_ptr<LivestockController> FindNextProducer(const RanchData& ranch) {
  // Animals that are missing, locked, hungry or already have a product are passed over, as there
  // is no wait to shorten. With products due at 10:05, 10:02 and 10:02, the first of the two at
  // 10:02 wins, because only an earlier time replaces the choice.
  std::shared_ptr<LivestockController> next;
  for (std::int16_t animalNo : ranch.Livestocks) {
    auto animal = LivestockManager::Instance().Find(ranch.RanchID, animalNo);
    if (!animal || animal->IsLocked() || animal->Data->IsHungry() || animal->Data->HasProduct()) continue;
    if (!next || animal->Data->ProduceAt < next->Data->ProduceAt) next = animal;
  }
  return next;
}

}  // namespace

void TargetActionInfoView::UpdateView(const Identity* target) {
  // Both controllers are cleared before anything else. Otherwise a tap on the crystals could still
  // pay for the thing that was selected before.
  treeCtrl = nullptr;
  livestockCtrl = nullptr;
  currentInfoType = TargetInfoType::None;
  ShowTime({});
  crystalView->SetActive(false);
  title->text = target ? TitleOf(*target) : "";
  // This hides the sign for a ranch as well, since its title is still empty.
  // UpdateLivestockInfoView shows it again.
  object->SetActive(!title->text->empty());
  if (!target) return;

  if (target->ID().idType == IdentifierType::Tree) {
    currentInfoType = TargetInfoType::Tree;
    treeCtrl = TreeManager::Instance().Ctrls.Find(target->ID().id);
  } else if (target->ID().idType == IdentifierType::Ranch) {
    UpdateLivestockInfoView(target->ID());
  }
  // Fills in time and price right away, so that the sign doesn't appear with the empty values set
  // above.
  Update();
  Arrange();
}

void TargetActionInfoView::UpdateLivestockInfoView(const InstanceID& ranchID) {
  currentInfoType = TargetInfoType::Livestock;
  auto ranch = GetOrNull(DataManager::Instance().Ranches, ranchID.id);
  // A ranch without data or design keeps the sign hidden, and the check below returns before
  // `ranch` is used.
  object->SetActive(ranch && ranch->RanchRef);
  if (!object->IsActiveSelf()) return;
  livestockCtrl = FindNextProducer(*ranch);
  crystalView->SetActive(livestockCtrl != nullptr);
  // With an animal found, the Update that follows writes its name, time and price. Without one,
  // the ranch's name and the number of animals stay, for example "3 / 5" for three animals where
  // five fit, because the later updates return at once.
  if (livestockCtrl) return;
  title->text = L10N(ranch->RanchRef)->ExtName();
  ShowTime(fmt::format("{} / {}", ranch->Livestocks.size(), ranch->RanchRef->MaxLivestockQty()));
}

void TargetActionInfoView::Update() {
  if (currentInfoType == TargetInfoType::Tree) UpdateTreeInfoViewForEverySec();
  if (currentInfoType == TargetInfoType::Livestock) UpdateLivestockInfoViewForEverySec();
}

void TargetActionInfoView::UpdateTreeInfoViewForEverySec() {
  // A tree that wasn't found or is locked offers no crystals. The time label keeps its last text
  // meanwhile.
  if (!treeCtrl || treeCtrl->IsLocked()) return crystalView->SetActive(false);
  const TreeData& tree = *treeCtrl->Data;
  TreeData::TreeState state = tree.State();
  crystalView->SetActive(state == TreeData::TreeState::Growing);
  if (state == TreeData::TreeState::Growing) {
    ShowTime(StringUtil::GetFullTimeSpanString(tree.FruitAt - ServerNow()));
    ShowPrice(DataHelper::CalcCrystalOnSkipTreeProduct(tree.FruitAt));
  } else {
    // A tree with fruit shows its remaining count against its life: 2 left of 4 gives "2/4". In
    // the other states the empty text hides the label.
    ShowTime(state == TreeData::TreeState::HasFruit ? fmt::format("{}/{}", tree.RemainCount, tree.TreeRef->Life())
                                                    : "");
  }
  Arrange();
}

void TargetActionInfoView::UpdateLivestockInfoViewForEverySec() {
  if (!livestockCtrl) return;
  auto animal = livestockCtrl->Data;
  engine::DateTime now = ServerNow();
  if (livestockCtrl->IsLocked() || animal->ProduceAt <= now) {
    // Letting go of the controller makes the later updates stop at the check above. The sign stays
    // hidden and doesn't move on to the next animal until UpdateView is called again.
    livestockCtrl = nullptr;
    object->SetActive(false);
    // The popup for lucky points may show the animal that was just dropped, so it closes together
    // with the sign.
    if (WidgetManager::Instance().IsActive(LuckyPointWidget::kID))
      WidgetManager::Instance().Hide(LuckyPointWidget::kID);
    return;
  }
  crystalView->SetActive(true);
  title->text = L10N(animal->LivestockRef)->ExtName();
  ShowTime(StringUtil::GetFullTimeSpanString(animal->ProduceAt - now));
  int freeUpTo = ConstantOf(Kivra::Blueprint::ConstantType::FreePlayLivestockProductFinishNowLevel);
  // The limit itself is still free: if the constant is 5, a player of level 5 sees the free label
  // and one of level 6 sees a price.
  if (Me().Level > freeUpTo) {
    ShowPrice(DataHelper::CalcCrystalOnSkipLivestockProduct(animal->ProduceAt));
  } else {
    ShowPrice({});
  }
  Arrange();
}

void TargetActionInfoView::ShowTime(std::string text) {
  // Has to come before the move, after which the content of `text` is no longer reliable.
  remainedTime->object->SetActive(!text.empty());
  remainedTime->text = std::move(text);
}

// An empty optional means free and swaps the number for the "Free" part. A price of 0 is not the
// same: it is shown as the number 0.
void TargetActionInfoView::ShowPrice(std::optional<std::int32_t> crystals) {
  crystalCount->object->SetActive(crystals.has_value());
  crystalCount->object->Parent()->At("Free")->SetActive(!crystals);
  TDoubleClickButton::SetPrice(crystalCount->object->Parent(), crystals.value_or(0));
  if (crystals) crystalCount->text = std::to_string(*crystals);
}

// Parts of the sign are shown and hidden as the state changes, so the grid has to be laid out
// again after each change.
void TargetActionInfoView::Arrange() { object->At<engine::Grid>("BG")->Reposition(); }

void TargetActionInfoView::OnClickCrystal() {
  auto onShortage = GOAction<>::New(object)->OnLive([this] { ShowDiamondShop(); });
  // The state is checked again at the tap, because the fruit may have ripened since the last
  // update. A tree with fruit fails this test and also the next one, as no animal is set for a
  // tree, so nothing is sent.
  if (treeCtrl && !treeCtrl->IsLocked() && treeCtrl->Data->State() != TreeData::TreeState::HasFruit) {
    const TreeData& tree = *treeCtrl->Data;
    // The price is calculated at the tap and not read from the label, which may be older.
    NetworkHelper::SendTreeFruitBearNow(tree.ID, DataHelper::CalcCrystalOnSkipTreeProduct(tree.FruitAt), treeCtrl,
                                        onShortage);
  } else if (livestockCtrl && !livestockCtrl->IsLocked() && !livestockCtrl->Data->HasProduct()) {
    const LivestockData& animal = *livestockCtrl->Data;
    NetworkHelper::SendLivestockProductFinishNow(animal.AnimalNo, animal.RanchNo,
                                                 DataHelper::CalcCrystalOnSkipLivestockProduct(animal.ProduceAt),
                                                 livestockCtrl, onShortage);
  } else {
    return;
  }
  // Reached only if a request was sent; otherwise the selection stays. It comes last because
  // deselecting may reset this view, while the requests above still need the controllers.
  UIManager::Instance().DeselectObject();
}

void TargetActionInfoView::OnClickLuckyPowderUse() {
  auto& tickets = Me().Ticket;
  if (tickets->FindItemByRefType(Kivra::Blueprint::TicketType::LuckyPowder) == 0) OnClickLuckyPowderInfo();
}

void TargetActionInfoView::OnClickLuckyPowderInfo() {
  if (!treeCtrl && !livestockCtrl) return;
  // UpdateView sets at most one controller, so testing the tree is enough to know whose data the
  // popup gets.
  WidgetManager::Instance().Show<LuckyPointWidget>(
      [this](auto* points) { treeCtrl ? points->SetInfo(treeCtrl->Data) : points->SetInfo(livestockCtrl->Data); });
}
