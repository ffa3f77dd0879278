/*
 * Sends the player's chat lines and chat settings, and runs the steps of a private chat from
 * proposal to close. Channel, town and megaphone lines are only logged after success, along with
 * the assets that a megaphone changes. The private chat keeps its state in PrivateTalk: a proposal
 * stores whom the player waits for in the form of a block flag and an expiry time, and a sent line
 * is added there. Changes to that shared state are pushed as jobs from the callbacks.
 */
#include "game/net/requests/ChatRequests.h"

#include "game/data/DataManager.h"
#include "game/data/chat/PrivateTalk.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/Chat.h"

namespace NetworkHelper {
namespace {

template <class Request>
std::shared_ptr<Request> NewChatLine(const std::string& message) {
  auto request = New<Request>();
  request->SetMessage(message);
  return request;
}

// Handles both outcomes of a proposal. The state is stored in either case, but the waiting screen
// opens only if the player is still where the proposal was made. Elsewhere a block gives an alert,
// and an accepted proposal shows nothing.
void ShowProposeResult(bool isBlock, engine::DateTime expireAt, const std::function<bool()>& isStillHere) {
  JobHelper::Push([=] {
    PrivateTalk::Instance().Asking = {isBlock, expireAt};
    if (isStillHere()) {
      UIManager::Instance().ChangeToGUIView("OneToOneWait Widget", GUIViewOption::Default);
    } else if (isBlock) {
      Alert("Alert_OneToOne_Block");
    }
  });
}

}  // namespace

Context SendChatChannelSwitch(std::int32_t chatChannelRef) {
  auto request = New<Kivra::ChatChannelSwitchReq>();
  request->SetChannelRef(chatChannelRef);
  // The channel is stored only after success, so a refused switch leaves the old one in place.
  return AskFreely<Kivra::ChatChannelSwitchAck>(
      request, [=](auto&) { JobHelper::Push([=] { DataManager::Instance().chatChannel = chatChannelRef; }); });
}

Context SendChatChannelSend(std::string message) {
  return AskFreely<Kivra::ChatChannelSendAck>(NewChatLine<Kivra::ChatChannelSendReq>(message),
                                              [=](auto&) { Log(&EventLogManager::OnChatChannel, message); });
}

Context SendChatGroupSend(std::string message) {
  return AskFreely<Kivra::ChatGroupSendAck>(NewChatLine<Kivra::ChatGroupSendReq>(message), [=](auto&) {
    // The resident's ID is read when the job runs, not when the line is sent.
    JobHelper::Push([=] { EventLogManager::Instance().OnChatGroup(ResidentID(), message); });
  });
}

Context SendChatGroupUpdate(Kivra::ChatGroupState state) {
  auto request = New<Kivra::ChatGroupUpdateReq>();
  request->SetChatGroupState(state);
  return AskFreely<Kivra::ChatGroupUpdateAck>(request, [](auto&) {});
}

Context SendChatMegaphoneSend(std::string message) {
  return AskFreely<Kivra::ChatMegaphoneSendAck>(NewChatLine<Kivra::ChatMegaphoneSendReq>(message), [=](auto& ack) {
    // ApplyAssets runs as an argument of the log call, so removing the logging would also lose the
    // change of assets.
    Log(&EventLogManager::OnChatMegaphone, message, ApplyAssets(AssetsOf(ack)));
  });
}

Context SendChatSpecialMegaphoneSend(std::string message) {
  auto request = NewChatLine<Kivra::ChatSpecialMegaphoneSendReq>(message);
  return AskFreely<Kivra::ChatSpecialMegaphoneSendAck>(
      request, [=](auto& ack) { Log(&EventLogManager::OnChatSpecialMegaphone, message, ApplyAssets(AssetsOf(ack))); });
}

Context SendOneToOneChatPropose(std::int64_t targetAvatarId, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::OneToOneChatProposeReq>();
  request->SetTargetAvatarId(targetAvatarId);
  // Taken before sending, so that the later check refers to the screen that is open now.
  auto isStillHere = UIManager::Instance().StillHere();
  auto onSuccess = [=](auto& ack) { ShowProposeResult(false, ack.ProposeExpireAt(), isStillHere); };
  // A target who does not accept proposals is treated as a block. There is no expiry time then, so
  // an empty one is passed.
  return AskFreely<Kivra::OneToOneChatProposeAck>(request, onSuccess)
      ->OnCatch(Kivra::OneToOneChatResult::TargetPreferenceNotActive, [=] { ShowProposeResult(true, {}, isStillHere); })
      ->Then(nextFun);
}

Context SendOneToOneChatProposeReply(std::int64_t proposerId, Kivra::OneToOneChatReplyType type) {
  auto request = New<Kivra::OneToOneChatProposeReplyReq>();
  request->SetProposerId(proposerId);
  request->SetType(type);
  Context context = AskFreely<Kivra::OneToOneChatProposeReplyAck>(request, [](auto&) {});
  // Shows no warning if the proposal has ended already, because the player did not want the chat.
  if (type == Kivra::OneToOneChatReplyType::Deny) context->OnCatch(Kivra::OneToOneChatResult::NotProposeState);
  return context;
}

Context SendOneToOneChatSend(std::int64_t avatarID, std::string sendMsg) {
  auto request = New<Kivra::OneToOneChatSendReq>();
  request->SetSendMessage(sendMsg);
  return AskFreely<Kivra::OneToOneChatSendAck>(request, [=](auto&) {
    JobHelper::Push([=] {
      auto own = std::make_shared<Kivra::OneToOneChatMessage>();
      // The player's own line is built here from the sent text, because no notice brings it back.
      own->SetSendMessage(sendMsg);
      own->SetSenderId(DataManager::Instance().MyAvatarID);
      PrivateTalk::Instance().Add(own);
    });
    Log(&EventLogManager::OnChatOneToOne, avatarID, sendMsg);
  });
}

Context SendOneToOneChatClose() {
  return AskFreely<Kivra::OneToOneChatCloseAck>(New<Kivra::OneToOneChatCloseReq>(), [](auto&) {});
}

}  // namespace NetworkHelper
