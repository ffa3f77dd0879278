/*
 * Shows the name of the crop on the selected plot and counts down to its ripeness. Each update of
 * the view finds the plot through the object the widget follows, then writes either the ripe text
 * or a running countdown.
 */
#include "game/ui/screens/guild/fields/GuildCropInfoWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Crop.h"
#include "schema/text/Item.h"

static const engine::Declares<GuildCropInfoWidget, PopupBaseType0> declaredGuildCropInfoWidget(
    "GuildCropInfoWidget", [](auto& type) {
      type.Field("name", &GuildCropInfoWidget::name);
      type.Field("remainedTime", &GuildCropInfoWidget::remainedTime);
      type.Operation("OnNavigateBack", &GuildCropInfoWidget::OnNavigateBack);
    });

void GuildCropInfoWidget::Awake() { SetupViewTransform(object->At("Child")); }

void GuildCropInfoWidget::OnUpdateView() {
  // Drops the countdown of the previous update, which would otherwise go on writing into the same
  // label.
  disposables.Clear();
  auto plot = FarmManager::Instance().FindShownBy(GetComponent<TFollowObject>()->Target());
  bool hasCrop = plot && plot->Data->HasCrop();
  name->text = hasCrop ? BlueprintExtensions::L10N(plot->Data->CropRef)->ExtName() : "";
  auto tellRipe = [this] { remainedTime->text = StringUtil::GetUIString("Alliance_Desc_49"); };
  // A plot that is missing or bare gets an empty name and the same text as a ripe crop.
  if (!hasCrop || plot->Data->GrowAt < ServerNow()) return tellRipe();
  // Read again for each update, because the crop ripens sooner when somebody waters the plot.
  auto ripeAt = [data = std::weak_ptr(plot->Data)] {
    auto farm = data.lock();
    return farm ? farm->GrowAt : engine::DateTime();
  };
  constexpr double kEverySeconds = 0.5;
  auto show = [this](engine::TimeSpan left) { remainedTime->text = StringUtil::GetFullTimeSpanString(left); };
  Countdown(ripeAt, kEverySeconds, show, tellRipe).EndWith(disposables);
}

void GuildCropInfoWidget::OnNavigateBack() { UIManager::Instance().DeselectObject(); }
