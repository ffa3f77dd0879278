/*
 * Shows who proposes a private chat and sends the player's answer. The proposal is read from
 * PrivateTalk when the view updates, and a countdown bound to whileShown hides the tooltip when it
 * expires. Accepting begins the talk and opens the chat's screen without waiting for the reply to
 * be confirmed, while denying only sends the reply.
 */
#include "game/ui/screens/chat/OneToOneNotiWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/chat/PrivateTalk.h"
#include "game/net/requests/ChatRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/chat/OneToOneChatWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/wire/Chat.h"

#include <utility>

static const engine::Declares<OneToOneNotiWidget, PopupBaseTooltip> declaredOneToOneNotiWidget(
    "OneToOneNotiWidget", [](auto& type) {
      type.Operation("OnClickAccept", &OneToOneNotiWidget::OnClickAccept);
      type.Operation("OnClickDeny", &OneToOneNotiWidget::OnClickDeny);
    });

void OneToOneNotiWidget::Start() { SetupViewTransform(object->At("Child")); }

void OneToOneNotiWidget::OnUpdateView() {
  const auto& asked = PrivateTalk::Instance().Asked;
  SetSenderInfo(asked.Nickname, asked.ExpireAt, asked.ProposerId);
}

void OneToOneNotiWidget::SetSenderInfo(std::string newNickName, engine::DateTime newExpireAt,
                                       std::int64_t newSenderId) {
  nickName = std::move(newNickName);
  expireAt = newExpireAt;
  senderId = newSenderId;
  // Ends the countdown of an earlier proposal, which would otherwise hide the tooltip while the
  // new one is still valid.
  whileShown.Clear();
  viewTransform->At<engine::Label>("Info")->text = StringUtil::GetUIString("Chat_OneToOne_Info", nickName);
  Countdown(expireAt, 0.2, [](engine::TimeSpan) {}, [this] { Hide(); }).EndWith(whileShown);
}

void OneToOneNotiWidget::OnClickAccept() {
  if (!IsExpanded()) return;
  // Stops the countdown, so that the expiry cannot hide the tooltip a second time once the player
  // has answered.
  whileShown.Clear();
  // Copied before hiding, so that the steps below do not depend on the tooltip's state.
  std::int64_t proposer = senderId;
  Hide();
  // Begins the talk before the request is made, so that a failure ends this talk, and before the
  // screen opens, which reads its state from PrivateTalk.
  PrivateTalk::Instance().Begin(proposer);
  // The proposal may have expired meanwhile. The usual warning would close the chat's screen, which itself tells that
  // the chat is over.
  NetworkHelper::SendOneToOneChatProposeReply(proposer, Kivra::OneToOneChatReplyType::Accept)
      ->NoAutoWarning()
      ->OnFailure([](const std::string&) { PrivateTalk::Instance().End(); });
  OneToOneChatWidget::Open();
}

void OneToOneNotiWidget::OnClickDeny() {
  if (!IsExpanded()) return;
  whileShown.Clear();
  NetworkHelper::SendOneToOneChatProposeReply(senderId, Kivra::OneToOneChatReplyType::Deny);
  Hide();
}
