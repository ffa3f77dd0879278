/*
 * Lists the masters whose bags contain goods and collects these goods into the player's stores.
 * UpdateView() makes one cell for each such master, and a row draws the supply, the picture, the
 * bag and the time, which it renews about once a second. A tap on a row opens
 * MasterWorkBagContentWidget for its master. Both popups collect through the static Collect(),
 * which checks the space in the stores before it sends anything. After a success the list of
 * masters is expected to change, which refills the rows through the subscription.
 */
#include "game/ui/screens/masters/MasterWorkBagWidget.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/MasterRequests.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/masters/MasterSlotBase.h"
#include "game/ui/screens/masters/MasterWorkBagContentWidget.h"
#include "schema/design/Master.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<MasterWorkBagWidget, PopupBaseType1> declaredMasterWorkBagWidget(
    "MasterWorkBagWidget", [](auto& type) {
      type.Field("masterGrid", &MasterWorkBagWidget::masterGrid);
      type.Operation("OnClickGetAll", &MasterWorkBagWidget::OnClickGetAll);
      type.Operation("OnClickClose", &MasterWorkBagWidget::OnClickClose);
      type.Operation("OnClickCancel", &MasterWorkBagWidget::OnClickCancel);
      type.Operation("OnNavigateBack", &MasterWorkBagWidget::OnClickClose);
    });
static const engine::Declares<MasterWorkBagSlot> declaredMasterWorkBagSlot("MasterWorkBagSlot", [](auto& type) {
  type.Field("Level", &MasterWorkBagSlot::Level);
  type.Field("Name", &MasterWorkBagSlot::Name);
  type.Field("SupplyCount", &MasterWorkBagSlot::SupplyCount);
  type.Field("Time", &MasterWorkBagSlot::Time);
  type.Field("ItemCount", &MasterWorkBagSlot::ItemCount);
  type.Field("Attr", &MasterWorkBagSlot::Attr);
  type.Field("Frame", &MasterWorkBagSlot::Frame);
  type.Field("Icon", &MasterWorkBagSlot::Icon);
  type.Field("SupplyBar", &MasterWorkBagSlot::SupplyBar);
  type.Field("ItemRoot", &MasterWorkBagSlot::ItemRoot);
  type.Operation("OnClickBagContent", &MasterWorkBagSlot::OnClickBagContent);
});
static const engine::Declares<MasterWaitCollectWidget, WorldMarker> declaredMasterWaitCollectWidget(
    "MasterWaitCollectWidget");

void MasterWorkBagWidget::Collect(const std::vector<std::shared_ptr<MasterInfo>>& masters,
                                  const std::vector<std::int32_t>& items, engine::Ref<engine::SceneObject> screen,
                                  Core::Action<> onSuccess) {
  using Kivra::Blueprint::StuffType;
  std::vector<std::shared_ptr<Kivra::MasterCollectData>> wishes;
  // Sums over all masters, because their goods go into the same two stores; a check for each
  // master alone would count the free space several times.
  std::int64_t forSilo = 0, forBarn = 0;
  for (const auto& master : masters) {
    const auto& wish = wishes.emplace_back(std::make_shared<Kivra::MasterCollectData>());
    wish->SetMasterId(master->MasterID());
    // The item list stays unset if everything is wanted.
    if (!items.empty()) wish->SetItemList(items);
    for (auto [item, count] : master->WorkBag()) {
      auto stuff = Designs().Stuff->Item(item);
      // Skips items without a design record and items that the player did not choose, so they do
      // not count towards the space needed.
      if (!stuff || (!items.empty() && std::ranges::count(items, item) == 0)) continue;
      // Goods of any other type need no space in these two stores and are not counted.
      if (stuff->Type() == StuffType::Silo) forSilo += count;
      if (stuff->Type() == StuffType::Barn) forBarn += count;
    }
  }

  const MyAvatarData& player = Me();
  auto silo = MasterData::CanInsertToStorage(forSilo, *player.Seed),
       barn = MasterData::CanInsertToStorage(forBarn, *player.Stuff);
  // Captures copies, because the player may answer the question long after this function has
  // returned.
  auto send = [=] { NetworkHelper::SendMasterCollectReq(wishes)->OnSuccess(screen, onSuccess); };
  // If the silo reports 20 insertable and 10 remaining, and the barn 10 and 0, then `fits` is 30
  // and `rest` is 10, and the player is asked with these two numbers. With a `rest` of 0 the
  // request goes out without a question.
  std::int64_t fits = silo.insertable + barn.insertable, rest = silo.remaining + barn.remaining;
  if (rest < 1) return send();
  // Nothing fits at all. The message names the barn only if no goods for the silo are wanted; if
  // both kinds are wanted, it names the silo.
  if (fits < 1) return UIManager::Instance().StorageFullOnGUI(forSilo < 1 ? StuffType::Barn : StuffType::Silo);
  std::string question = StringUtil::GetUIString("Master_GetWorkBagButStorageFullTips");
  AskPlayer::YesOrNo(FillIn(question, {std::to_string(fits), std::to_string(rest)}), send);
}

void MasterWorkBagWidget::Start() { SetupViewTransform(object->At("Child")); }

void MasterWorkBagWidget::OnSetupView() {
  // Ends when the screen is disabled, so a hidden list is not refilled.
  MasterScreens::Masters().ListChangedAt.Skip(1).Subscribe([this] { UpdateView(); }).EndWhenDisabled(this);
}

void MasterWorkBagWidget::UpdateView() {
  std::vector<std::shared_ptr<MasterCellDataBase>> cells;
  for (const auto& master : MasterScreens::Masters().List) {
    if (!master->WorkBag().empty()) cells.push_back(std::make_shared<MasterCellDataBase>(master));
  }
  masterGrid->Fill(cells);
  // Shows the note about empty bags in place of rows.
  viewTransform->At("NoneTips")->SetActive(cells.empty());
}

void MasterWorkBagWidget::OnClickGetAll() {
  // Passes masters with empty bags too; they add nothing to the sums.
  Collect(MasterScreens::Masters().List, {}, object, [this] { OnClickClose(); });
}

// Hides this screen explicitly: if it lies over another view, ChangeToBasicState() only closes that view.
void MasterWorkBagWidget::OnClickClose() {
  // The player may have closed the screen before a collection succeeds and calls this. Without the
  // check, the late call would change the state of the UI again.
  if (!IsExpanded()) return;
  Hide();
  UIManager::Instance().ChangeToBasicState();
}

// The popup with a single bag was opened from a row here, so it must not outlive the list.
void MasterWorkBagWidget::OnBeginShrink() { WidgetManager::Instance().Hide(MasterWorkBagContentWidget::kID); }

void MasterWorkBagSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto cell = std::dynamic_pointer_cast<MasterCellDataBase>(cellData);
  master_ = cell ? cell->info : nullptr;
  if (!master_) return;
  int rarity = master_->Data->Rarity();
  MasterScreens::ShowSupply(*master_, *SupplyBar, *SupplyCount);
  Level->text = std::to_string(master_->Level());
  Name->text = GUIUtil::ConvertQualityColorName(master_->Name(), rarity);
  Attr->spriteName = GUIUtil::GetElementSpriteName(static_cast<int>(master_->Data->Element()));
  Frame->spriteName = GUIUtil::GetMasterQualityFrame(rarity);
  SetIcon();
  ShowBag();
  // ShowTime() leaves the label alone if the end time has passed while the master still counts as
  // working. Without this line a reused row would then keep the time of its former master.
  Time->text = "";
  ShowTime();
}

void MasterWorkBagSlot::SetIcon() {
  UIManager::Instance().StopMasterLookView(Icon.Get());
  // An inactive row starts no picture; OnEnable() calls this again when the row appears. Stopping
  // first also covers a row that now shows another master.
  if (master_ && object->IsActive()) UIManager::Instance().StartMasterLookView(Icon.Get(), *master_->Appearence, false);
}

void MasterWorkBagSlot::OnEnable() {
  GetComponent<engine::BoxCollider2D>()->SetEnabled(true);  // still off if the row was hidden before OpenBtn() ended
  SetIcon();
}

void MasterWorkBagSlot::OnDisable() { UIManager::Instance().StopMasterLookView(Icon.Get()); }

void MasterWorkBagSlot::ShowBag() {
  auto bag = master_->WorkBag();
  hasGoods_ = !bag.empty();
  auto cells = GUIUtil::CreateItem(ItemRoot.Get(), static_cast<int>(bag.size()), true);
  std::int64_t total = 0;
  // Walks through the cells in step with the bag, one cell for each kind of item. The second
  // statement moves the iterator on, so it must stay the last use of the cell.
  for (auto cell = cells.begin(); auto [item, count] : bag) {
    (*cell)->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetStuffIconTextureById(item);
    (*cell++)->At<engine::Label>("Count")->text = std::to_string(count);
    total += count;
  }
  ItemRoot->GetComponent<engine::Grid>()->Reposition();
  std::int32_t limit = master_->MasterRarityRef ? master_->MasterRarityRef->BagLimit() : 0;
  ItemCount->text = fmt::format("{}/{}", total, limit);
  // Turns red as soon as the limit is reached, so 50/50 is already red. Without a rarity record
  // the limit is 0 and the count is red as well.
  ItemCount->color = total >= limit ? engine::Color{1, 0, 0, 1} : engine::Color{0, 0, 0, 1};
}

void MasterWorkBagSlot::Update() {
  // Tests the master first, so an empty row does not use up the second in `lastTime`.
  if (master_ && MasterScreens::IsSecondOver(lastTime)) ShowTime();
}

// Between the end of the work and the update of the record neither branch applies, and the last
// text stays instead of a negative time.
void MasterWorkBagSlot::ShowTime() {
  if (!master_->IsWorking()) {
    Time->text = "[11961A]" + StringUtil::GetUIString("Master_WorkBagGetTips");
  } else if (engine::TimeSpan left = master_->WorkInfo()->EndTime() - ServerNow(); left.TotalSeconds() >= 0) {
    Time->text = "[8A7C7E]" + StringUtil::GetUIString("Master_WorkTime") + MasterScreens::ClockText(left);
  }
}

// Accepts touches again after a while, so that a double tap opens the bag only once.
engine::Routine MasterWorkBagSlot::OpenBtn() {
  co_yield engine::WaitForSeconds(0.8);
  GetComponent<engine::BoxCollider2D>()->SetEnabled(true);
}

void MasterWorkBagSlot::OnClickBagContent() {
  if (!master_ || !hasGoods_) return;
  // Switches the touch area off before the popup opens; OpenBtn() switches it on again after 0.8
  // seconds.
  GetComponent<engine::BoxCollider2D>()->SetEnabled(false);
  StartRoutine(OpenBtn());
  WidgetManager::Instance().Show<MasterWorkBagContentWidget>(
      [this](MasterWorkBagContentWidget* bag) { bag->master = master_; });
}

// Hides the mark while the UI is in the GUIView state, whatever the base class says.
bool MasterWaitCollectWidget::IsSeen() const {
  return WorldMarker::IsSeen() && UIManager::Instance().GetCurrentState() != UIState::GUIView;
}
