/*
 * Shows the statue's popup from the state behind StatueNews(), which the whole screen reads and
 * never writes. Start() subscribes to two of its streams: AskedAt draws the screen anew and
 * PrayedAt closes it. OnUpdateView() takes the current building and fills in the title, the
 * picture, the number of prayers left and the button. While the player has to wait, a countdown
 * writes to the button and then calls OnUpdateView() again, so the button is enabled without a new
 * message.
 */
#include "game/ui/screens/town/WorShipStatueWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/WorshipStatueRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/boxes/ProbabilityWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Activity.h"
#include "schema/text/World.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<WorShipStatueWidget, PopupBaseType1> declaredWorShipStatueWidget(
    "WorShipStatueWidget", [](auto& type) {
      type.Field("TimesTips", &WorShipStatueWidget::TimesTips);
      type.Field("WorShipBtn", &WorShipStatueWidget::WorShipBtn);
      type.Field("ProbablyBtn", &WorShipStatueWidget::ProbablyBtn);
      type.Operation("OnClickWorshipBtn", &WorShipStatueWidget::OnClickWorshipBtn);
      type.Operation("OnCLickShwoProbabbillty", &WorShipStatueWidget::OnCLickShwoProbabbillty);
      type.Operation("OnClickClose", &WorShipStatueWidget::OnClickClose);
      // Going back uses the same method as the close button, so the countdown is ended on this way
      // out too.
      type.Operation("OnNavigateBack", &WorShipStatueWidget::OnClickClose);
    });

static const WorShipStatueSaveData& StatueNews() { return *DataManager::Instance().WorShipStatueSaveData; }

void WorShipStatueWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void WorShipStatueWidget::Start() {
  SetupViewTransform(object->At("Child"));
  // Skip(1) ignores the first value of each stream. Otherwise that value would already count as
  // news, and the one from PrayedAt would close the screen.
  StatueNews().AskedAt.Skip(1).Subscribe([this] { RefreshView(); }).EndWith(this);
  StatueNews().PrayedAt.Skip(1).Subscribe([this] { OnClickClose(); }).EndWith(this);
}

void WorShipStatueWidget::RefreshView() {
  // News can come before the view has been set up; it is dropped then.
  if (viewInitialized) OnUpdateView();
}

void WorShipStatueWidget::OnUpdateView() {
  // Ended before anything else, even before the early return. An old countdown would go on writing
  // its time over the button's text.
  countdown_.End();
  _worshipStatueData = StatueNews().NowWorShipData;
  _cfActivityBuilding = StatueNews().GetNowActiviBuildCf();
  // Without a building the old contents stay, and both request handlers ignore clicks because they
  // test the same pointer.
  if (!_cfActivityBuilding) return;
  viewTransform->At<engine::Label>("Title/Label")->text = BlueprintExtensions::L10N(_cfActivityBuilding)->ExtName();
  viewTransform->At<engine::TextureWidget>("Texture")->texture = ResourceHelper::GetFieldDecoIconTextureByName(
      _cfActivityBuilding->BundleNumber(), _cfActivityBuilding->Exterior());
  // With a maximum of 3 and 1 prayer used, this is 2 and the label shows 2/3. If more were used
  // than allowed it is negative; the label then shows 0 and the button stays disabled.
  int left = StatueNews().GeMaxWorShipNum() - StatueNews().GetHasWorShipNum();
  ShowPrayersLeft(left);
  ShowButton(left);
}

void WorShipStatueWidget::ShowPrayersLeft(int left) const {
  TimesTips->text = fmt::format("{} [c][{}]{}/{}[-][/c]", StringUtil::GetUIString("Event_Building_03"),
                                left >= 1 ? "57C24E" : "FF0000", std::max(left, 0), StatueNews().GeMaxWorShipNum());
}

void WorShipStatueWidget::ShowButton(int left) {
  auto* label = WorShipBtn->object->At<engine::Label>("Label");
  engine::DateTime nextAt = StatueNews().NowEndTime();
  // A wait matters only if a prayer is left. With none left the button is disabled but keeps its
  // usual text, as no countdown would enable it.
  bool waits = left >= 1 && nextAt > ServerNow();
  WorShipBtn->GetComponent<TButtonEnabler>()->enableButton = left >= 1 && !waits;
  label->text = StringUtil::GetUIString("Event_Building_04");
  if (!waits) return;
  auto tell = [label](engine::TimeSpan time) {
    label->text = fmt::format("{:02}:{:02}:{:02}", time.Hours(), time.Minutes(), time.Seconds());
  };
  // At the end OnUpdateView() reads everything again, so the button gets its usual text back and
  // is enabled if nextAt has passed.
  countdown_ = Countdown(nextAt, 1, tell, [this] { OnUpdateView(); });
}

void WorShipStatueWidget::OnClickWorshipBtn() {
  if (!IsExpanded() || !_cfActivityBuilding) return;
  // The id and the position are copied into the function, so it needs nothing from this widget
  // when Pay() runs it.
  NetworkHelper::Pay([id = _cfActivityBuilding->Id(), from = GUIUtil::UIWorldToUIScreenPoint(object->Position())] {
    return NetworkHelper::SendGetWorShipStatueReq(id, from);
  });
}

void WorShipStatueWidget::OnCLickShwoProbabbillty() {
  if (!IsExpanded() || !_cfActivityBuilding) return;
  using Rewards = NetworkHelper::WorshipRewards;
  auto show = [](const Rewards& rewards) {
    WidgetManager::Instance().Show<WorShipStatueProbaWidget>([&](auto* list) { list->RefreshList(rewards); });
  };
  NetworkHelper::SendWorshipStatueRewardQueryReq(_cfActivityBuilding->Id(),
                                                 GOAction<Rewards>::New(object)->OnLive(show));
}

void WorShipStatueWidget::OnClickClose() {
  countdown_.End();
  UIManager::Instance().ChangeToBasicState();
}
