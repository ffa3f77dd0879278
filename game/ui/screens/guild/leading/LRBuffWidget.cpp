/*
 * Shows two percentages of the guild and a list of lands that grows page by page. Open() asks for
 * the first page, and the subscription made in Awake() hands each page to TakePage(), which
 * collects the lands in lrData. SetList() turns lands without a row into rows and marks the last
 * one. When an LRSlot draws the marked row, it calls UpdateDate(), which asks for the next page.
 */
#include "game/ui/screens/guild/leading/LRBuffWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/content/URLTexture.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationLand.h"

#include <fmt/format.h>

#include <utility>

static const engine::Declares<LRBuffWidget, PopupBaseType1> declaredLRBuffWidget("LRBuffWidget", [](auto& type) {
  type.Field("AdditionLabel", &LRBuffWidget::AdditionLabel);
  type.Field("AdditionLabel2", &LRBuffWidget::AdditionLabel2);
  type.Field("Empty", &LRBuffWidget::Empty);
  type.Field("Slots", &LRBuffWidget::Slots);
  type.Field("pages", &LRBuffWidget::pages);
  type.Operation("OnClickClose", &LRBuffWidget::OnClickClose);
  type.Operation("OnNavigateBack", &LRBuffWidget::OnClickClose);
});
static const engine::Declares<LRSlot> declaredLRSlot("LRSlot",
                                                     [](auto& type) { type.Field("texture", &LRSlot::texture); });

static void ShowPercent(engine::Label& label, double percent) {
  constexpr engine::Color kNone{121 / 255.0f, 109 / 255.0f, 110 / 255.0f, 1},
      kSome{178 / 255.0f, 236 / 255.0f, 43 / 255.0f, 1};
  // Zero becomes a word in the muted colour, while 12.5 becomes "12.5%" in the bright one.
  label.text = percent == 0 ? StringUtil::GetUIString("Factory_Dweller_None") : fmt::format("{}%", percent);
  label.color = percent == 0 ? kNone : kSome;
}

void LRBuffWidget::Open() {
  UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default);
  // The page size has to agree with `pages`, which UpdateDate() uses for later requests; with
  // different sizes, page 2 would repeat or leave out lands.
  constexpr int kFirstPage = 1, kPageSize = 12;
  NetworkHelper::AssociationLrLandQuery(Guild().AssociationId(), kFirstPage, kPageSize);
}

// Subscribes in Awake(), because the first page may come before the view is set up.
void LRBuffWidget::Awake() {
  Guild().LrLandsTold.Subscribe([this](const auto& page) { TakePage(*page); }).EndWith(this);
}

void LRBuffWidget::Start() { SetupViewTransform(object->At("Child")); }

void LRBuffWidget::OnUpdateView() {
  const Kivra::AssociationBag& guild = *Guild().AssociationBag;
  ShowPercent(*AdditionLabel, guild.AdditionPercent());
  ShowPercent(*AdditionLabel2, guild.ShortenTimePercent());
  // Only the first percentage decides whether the list or the Empty node is shown, even if the
  // second one is not zero.
  bool isAddition = guild.AdditionPercent() != 0;
  Empty->SetActive(!isAddition);
  Slots->SetActive(isAddition);
  // Also draws lands whose page came before the view was ready, which SetList() had left in
  // lrData.
  SetList(isAddition);
}

void LRBuffWidget::TakePage(const Kivra::AssociationLrLandQueryNoti& page) {
  // Skips a page that an earlier instance of this screen has asked for.
  if (const auto& info = page.AssociationLrLandQueryInfo(); info && info->Page() == lrData.currPage + 1) {
    // With currPage at 2 only page 3 gets here, so pages join in order and none is added twice.
    lrData.lrLandInfos.insert(lrData.lrLandInfos.end(), info->LrLandInfos().begin(), info->LrLandInfos().end());
    lrData.currPage = info->Page();
    lrData.maxPage = info->Pages();
  }
  SetList(page.AdditionPercent() > 0);
}

void LRBuffWidget::SetList(bool isAddition) {
  // Lands stay in lrData when this returns early, and a later call makes their rows.
  if (!isAddition || !viewInitialized) return;
  // Chosen before rows are added: the first fill starts at the top, later ones keep the player's
  // place.
  auto place = rows_.empty() ? UIReuseGrid::Place::Start : UIReuseGrid::Place::Kept;
  // Moves the end mark along. With 12 rows and 24 lands, row 11 loses the mark, rows 12 to 23 are
  // made, and row 23 gets it.
  if (!rows_.empty()) rows_.back()->IsEnd = false;
  // Row and land share the same index, so the number of rows tells where the new lands begin.
  for (std::size_t next = rows_.size(); next < lrData.lrLandInfos.size(); next++) {
    const Kivra::LrLandInfo& land = *lrData.lrLandInfos[next];
    auto& row = *rows_.emplace_back(std::make_shared<LRItemData>());
    row.Image = land.LrLandImage();
    row.Name = land.AvatarName();
    row.LRName = land.LrLandName();
  }
  if (!rows_.empty()) rows_.back()->IsEnd = true;
  Slots->GetComponent<UIReuseGrid>()->Fill(rows_, place);
}

void LRBuffWidget::UpdateDate() {
  // On page 1 of 3 this asks for page 2; on page 3 of 3 it does nothing. currPage moves on only in
  // TakePage(), when the answer arrives.
  if (lrData.currPage < lrData.maxPage) {
    NetworkHelper::AssociationLrLandQuery(Guild().AssociationId(), lrData.currPage + 1, pages);
  }
}

void LRBuffWidget::OnClickClose() {
  if (IsExpanded()) GuildInfoWidget::Open();
}

void LRSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another type gives null, and UpdateView() then leaves the cell as it was.
  data = std::dynamic_pointer_cast<LRItemData>(cellData);
  UpdateView();
}

void LRSlot::UpdateView() {
  if (!data) return;
  GuildScreens::Write(object, "Child/NameInfo/Label", data->LRName);
  GuildScreens::Write(object, "Child/Name", data->Name);
  if (texture) texture->Load(data->Image, data->Image, true, false);
  // Takes the mark off while reading it, so that drawing the same row again does not repeat the
  // request.
  if (!std::exchange(data->IsEnd, false)) return;
  if (auto* screen = WidgetManager::Instance().Get<LRBuffWidget>()) screen->UpdateDate();
}
