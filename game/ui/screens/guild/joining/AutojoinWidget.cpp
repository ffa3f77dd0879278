/*
 * Lets the player edit the guild's conditions for automatic acceptance. OnSetupView asks the
 * server for the present conditions, SetValue shows them when they arrive, and SaveClick sends
 * back what the fields and boxes then hold. Until the answer is there, saving is blocked both by
 * the disabled button and by isKnown_. The edited values live only in the widgets, not in members.
 */
#include "game/ui/screens/guild/joining/AutojoinWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/ParseNumber.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "schema/wire/AssociationMember.h"

#include <algorithm>

static const engine::Declares<AutojoinWidget, PopupBaseType1> declaredAutojoinWidget("AutojoinWidget", [](auto& type) {
  type.Field("PeopleSet", &AutojoinWidget::PeopleSet);
  type.Field("ProsperitySet", &AutojoinWidget::ProsperitySet);
  type.Field("LvBox", &AutojoinWidget::LvBox);
  type.Field("HomePointBox", &AutojoinWidget::HomePointBox);
  type.Operation("OnPeopleCountChange", &AutojoinWidget::OnPeopleCountChange);
  type.Operation("OnProsperitySetChange", &AutojoinWidget::OnProsperitySetChange);
  type.Operation("OnClickLvBox", &AutojoinWidget::OnClickLvBox);
  type.Operation("OnClickHomePoint", &AutojoinWidget::OnClickHomePoint);
  type.Operation("SaveClick", &AutojoinWidget::SaveClick);
  type.Operation("OnClickClose", &AutojoinWidget::OnClickClose);
  // Going back uses the handler of the close button, so both obey its test of IsExpanded.
  type.Operation("OnNavigateBack", &AutojoinWidget::OnClickClose);
});

namespace {

constexpr int kLowestLevel = 1, kFewestPoints = 0;

// Returns the number in the field, but at least `lowest`. Other texts and an empty field count as `lowest`.
int ReadCondition(const engine::InputField& field, int lowest) {
  int value = lowest;
  TryParseNumber(field.text, value);
  // With a lowest value of 1, "0" and "-5" both give 1, while "12" stays 12.
  return std::max(value, lowest);
}

// Corrects the field while the player types, unless it is empty or has only a minus.
void CorrectCondition(engine::InputField& field, int lowest) {
  // Correcting these two texts at once would keep the player from clearing the field to type a new
  // number. SaveClick reads the fields through ReadCondition again, so if they are left like this,
  // the lowest value is sent.
  if (field.text.empty() || field.text == "-") return;
  field.SetQuietly(std::to_string(ReadCondition(field, lowest)));
}

// The active state of "Checkon" is the only record of the choice, so Tick must switch it together
// with the other parts.
bool IsTicked(const engine::Ref<engine::SceneObject>& box) { return box->At("Checkon")->IsActiveSelf(); }

void Tick(const engine::Ref<engine::SceneObject>& box, bool isOn) {
  for (const char* part : {"Checkon", "bgOn"}) box->At(part)->SetActive(isOn);
  box->At("Checkoff")->SetActive(!isOn);
}

}  // namespace

void AutojoinWidget::Open() { WidgetManager::Instance().Show<AutojoinWidget>(); }

void AutojoinWidget::Start() { SetupViewTransform(object->At("Child")); }

void AutojoinWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  Tick(LvBox, false);
  Tick(HomePointBox, false);
  viewTransform->At<TButtonEnabler>("Save")->enableButton = false;
  // Subscribes before the request goes out, so that the answer finds a listener. Skip(1) drops the
  // first signal, and SetValue runs for the later ones. It dereferences AutoApproveQueryNoti,
  // which must be there by then.
  Guild().AutoApproveChangedAt.Skip(1).Subscribe([this] { SetValue(); }).EndWith(this);
  NetworkHelper::SendAssociationAutoApproveQueryReq(Guild().AssociationId());
}

void AutojoinWidget::OnUpdateView() { GuildScreens::HideWithMembership(*this); }

void AutojoinWidget::SetValue() {
  const Kivra::AssociationAutoApproveQueryNoti& conditions = *Guild().AutoApproveQueryNoti;
  PeopleSet->SetQuietly(std::to_string(conditions.MinLevel()));
  ProsperitySet->SetQuietly(std::to_string(conditions.MinBoom()));
  Tick(LvBox, conditions.LevelAllowed());
  Tick(HomePointBox, conditions.BoomAllowed());
  isKnown_ = true;
  viewTransform->At<TButtonEnabler>("Save")->enableButton = true;
}

void AutojoinWidget::OnPeopleCountChange() { CorrectCondition(*PeopleSet, kLowestLevel); }
void AutojoinWidget::OnProsperitySetChange() { CorrectCondition(*ProsperitySet, kFewestPoints); }
void AutojoinWidget::OnClickLvBox() { Tick(LvBox, !IsTicked(LvBox)); }
void AutojoinWidget::OnClickHomePoint() { Tick(HomePointBox, !IsTicked(HomePointBox)); }

void AutojoinWidget::SaveClick() {
  // Before SetValue has run, the widgets hold no received conditions, and saving them would
  // overwrite those of the guild.
  if (!IsExpanded() || !isKnown_) return;
  NetworkHelper::SendAssociationAutoApproveEditReq(Guild().AssociationId(), ReadCondition(*PeopleSet, kLowestLevel),
                                                   ReadCondition(*ProsperitySet, kFewestPoints), IsTicked(LvBox),
                                                   IsTicked(HomePointBox));
  Hide();
}

void AutojoinWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}
