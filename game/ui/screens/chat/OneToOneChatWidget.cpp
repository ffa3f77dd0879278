/*
 * Shows a private chat as a scrolling table of bubbles and sends what the player types. The lines
 * come from PrivateTalk: each change calls RefreshChatData, which adds a bubble for every line not
 * yet seen and closes the input once the talk is over. Sending a line adds no bubble here, so the
 * player's own lines take the same way through PrivateTalk.
 */
#include "game/ui/screens/chat/OneToOneChatWidget.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/chat/NameRules.h"
#include "game/data/chat/PrivateTalk.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/MessageJobs.h"
#include "game/net/requests/ChatRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/chat/OneToOneChatSlot.h"
#include "schema/design/Constant.h"
#include "schema/wire/Chat.h"

static const engine::Declares<OneToOneChatWidget, PopupBaseType1> declaredOneToOneChatWidget(
    "OneToOneChatWidget", [](auto& type) {
      type.Field("slotTable", &OneToOneChatWidget::slotTable);
      type.Field("inputBox", &OneToOneChatWidget::inputBox);
      type.Field("chatSlot", &OneToOneChatWidget::chatSlot);
      type.Operation("OnSubmit", &OneToOneChatWidget::OnSubmit);
      type.Operation("OnClickClose", &OneToOneChatWidget::OnClickClose);
      type.Operation("OnNavigateBack", &OneToOneChatWidget::OnClickClose);
    });

void OneToOneChatWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void OneToOneChatWidget::Start() { SetupViewTransform(object->At("Child")); }

void OneToOneChatWidget::OnUpdateView() {
  inputBox->placeholder = StringUtil::GetUIString("Tutorial_Chat");
  inputBox->characterLimit = ConstantOf(Kivra::Blueprint::ConstantType::ChatTextLengthMax);
  // The input is opened before the subscription, so that RefreshChatData has the last word if the
  // talk is already over.
  ShowOpen(true);
  PrivateTalk::Instance().ChangedAt.Subscribe([this] { RefreshChatData(); }).EndWith(whileShown);
}

void OneToOneChatWidget::ShowOpen(bool isOpen) {
  viewTransform->At<engine::Label>("Inner/Desc")->text =
      StringUtil::GetUIString(isOpen ? "Chat_OneToOne_Start" : "Chat_OneToOne_End");
  viewTransform->At<engine::Sprite>("Inner/InputBG")->spriteName =
      isOpen ? "Main_ContentBg_InBallo5Long" : "Main_ContentBg_InOffBallo5Long";
  inputBox->SetEnabled(isOpen);
  // The collider is switched along with the field, so that a closed input takes no touches either.
  inputBox->GetComponent<engine::BoxCollider2D>()->SetEnabled(isOpen);
  viewTransform->At<TButtonEnabler>("Inner/Send")->enableButton = isOpen;
}

void OneToOneChatWidget::CloseOneToOneChat() { ShowOpen(false); }

void OneToOneChatWidget::RefreshChatData() {
  // linesSeen_ is an index into the talk's lines, not a number of bubbles, so it keeps growing
  // when old bubbles are removed.
  const PrivateTalk& talk = PrivateTalk::Instance();
  while (linesSeen_ < talk.Lines.size()) AddNewMessage(*talk.Lines[linesSeen_++]);
  // Checked after the lines are added, so that lines arriving together with the end are still
  // shown.
  if (talk.IsOver) CloseOneToOneChat();
}

void OneToOneChatWidget::AddNewMessage(const Kivra::OneToOneChatMessage& line) {
  // With 100 bubbles the 101st line removes the oldest one first, so the table never holds more
  // than 100.
  if (slots_.size() == MaxSlotCount) {
    // Destroyed at once, so that the table no longer counts it when it is repositioned below.
    slots_.front()->object->DestroyNow();
    slots_.erase(slots_.begin());
    // The removed bubble may have been the one with the picture of its run, so the bubble that is
    // now the first shows its own.
    slots_.front()->ShowPicture(true);
  }
  bool isMine = line.SenderId() == DataManager::Instance().MyAvatarID;
  // Compares with the last bubble: for the senders me, me, you, me the pictures appear at the
  // first, third and fourth line.
  bool isFirstOfRun = slots_.empty() || slots_.back()->isMine != isMine;
  auto* slot = engine::SceneObject::Instantiate(chatSlot->Root(), slotTable->object)->GetComponent<OneToOneChatSlot>();
  slots_.push_back(slot);
  slot->UpdateView(line.SendMessage(), isMine, isFirstOfRun, line.SenderId());
  RepositionTable();
  auto* list = slotTable->GetComponentInParent<engine::ScrollView>();
  // The new bubble changes the height of the content, so the old bounds are dropped before the
  // list is asked whether it is longer than the view. A long list then scrolls to its end, a short
  // one goes back to its start.
  list->InvalidateBounds();
  list->IsContentLonger() ? list->SetDragAmount(0, 1) : list->ResetPosition();
}

void OneToOneChatWidget::RepositionTable() { slotTable->Reposition(); }

void OneToOneChatWidget::OnSubmit() {
  if (inputBox->text.empty() || PrivateTalk::Instance().IsOver) return;
  // The usual warning about a failure would close the screen, but the chat goes on.
  NetworkHelper::SendOneToOneChatSend(PrivateTalk::Instance().PartnerID, DataHelper::CleanText(inputBox->text))
      ->NoAutoWarning()
      ->OnFailure(Jobs::WarnInPassing);
  // Cleared without waiting for the answer, so a line that fails to be sent is not put back. The
  // field is selected again for the next line.
  inputBox->text.clear();
  inputBox->isSelected = true;
}

// Ends the chat however the screen is closed. Until the servers know that, nobody else can chat with the player.
void OneToOneChatWidget::OnBeginShrink() { NetworkHelper::SendOneToOneChatClose(); }
