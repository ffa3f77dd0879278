/*
 * Fills two tooltips that say how many points something needs, one for the town and one for the
 * inside of a house. The shared base hides the tooltip if it has no target. Otherwise it lets the
 * subclass write its labels in ResetLayout() and then sets the position. The buttons close the
 * tooltip before they switch a catalogue to the tab that helps.
 */
#include "game/ui/screens/placing/TooltipPointLack.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"

#include <fmt/format.h>

static const engine::Declares<TooltipFieldPointLack, PopupBaseTooltip> declaredTooltipFieldPointLack(
    "TooltipFieldPointLack", [](auto& type) {
      type.Operation("OnClickFieldProp", &TooltipFieldPointLack::OnClickFieldProp);
      type.Operation("OnClickEmpty", &TooltipFieldPointLack::OnClickEmpty);
    });

static const engine::Declares<TooltipInteriorPointLack, PopupBaseTooltip> declaredTooltipInteriorPointLack(
    "TooltipInteriorPointLack", [](auto& type) {
      type.Operation("OnClickInteriorProp", &TooltipInteriorPointLack::OnClickInteriorProp);
      type.Operation("OnClickEmpty", &TooltipInteriorPointLack::OnClickEmpty);
    });

// Must run before ResetLayout(), which finds its labels by their paths below viewTransform.
void TooltipPointLack::Start() { SetupViewTransform(object->At("Child")); }

void TooltipPointLack::OnUpdateView() {
  if (!target) return Hide();
  ResetLayout();
  object->SetLocalPosition({0, TargetDistance, 0});
}

// Integer division cuts digits off instead of rounding, so the result never claims more than there
// is. 1'234'567 / 10'000 is 123, which gives "1.23m". 999'999 / 10 is 99'999, which gives
// "999.99k" and not "1000.00k".
std::string TooltipFieldPointLack::ConvertToKOrM(std::int64_t number) {
  if (number < 1000) return std::to_string(number);
  bool isMillions = number >= 1'000'000;
  std::int64_t hundredths = number / (isMillions ? 10'000 : 10);
  return fmt::format("{}.{:02}{}", hundredths / 100, hundredths % 100, isMillions ? 'm' : 'k');
}

void TooltipFieldPointLack::ResetLayout() {
  viewTransform->At<engine::Label>("Frame/Desc1")->text =
      StringUtil::GetUIString("FieldPoit_Lack_Desc1", ToNumberString(limitPoint));
  viewTransform->At<engine::Label>("Frame/Inner/Button/Icon/Label")->text = ConvertToKOrM(Me().Prosperity);
}

void TooltipFieldPointLack::OnClickFieldProp() {
  Hide();
  WidgetManager::Instance().TryWith<PropSelectWidget>(
      [](auto* catalogue) { catalogue->ChangeTabIndex(PropSelectWidget::TabFacility); });
}

void TooltipInteriorPointLack::ResetLayout() {
  // The player may have no house data, in which case the label shows 0.
  const auto& house = DataManager::Instance().MyHouse;
  viewTransform->At<engine::Label>("Frame/Desc1")->text =
      StringUtil::GetUIString("Interior_Lack_Desc1", ToNumberString(limitPoint));
  viewTransform->At<engine::Label>("Frame/Inner/Button/Label")->text = ToNumberString(house ? house->InteriorPoint : 0);
}

void TooltipInteriorPointLack::OnClickInteriorProp() {
  Hide();
  WidgetManager::Instance().TryWith<PlaceIndoorWidget>([](auto* catalogue) { catalogue->ChangeTabIndex(0); });
}
