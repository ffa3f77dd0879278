/*
 * Searches for guilds by name and lists the results page by page. BeginSearch() empties the grid,
 * shows the wait panel and starts search_. The subscriptions made in OnUpdateView() end the wait
 * when search_ accepts a result or a failure. RefreshOtherGuild() then appends the new rows and
 * watches the list, so that ReqNext() can ask for more.
 */
#include "game/ui/screens/guild/leading/GuildOtherWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/GuildScreens.h"

#include <algorithm>
#include <iterator>
#include <utility>

static const engine::Declares<GuildOtherWidget, PopupBaseType1> declaredGuildOtherWidget(
    "GuildOtherWidget", [](auto& type) {
      type.Field("OtherReuseGrid", &GuildOtherWidget::OtherReuseGrid);
      type.Field("NameInput", &GuildOtherWidget::NameInput);
      type.Operation("OnChangeInput", &GuildOtherWidget::OnChangeInput);
      type.Operation("OnClickSeach", &GuildOtherWidget::OnClickSeach);
      type.Operation("OnClickClose", &GuildOtherWidget::OnClickClose);
      type.Operation("OnNavigateBack", &GuildOtherWidget::OnClickClose);
    });

void GuildOtherWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void GuildOtherWidget::Start() {
  NameInput->placeholder = StringUtil::GetUIString("Guild_InputName");
  SetupViewTransform(object->At("Child"));
}

void GuildOtherWidget::OnUpdateView() {
  Guild()
      .AssociationsFoundAt.Skip(1)
      .Subscribe([this] {
        // An answer that search_ does not accept leaves the rows and the wait panel as they are.
        if (!search_.Take()) return;
        WaitingEnd();
        RefreshOtherGuild();
      })
      .EndWith(whileShown);
  Guild()
      .SearchFailed
      .Subscribe([this] {
        if (!search_.Fail()) return;
        WaitingEnd();
        viewTransform->At("Tips")->SetActive(!Guild().AssociaInfos);
      })
      .EndWith(whileShown);
  // Searches with an empty name to fill the list at first; the button and OnClickSeach() both
  // refuse an empty name. The subscriptions above have to exist before this request.
  BeginSearch("");
  OnChangeInput();
}

void GuildOtherWidget::BeginSearch(std::string name) {
  WaitingStart();
  OtherReuseGrid->Fill({});
  viewTransform->At("Tips")->SetActive(false);
  search_.Begin(std::move(name));
}

void GuildOtherWidget::RefreshOtherGuild() {
  // Takes the shown rows out of the grid and adds those beyond their number: with 20 rows shown,
  // RowsBeyond(20) is asked for. After BeginSearch() the number is 0.
  auto rows = std::move(OtherReuseGrid->items);
  std::ranges::move(GuildSearch::RowsBeyond(rows.size()), std::back_inserter(rows));
  // Has to come before Fill(), which is given the rows by move.
  viewTransform->At("Tips")->SetActive(rows.empty());
  OtherReuseGrid->Fill(std::move(rows), UIReuseGrid::Place::Kept);
  // Ends the watcher of the previous page; otherwise each page would add one more.
  StopAllRoutines();
  StartRoutine(ListPages::Watch(OtherReuseGrid, [this] { ReqNext(); }));
}

void GuildOtherWidget::OnChangeInput() {
  viewTransform->At<TButtonEnabler>("Search/Button")->enableButton = !NameInput->text.empty();
}

void GuildOtherWidget::OnClickSeach() {
  if (IsExpanded() && !NameInput->text.empty()) BeginSearch(NameInput->text);
}

void GuildOtherWidget::OnClickClose() {
  if (IsExpanded()) GuildInfoWidget::Open();
}

void GuildOtherWidget::WaitingStart() { viewTransform->At<TWaitPanel>("WaitPanel")->Play(); }
void GuildOtherWidget::WaitingEnd() { viewTransform->At<TWaitPanel>("WaitPanel")->Stop(); }
