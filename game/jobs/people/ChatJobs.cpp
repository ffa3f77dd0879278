/*
 * Turns chat notifications into chat lines, pictures, notices and screens. ApplyChatChanges sorts
 * public messages by kind and hands each to DialogManager together with the frame of its
 * notification. ApplyOneToOneChatChanges drives a private chat from proposal through reply and
 * messages to its close, with PrivateTalk as the state shared between these steps.
 * ApplyDropStarInfo writes a chat line at once and leaves the notice on the screen to a pushed
 * job.
 */
#include "game/jobs/people/ChatJobs.h"

#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/chat/ChatMessage.h"
#include "game/data/chat/PrivateTalk.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "schema/design/Npc.h"
#include "schema/wire/Chat.h"
#include "schema/wire/Notice.h"

namespace {

// The decoration around the chat lines of one notification.
struct ChatFrame {
  // Both values are the notification's enums cast to integers, and one frame serves all changes in
  // that notification.
  std::int32_t status, type;
};

// A template, so that world and town messages, which are separate types with the same four
// accessors, share one path.
template <class Line>
void PassOnLine(const Line& line, ChatType chatType, ChatFrame frame) {
  DialogManager::Instance().ChattingNormal(line.SenderId(), line.Nickname(), line.LevelPoint(), line.Message(),
                                           chatType, ServerNow(), frame.status, frame.type);
}

template <class Shout>
void PassOnShout(const Shout& shout, ChatType chatType, ChatFrame frame) {
  DialogManager::Instance().ChattingMeagaphone(shout.SenderId(), shout.Nickname(), shout.LevelPoint(), shout.Message(),
                                               chatType, frame.status, frame.type);
}

// Takes the picture of the player who has shouted. It always shows a man, because the notification does not contain the
// gender.
void PortrayShouter(const Kivra::ChatChangeSpecialMegaphoneMessage& shout) {
  CharacterAppearenceData look;
  look.Initialize();
  look.Gender = Kivra::Blueprint::Gender::Male;
  look.SetHairColor(shout.HairColorRef());
  look.SetSkinColor(shout.SkinColorRef());
  for (std::int32_t piece :
       {shout.HairRef(), shout.FaceRef(), shout.BodyRef(), shout.HeadAccRef(), shout.BodyAccRef()}) {
    look.SetEquipment(piece);
  }
  for (std::int32_t piece : shout.EquipRefList()) look.SetEquipment(piece);

  // The previous picture is let go first, so it cannot pass for this player's while the new one is
  // being made.
  UIManager::Instance().specialMegaphoneAvatarRT = nullptr;
  UIManager::Instance().TakeMegaphonePicture(look);
}

// Called when the town's owner has allowed or forbidden visitors to write.
void SwitchTownChat(Kivra::ChatGroupState state, ChatFrame frame) {
  DataManager& data = DataManager::Instance();
  // The state is stored before the chat button is refreshed below, and is skipped while no town is
  // loaded.
  if (data.Town) data.Town->ChatGroupState = state;
  // Any state other than On gives the red line that says visitors may not write.
  std::string line = state == Kivra::ChatGroupState::On
                         ? "[00965a]" + StringUtil::GetUIString("Visitor_DoChatMessage")
                         : "[FF0000]" + StringUtil::GetUIString("Visitor_DoNotChatMessage");
  // The line appears under the owner's name and level. Without resident data there is no line, but
  // the button is still refreshed.
  if (auto owner = data.Resident) {
    DialogManager::Instance().ChattingNormal(owner->ID, owner->Nickname, static_cast<std::int16_t>(owner->Level), line,
                                             ChatType::TOWN_SYSTEM, ServerNow(), frame.status, frame.type);
  }
  WidgetManager::Instance().TryWith<ChatWidget>([](ChatWidget* chat) { chat->UpdateDoChatButton(); });
}

constexpr std::string_view kTalkScreen = "OneToOneChat Widget", kProposalNotice = "OneToOneNoti Widget",
                           kWaitScreen = "OneToOneWait Widget";

// Tells the player that somebody proposes a private chat. A player who is busy is not told.
void ShowProposal(const Kivra::OneToOneChatChangePropose& proposal) {
  if (!UIManager::Instance().IsAllowModelessPopup()) return;
  UIManager::Instance().HideAllModelessPopups();
  // Filled in before the notice is shown, so the notice can read who asks and until when. A
  // proposal that is turned away above leaves the earlier value untouched.
  PrivateTalk::Instance().Asked = {proposal.ProposerId(), proposal.Nickname(), proposal.ProposeExpireAt()};
  WidgetManager::Instance().Show(kProposalNotice);
}

// Called when another player has answered the player's proposal of a private chat. If the player has left the screen
// that waits for the answer, the screen that is open by now stays.
void FollowReply(Kivra::OneToOneChatReplyType reply) {
  // Read once at the start, because opening another screen below would change the answer.
  bool isWaiting = WidgetManager::Instance().IsActive(kWaitScreen);
  if (reply == Kivra::OneToOneChatReplyType::Accept) {
    // The chat begins now and not when its screen opens, so messages that arrive in between belong
    // to the new chat.
    PrivateTalk::Instance().Begin();
    // The other player may have left the chat by the time that this player is free.
    auto talk = [] {
      if (!PrivateTalk::Instance().IsOver) UIManager::Instance().ChangeToGUIView(kTalkScreen, GUIViewOption::Default);
    };
    // A waiting player gets the chat screen at once; for anyone else it is queued. If the chat is
    // over before the queued job runs, the check in `talk` keeps the screen closed.
    isWaiting ? talk() : JobHelper::PushUI(false, talk);
  } else if (reply == Kivra::OneToOneChatReplyType::Deny) {
    // The refusal is reported wherever the player is, but only the waiting screen is left.
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Chat_OneToOne_Denied");
    if (isWaiting) UIManager::Instance().ChangeToBasicState();
  }
}

}  // namespace

engine::Routine Jobs::ApplyChatChanges(Changes<Kivra::ChatChangeBase> changes, Kivra::ActivityRewardStatus frameStatus,
                                       Kivra::ActivityRewardType frameType) {
  ChatFrame frame{static_cast<std::int32_t>(frameStatus), static_cast<std::int32_t>(frameType)};
  for (const auto& change : changes) {
    // The first kind that is present decides, so each change is handled once, and a change of an
    // unlisted kind is ignored.
    if (const auto& toWorld = change->ChatChangeChannelMessage()) {
      PassOnLine(*toWorld, ChatType::GLOBAL, frame);
    } else if (const auto& toTown = change->ChatChangeGroupMessage()) {
      PassOnLine(*toTown, ChatType::GROUP, frame);
    } else if (const auto& shout = change->ChatChangeMegaphoneMessage()) {
      // Shouts that arrive while the town is not active are dropped, not kept for later.
      if (GameManager::IsTownActive()) PassOnShout(*shout, ChatType::MEGAPHONE, frame);
    } else if (const auto& special = change->ChatChangeSpecialMegaphoneMessage()) {
      // Checked before the picture is taken, so a shout that is not shown does not replace the
      // current picture.
      if (!GameManager::IsTownActive()) continue;
      PortrayShouter(*special);
      PassOnShout(*special, ChatType::SPECIALMEGAPHONE, frame);
    } else if (const auto& group = change->ChatChangeGroupState()) {
      SwitchTownChat(group->ChatGroupState(), frame);
    }
  }
  co_return;
}

// The frame parameters are unnamed because private messages are shown without a frame; the changes
// are applied in the order they came.
engine::Routine Jobs::ApplyOneToOneChatChanges(Changes<Kivra::OneToOneChatChangeBase> changes,
                                               Kivra::ActivityRewardStatus, Kivra::ActivityRewardType) {
  for (const auto& change : changes) {
    if (const auto& proposal = change->OneToOneChatChangePropose()) {
      ShowProposal(*proposal);
    } else if (const auto& reply = change->OneToOneChatChangeProposeReply()) {
      FollowReply(reply->Type());
    } else if (const auto& said = change->OneToOneChatChangeMessage()) {
      PrivateTalk::Instance().Add(said->NewOneToOneChatMessage());
    } else if (change->OneToOneChatChangeClose()) {
      PrivateTalk::Instance().End();
    }
  }
  co_return;
}

engine::Routine Jobs::ApplyDropStarInfo(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo) {
  if (!dropStarInfo) co_return;
  std::string line = "[ff0000]" + StringUtil::GetUIString(dropStarInfo->LanKey(), dropStarInfo->NickName(),
                                                          std::to_string(dropStarInfo->ItemCount()));
  // Sender 0 with an empty name and level 0, since no player says this line.
  DialogManager::Instance().ChattingNormal(0, "", 0, line, ChatType::GLOBAL_SYSTEM, ServerNow(), 0, 0);
  // The job holds its own reference to the info, which keeps it alive until then. Which screen is
  // open is decided when the job runs, not when the notification arrives.
  JobHelper::Push([dropStarInfo] {
    // The screen with the player's own stars shows this notice when it is done.
    if (WidgetManager::Instance().IsActive("StarSeedCollectWidget")) {
      Me().DropStarInfo = dropStarInfo;
    } else {
      UIManager::Instance().LineNotiDropStar(dropStarInfo);
    }
  });
}
