/*
 * Shows the name and prosperity of an ornament in a timed tooltip that follows an object in the
 * scene. ShowAt() is the way in: it shows the widget and passes the data to UpdateView(), which
 * sets the target and opens it.
 */
#include "game/ui/screens/placing/TooltipOutdoorProp.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/placing/PropTexts.h"

static const engine::Declares<TooltipOutdoorProp, TimedTooltip> declaredTooltipOutdoorProp("TooltipOutdoorProp");

void TooltipOutdoorProp::ShowAt(std::int32_t refId, engine::SceneObject* target, IdentifierType type) {
  // Closes a tooltip that is still open for another thing before it is shown anew.
  WidgetManager::Instance().Hide(kID);
  if (auto* tooltip = WidgetManager::Instance().Show<TooltipOutdoorProp>()) tooltip->UpdateView(refId, target, type);
}

void TooltipOutdoorProp::UpdateView(std::int32_t refId, engine::SceneObject* target, IdentifierType type) {
  refID = refId;
  idType = type;
  // The tooltip can be opened repeatedly, so an existing component is reused.
  auto* follow = GOHelper::GetOrAddComponent<TFollowObject>(object);
  follow->height = -2;
  follow->isPositionFixed = true;
  follow->SetTarget(target);
  Open();
}

void TooltipOutdoorProp::OnUpdateView() {
  using enum IdentifierType;
  // Other types get empty texts, which also hides the value.
  bool isOrnament = idType == FieldDeco || idType == SpecialtyMaker || idType == Facility || idType == WorShipStatue;
  PropTexts texts = isOrnament ? PropTexts::Of(idType, refID) : PropTexts();
  viewTransform->At<engine::Label>("Desc")->text = texts.Name;
  // The sign is dropped: -5 is shown as 5.
  viewTransform->At<engine::Label>("SubFrame/Value")->text = ToNumberString(std::abs(texts.FieldPoint));
  viewTransform->At("SubFrame")->SetActive(texts.FieldPoint != 0);
}
