/*
 * Lets a player rewrite the guild's announcement in a popup. Each change of the field updates the
 * length display and the state of the OK button. OK strips colour tags, checks the text and sends
 * it, then shows it at once without waiting for an answer. The request carries a callback that
 * puts the former text back. AnnouncingGuild() is null while no guild details are held, so its
 * result is tested before use.
 */
#include "game/ui/screens/guild/leading/GuildNameWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/chat/NameRules.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/text/ColourTags.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "schema/wire/Association.h"

static const engine::Declares<GuildNameWidget, PopupBaseTooltip> declaredGuildNameWidget(
    "GuildNameWidget", [](auto& type) {
      type.Field("uiInput", &GuildNameWidget::uiInput);
      type.Operation("OnInputChange", &GuildNameWidget::OnInputChange);
      type.Operation("OnClickOK", &GuildNameWidget::OnClickOK);
      type.Operation("OnClickClose", &GuildNameWidget::OnClickClose);
      type.Operation("OnNavigateBack", &GuildNameWidget::OnClickClose);
    });

static std::shared_ptr<Kivra::AssociationInfo> AnnouncingGuild() {
  const auto& detail = Guild().AssociaDetail;
  return detail ? detail->AssociationInfo() : nullptr;
}

// Needs a guild: AnnouncingGuild() is dereferenced without a test, so both callers check it first.
static void Announce(std::string_view text) {
  AnnouncingGuild()->SetAnnouncement(std::string(text));
  WidgetManager::Instance().TryWith<GuildInfoWidget>([](GuildInfoWidget* screen) { screen->SetAnnoumnet(); });
}

void GuildNameWidget::Open() { WidgetManager::Instance().Show<GuildNameWidget>(); }

void GuildNameWidget::Start() { SetupViewTransform(object->At("Child")); }
void GuildNameWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void GuildNameWidget::OnUpdateView() {
  GuildScreens::HideWithMembership(*this);
  uiInput->characterLimit = kLongest;
  uiInput->selectsAllOnFocus = false;
  auto guild = AnnouncingGuild();
  uiInput->SetQuietly(guild ? guild->Announcement() : std::string());
  ShowLength();
  // OK stays off until OnInputChange() runs, so an unchanged announcement cannot be sent.
  EnableOK(false);
}

void GuildNameWidget::ShowLength() { GuildScreens::Write(uiInput->object, "Count", LengthOfText(*uiInput)); }

void GuildNameWidget::EnableOK(bool isOn) {
  engine::SceneObject* button = viewTransform->At("OK");
  button->GetComponent<engine::Button>()->SetEnabled(isOn);
  isOn ? GUIUtil::SetNodeToColor(button) : GUIUtil::SetNodeToGray(button, true);
}

void GuildNameWidget::OnInputChange() {
  if (!IsExpanded()) return;
  KeepToOneLine(*uiInput);
  // Comes after KeepToOneLine(), so that the count belongs to the text that stays in the field.
  ShowLength();
  EnableOK(!uiInput->text.empty());
}

void GuildNameWidget::OnClickOK() {
  if (!IsExpanded()) return;
  std::string text = WithoutColourTags(uiInput->text);
  uiInput->SetQuietly(text);
  auto guild = AnnouncingGuild();
  // Tests for empty text again, because an input made only of colour tags enables OK but has
  // nothing left here.
  if (text.empty() || !guild) return;
  if (auto fault = DataHelper::FaultOfText(text); !fault.empty()) {
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, fault);
  }
  // The former text is captured before Announce() overwrites it. If "A" was replaced by "B", the
  // callback restores "A" only while "B" still stands; a "C" that came in between is kept. It does
  // not capture the popup, which is hidden by then.
  NetworkHelper::SendAssociationAnnouncementReq(Guild().AssociationId(), text, [text, former = guild->Announcement()] {
    auto current = AnnouncingGuild();
    if (current && current->Announcement() == text) Announce(former);
  });
  Announce(text);
  Hide();
}

void GuildNameWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}
