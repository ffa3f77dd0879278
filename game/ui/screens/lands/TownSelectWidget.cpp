/*
 * Offers the town's lands in a grid, lets the owner mark them up to a limit, and sends the marked
 * ones to the servers. InitData builds the cells once and sorts them; the filter then merely
 * decides which of them OnSetupView hands to the grid. Widget and cards share the cells, so a tap
 * on a card changes the same Selected flag that the widget counts and saves. The lands themselves
 * stay untouched until OnClickSave, which compares their locks with the cells. Once the request
 * succeeds, OnLandsSaved passes the new lands on to online friends.
 */
#include "game/ui/screens/lands/TownSelectWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/LandMetaData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/PeerRequests.h"
#include "game/net/requests/SessionRequests.h"
#include "game/services/PackingManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/content/URLTexture.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "schema/design/Constant.h"
#include "schema/wire/Town.h"

#include <fmt/format.h>

#include <algorithm>
#include <tuple>

static const engine::Declares<TownSelectWidget, PopupBaseType1> declaredTownSelectWidget(
    "TownSelectWidget", [](auto& type) {
      type.Field("ElementFilter", &TownSelectWidget::ElementFilter);
      type.Field("SelectedCount", &TownSelectWidget::SelectedCount);
      type.Field("CurrentFilter", &TownSelectWidget::CurrentFilter);
      type.Field("Grid", &TownSelectWidget::Grid);
      type.Operation("OnClickFilter", &TownSelectWidget::OnClickFilter);
      type.Operation("OnToggleFilter", &TownSelectWidget::OnToggleFilter);
      type.Operation("OnClickFilterClose", &TownSelectWidget::OnClickFilterClose);
      type.Operation("OnClickSave", &TownSelectWidget::OnClickSave);
      type.Operation("OnClickClose", &TownSelectWidget::OnClickClose);
    });

static const engine::Declares<TownSelectSlot, LandSlot> declaredTownSelectSlot("TownSelectSlot", [](auto& type) {
  type.Field("LoadingTexture", &TownSelectSlot::LoadingTexture);
  type.Field("Selected", &TownSelectSlot::Selected);
  type.Field("NameLabel", &TownSelectSlot::NameLabel);
  type.Operation("OnClickSelect", &TownSelectSlot::OnClickSelect);
});

namespace {

// The name of each filter's toggle, and the name of its element in the lands' details. The index is the
// TownSelectFilter.
struct LandFilter {
  std::string_view toggle, element;
};
// The rows must stay in the order of TownSelectFilter: FilterBy turns a row's index into the
// filter, and other methods use the filter as an index into this table.
constexpr LandFilter kLandFilters[] = {{"All", ""},
                                       {"Inferno", "Inferno"},
                                       {"Aquarium", "Aquarium"},
                                       {"Green_Queen", "Green Queen"},
                                       {"Plasma", "Plasma"},
                                       {"Gaia", "Gaia"},
                                       {"Black_Stardust", "Black Stardust"},
                                       {"Saint_Flare", "Saint Flare"}};

// Searches one column of the table and casts the row's index to the filter. For example, "Green
// Queen" in the element column is in row 3, which is Green_Queen. A name that is not found gives
// 0, which is All.
TownSelectFilter FilterBy(std::string_view LandFilter::* column, std::string_view name) {
  auto found = std::ranges::find(kLandFilters, name, column);
  return static_cast<TownSelectFilter>(found == std::end(kLandFilters) ? 0 : found - kLandFilters);
}

// Sort key of a land: worked lands come first, then the rarest, then by element. Unknown rarities and elements come
// last.
auto PlaceInList(const std::shared_ptr<TownSelectCellData>& cell) {
  static constexpr std::string_view kRarestFirst[] = {"LR", "MR", "UR", "SR", "R"};
  // A rarity that is not in the array gives the index 5, one past the 4 of "R", and so sorts last.
  auto rarity = std::ranges::find(kRarestFirst, LandMetaData::Get(cell->Land, "Rarity")) - kRarestFirst;
  // False sorts before true, hence the negated Selected. A worked SR land gives (false, 3, ...)
  // and comes before an unworked LR land with (true, 0, ...). The third part moves unknown
  // elements to the end, because All has the lowest value and would otherwise come first.
  return std::tuple(!cell->Selected, rarity, cell->Element == TownSelectFilter::All, cell->Element);
}

void OnLandsSaved(std::int64_t townID) {
  auto town = DataManager::Instance().Town;
  // The player may have gone to another town while the request was under way. Its lands must not
  // be sent as the result of this change.
  if (!town || town->ID != townID) return;
  AvatarManager& avatars = AvatarManager::Instance();
  PlayerCharacter* player = avatars.GetPlayerCharacter();
  auto* sync = player ? player->GetComponent<CharacterNetSync>() : nullptr;
  if (sync && avatars.HasOnlineFriends()) NetworkHelper::P2P::SendTownLandChange(sync->NextSyncID(), town->TownLands);
  SceneHelper::LeaveLockedLand();
}

}  // namespace

void TownSelectWidget::Start() {
  SetupViewTransform(object->At("Child"));
  InitData();
  // OnClickSelect and the counter compare against this limit, which comes from the design data.
  Limit = ConstantOf(Kivra::Blueprint::ConstantType::LandWorkMaxLimit);
  // This screen takes the place of the list of towns, which closes when the interface's state changes. So this screen
  // closes then, too.
  UIManager::Instance().State.Skip(1).Subscribe([this](UIState) { Hide(); }).EndWith(this);
}

// Appends to `slots` without clearing it, so it must run once per widget. Lands without details
// get no cell and are not counted. The sort is stable, so lands with equal keys keep the order of
// the town's data.
void TownSelectWidget::InitData() {
  for (const auto& land : DataManager::Instance().Town->TownLands) {
    if (land->MetaData().empty()) continue;
    auto& cell = *slots.emplace_back(std::make_shared<TownSelectCellData>());
    // A land is worked when it is not locked, so the marks start out as the current state.
    cell.Selected = !land->Lock();
    cell.TownID = land->TownRef();
    cell.Land = land;
    cell.Element = FilterBy(&LandFilter::element, LandMetaData::Get(land, "Environment-Main"));
    cell.widget = this;
  }
  std::ranges::stable_sort(slots, {}, PlaceInList);
}

void TownSelectWidget::OnSetupView() {
  SetCurrentFilterName();
  ElementFilter->SetActive(filterOpen);
  // Filters a copy. It holds the same cells, so marks on hidden lands are kept, and `slots` stays
  // complete for counting and saving. Lands with an unknown element appear under All alone.
  auto shown = slots;
  std::erase_if(shown, [this](const auto& cell) { return filter != TownSelectFilter::All && cell->Element != filter; });
  Grid->Fill(shown);
  UpdateSelectedInfo();
}

void TownSelectWidget::SetCurrentFilterName() {
  CurrentFilter->text = filter == TownSelectFilter::All
                            ? StringUtil::GetUIString("Master_Filter_All")
                            : StringUtil::GetElementName(kLandFilters[static_cast<int>(filter)].element);
}

void TownSelectWidget::OnClickFilter() {
  // Changes before the toggles do, because OnToggleFilter ignores toggles while the panel is
  // closed. Clearing them below therefore cannot change the filter.
  filterOpen = !filterOpen;
  ElementFilter->SetActive(filterOpen);
  if (filterOpen) {
    std::string path = fmt::format("ElementPanel/{}", kLandFilters[static_cast<int>(filter)].toggle);
    ElementFilter->At<engine::Toggle>(path)->Set(true);
  } else {
    for (auto* toggle : ElementFilter->GetComponentsInChildren<engine::Toggle>(true)) toggle->Set(false);
  }
}

void TownSelectWidget::OnToggleFilter(engine::SceneObject* toggle) {
  TownSelectFilter chosen = FilterBy(&LandFilter::toggle, toggle->Name());
  // Ignores the toggle of the current filter, which OnClickFilter sets when the panel opens, and
  // toggles that have just been switched off.
  if (chosen == filter || !filterOpen || !toggle->GetComponent<engine::Toggle>()->Value()) return;
  filter = chosen;
  OnSetupView();
}

void TownSelectWidget::OnClickFilterClose() {
  filterOpen = false;
  ElementFilter->SetActive(false);
}

int TownSelectWidget::GetSelectCount() const {
  return static_cast<int>(std::ranges::count(slots, true, &TownSelectCellData::Selected));
}

void TownSelectWidget::UpdateSelectedInfo() { SelectedCount->text = fmt::format("{}/{}", GetSelectCount(), Limit); }

void TownSelectWidget::OnClickSave() {
  if (!IsExpanded()) return;
  // Lock and Selected are opposites while nothing has changed, so equal values mean a change. A
  // worked land that was unmarked has Lock false and Selected false.
  auto isChanged = [](auto& cell) { return cell->Land->Lock() == cell->Selected; };
  auto isGivenUp = [](auto& cell) { return !cell->Land->Lock() && !cell->Selected; };
  if (std::ranges::none_of(slots, isChanged)) return OnClickClose();
  // Giving up a land that is worked now needs the owner's consent. Merely adding lands is saved at
  // once, and without changes the screen closes with no request.
  if (std::ranges::none_of(slots, isGivenUp)) return SaveLandInfo();
  AskPlayer::YesOrNo(StringUtil::GetUIString("Land_Limit_confirm"), engine::Guarded(this, [this] { SaveLandInfo(); }));
}

// Sends the full list of marked lands, not the differences. The town's ID is taken now, so that
// OnLandsSaved can tell whether the player is still there; the callback does not use the widget,
// which is closed by then.
void TownSelectWidget::SaveLandInfo() {
  std::vector<std::int32_t> worked;
  for (const auto& cell : slots) {
    if (cell->Selected) worked.push_back(cell->TownID);
  }
  OnClickClose();
  NetworkHelper::SendTownSelectReq(worked)->OnSuccess([townID = DataManager::Instance().Town->ID] {
    // Pushed as a job, so that it runs after the answer's own jobs. Otherwise the visitors would be sent the old list
    // of lands.
    JobHelper::Push([=] { OnLandsSaved(townID); });
  });
}

void TownSelectWidget::OnClickClose() {
  Hide();
  UIManager::Instance().ChangeToBasicState();
}

std::string TownSelectSlot::PictureUrl() const { return data ? LandMetaData::Get(data->Land, "Image") : ""; }

void TownSelectSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<TownSelectCellData>(cellData);
  UpdateView();
}

void TownSelectSlot::UpdateView() {
  if (!data) return;
  Selected->SetActive(data->Selected);
  std::string url = PictureUrl();
  if (LoadingTexture) LoadingTexture->Load(url, url, true, false);
  NameLabel->text = LandMetaData::Name(data->Land);
  // This lock tells that the land's token is past due. It is unrelated to the land's own Lock,
  // which tells whether the land is worked.
  object->At("Child/lock")->SetActive(PackingManager::Instance().CheckNFTPastDue(PackType::Land, data->TownID));
}

void TownSelectSlot::OnClickSelect() {
  if (!data || !data->widget || WasHeld()) return;
  // The limit stops new marks but not their removal. With a limit of 5 and 5 lands marked, a sixth
  // is refused until one is unmarked.
  if (!data->Selected && data->widget->GetSelectCount() >= data->widget->Limit) {
    return WidgetManager::Instance().Alert(AlertMessageType::Info, "Land_Selected_Max");
  }
  // Updates this card and the counter without sorting the list again, so the card keeps its place
  // under the player's finger.
  data->Selected = !data->Selected;
  Selected->SetActive(data->Selected);
  data->widget->UpdateSelectedInfo();
}
