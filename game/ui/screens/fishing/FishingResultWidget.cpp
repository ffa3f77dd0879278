/*
 * Fills a popup with one caught fish and turns the player's choice into a request to the server.
 * The fish fields and pondMode have to be set before OnUpdateView, which reads them to decide
 * which parts to show. A pond fish takes a short path without buttons, while another fish also
 * gets its record, its fee and the fillet and aquarium buttons. Both paths end with the progress
 * towards the next angler's grade. The click handlers send the same fields and then return the UI
 * to its basic state.
 */
#include "game/ui/screens/fishing/FishingResultWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/net/requests/GatheringRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/screens/fishing/FishingMessageWidget.h"
#include "game/world/buildings/AquariumController.h"
#include "game/world/buildings/BuildingManager.h"
#include "schema/design/Fish.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Common.h"
#include "schema/wire/Fish.h"

#include <fmt/format.h>

static const engine::Declares<FishingResultWidget, PopupBaseType1> declaredFishingResultWidget(
    "FishingResultWidget", [](auto& type) {
      type.Field("pondMode", &FishingResultWidget::pondMode);
      type.Operation("OnClickFillet", &FishingResultWidget::OnClickFillet);
      type.Operation("OnClickAquarium", &FishingResultWidget::OnClickAquarium);
      type.Operation("OnClickClose", &FishingResultWidget::OnClickClose);
      type.Operation("OnNavigateBack", &FishingResultWidget::OnClickClose);
    });

// GetWeight is given the grams divided by 1000, so 1250 grams go in as 1.25. The cast comes before
// the division to keep the fraction.
static std::string WeightOfGrams(std::int32_t grams) { return StringUtil::GetWeight(static_cast<float>(grams) / 1000); }

// Scans the table row by row, because the rows are matched by fish and grade together and not by
// their own id. Returns null if no row has this pair, so callers must check.
std::shared_ptr<const Kivra::Blueprint::FishGrade> FishingResultWidget::FindFishGrade(std::int32_t fishID,
                                                                                      std::int16_t grade) {
  for (const auto& [id, row] : Designs().FishGrade->Records()) {
    if (row->FishID() == fishID && row->Grade() == grade) return row;
  }
  return nullptr;
}

std::string FishingResultWidget::DescribeFee(std::int32_t fishID, std::int16_t grade) {
  // The rate of the row is multiplied by 60 for the hourly figure, so a rate of 2 reads as 120. A
  // missing row gives 0 and not an error.
  auto row = FindFishGrade(fishID, grade);
  return fmt::format("{} / {}", ToNumberString(row ? row->CoinPerTime() * 60 : 0, "0.#"),
                     StringUtil::GetUIString("Time_Hour"));
}

std::int32_t FishingResultWidget::CountFillets() const {
  auto grade = FindFishGrade(fishRefID, fishGrade);
  // A missing row or a row without a reward counts as no fillets. OnClickFillet uses the same
  // number as the button label, so the room it checks for matches what the player was told.
  return grade && grade->StuffReward() ? grade->StuffReward()->Count() : 0;
}

void FishingResultWidget::ShowPart(std::string_view path, bool shown) { viewTransform->At(path)->SetActive(shown); }

void FishingResultWidget::Write(std::string_view path, std::string text) {
  viewTransform->At<engine::Label>(path)->text = std::move(text);
}

void FishingResultWidget::Start() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, false);
  SetupViewTransform(object->At("Child"));
}

void FishingResultWidget::OnUpdateView() {
  auto fish = Designs().Fish->Item(fishRefID);
  // Both states are written on each update, so a view that showed an empty net before can show a
  // fish now, and the other way round.
  ShowPart("Empty", !fish);
  for (const char* part : {"FishInfo", "Button"}) ShowPart(part, fish != nullptr);
  if (!fish) return;
  Write("FishInfo/Name", BlueprintExtensions::L10N(fish)->ExtName());
  viewTransform->At<engine::TextureWidget>("FishInfo/Fish")->texture = ResourceHelper::GetFishIconTexture(fish->Name());
  Write("FishInfo/Record/Size", WeightOfGrams(fishSize));
  if (pondMode) {
    ShowAsPondFish();
  } else {
    ShowRecord(*fish);
    ShowButtons(*fish);
  }
  ShowAnglersGrade();
}

void FishingResultWidget::ShowAsPondFish() {
  for (const char* part : {"Button/AquariumButton", "Button/FilletButton", "FishInfo/Guidebook", "Net",
                           "FishInfo/Record/Rate", "FishInfo/Record/New"})
    ShowPart(part, false);
  viewTransform->At<TLocalizedString>("FishInfo/Record/New/Label")->stringID = "FishingResult_Rankup";
}

void FishingResultWidget::ShowRecord(const Kivra::Blueprint::Fish& fish) {
  const MyAvatarData& me = Me();
  ShowPart("FishInfo/Guidebook/Checked", me.FishGuidebookNewFish || me.FishGuidebookNewRecord);
  // A new species outranks a new record: if both flags are set, New is shown and NewR stays
  // hidden.
  ShowPart("FishInfo/Record/New", me.FishGuidebookNewFish);
  ShowPart("FishInfo/Record/NewR", !me.FishGuidebookNewFish && me.FishGuidebookNewRecord);
  Write("FishInfo/Record/Rarity/Value", StringUtil::GetUIString(fmt::format("FGB_Rarity{}", fish.FishRarity())));
  Write("FishInfo/Record/Fee/Value", DescribeFee(fishRefID, fishGrade));

  constexpr int kStars = 3;
  // Grade 2 lights stars 0 and 1 and turns star 2 off. A grade outside 1 to 3 skips the loop and
  // leaves the stars as they were.
  for (int star = 0; star < kStars && fishGrade >= 1 && fishGrade <= kStars; star++)
    ShowPart(fmt::format("FishInfo/Record/Rate/Star/{}/on", star), star < fishGrade);
  viewTransform->At<engine::Grid>("FishInfo/Record/Rate/Star")->Reposition();
}

void FishingResultWidget::ShowButtons(const Kivra::Blueprint::Fish& fish) {
  Write("Button/FilletButton/Label", fmt::format("{} {}", StringUtil::GetUIString("BTN_FishFillet"), CountFillets()));
  auto aquarium = BuildingManager::Instance().FindAquarium();
  // The button needs an aquarium in its Normal state. The grid is laid out again at the end, after
  // the visibility of the button has been settled.
  ShowPart("Button/AquariumButton", aquarium && aquarium->Data->BuildingState == Kivra::AquariumState::Normal);
  ShowPart("Button/AquariumButton/Icon/River", fish.Habitat() == Kivra::Blueprint::FishHabitat::River);
  ShowPart("Button/AquariumButton/Icon/Ocean", fish.Habitat() == Kivra::Blueprint::FishHabitat::Sea);
  viewTransform->At<engine::Grid>("Button")->Reposition();
}

void FishingResultWidget::ShowAnglersGrade() {
  const MyAvatarData& me = Me();
  const auto& grades = Designs().FishingGrade;
  auto grade = grades->Item(me.GetFishingGrade());
  // The level part needs a row for the next grade as well, so it disappears for a player on the
  // last grade of the table.
  bool canRise = grade && grades->Item(grade->Grade() + 1);
  ShowPart("FishInfo/FishingLevel", canRise);
  if (!canRise) return;
  // Both numbers are in grams. With 1500 caught and a goal of 6000 the bar stands at 0.25, and the
  // label starts with 1.5. A goal of 0 would divide by zero, so the bar is set to 0 instead.
  std::int32_t caught = me.FishingGrade ? me.FishingGrade->Size() : 0, goal = grade->GoalValue();
  Write("FishInfo/FishingLevel/Label", StringUtil::GetUIString("PondFishing_Grade", std::to_string(grade->Grade())));
  viewTransform->At<engine::ProgressBar>("FishInfo/FishingLevel/LevelBar")
      ->SetValue(goal == 0 ? 0 : static_cast<float>(caught) / static_cast<float>(goal));
  Write("FishInfo/FishingLevel/LevelBar/Label",
        fmt::format("{} / {}", ToNumberString(caught * 0.001, "0.###"), WeightOfGrams(goal)));
}

void FishingResultWidget::OnClickFillet() {
  if (!IsExpanded()) return;
  const StorageStuffData& barn = *Me().Stuff;
  // With a capacity of 100, 98 things stored and 3 fillets to come, 2 < 3 holds: the storage
  // message opens and no request is sent, so the fish is not cut up without room for the result.
  if (barn.Capacity() - barn.TotalCount() < CountFillets())
    return UIManager::Instance().StorageFullOnGUI(Kivra::Blueprint::StuffType::Barn);
  NetworkHelper::SendFishFillet(fishRefID, fishGrade, fishSize);
  UIManager::Instance().ChangeToBasicState();
}

static void TellThatTankIsFull() {
  // Queued, because the player may be busy with something else when the answer comes.
  JobHelper::PushUI(false, [] {
    // The message has to be set here, because the widget starts out with FishNetFull.
    UIManager::Instance().ChangeToGUIView<FishingMessageWidget>(
        [](FishingMessageWidget& view) { view.message = FishingMessageWidget::FishingMessage::AquariumFull; });
  });
}

void FishingResultWidget::OnClickAquarium() {
  if (!IsExpanded()) return;
  if (BuildingManager::Instance().FindAquarium()) {
    // The river and the sea tank report overflow under separate names, but both lead to the same
    // message. The handler is a free function that uses nothing of this popup, which is already
    // being left when the answer arrives.
    NetworkHelper::SendAquariumFishAdd(fishRefID, fishGrade, fishSize)
        ->OnCatch("OverflowRiverFishTank", TellThatTankIsFull)
        ->OnCatch("OverflowSeaFishTank", TellThatTankIsFull);
  }
  UIManager::Instance().ChangeToBasicState();
}
