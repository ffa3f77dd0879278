/*
 * Shows the profile of another avatar and lets the player visit, befriend or block them. The base
 * finds the data and calls ShowData(), which draws from the preview in `socialData`. Adding,
 * removing and blocking share one lock, `friendBtnLock`, so one such request runs at a time, and
 * their callbacks call ResetLayOut() to draw the new state. One level from the design data gates
 * both the trips and the adding of friends.
 */
#include "game/ui/screens/people/SocialInfoWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/SocialData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/FriendshipRequests.h"
#include "game/net/requests/Guard.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/views/TWaitSprite.h"
#include "game/ui/screens/fame/FameInfoWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/people/Friendship.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "game/ui/screens/shared/TranslatedText.h"
#include "schema/design/Constant.h"
#include "schema/design/Level.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/AvatarRegistration.h"

#include <fmt/format.h>

#include <algorithm>

using Kivra::Blueprint::ConstantType;

static const engine::Declares<SocialInfoWidget, ProfileWidget> declaredSocialInfoWidget(
    "SocialInfoWidget", [](auto& type) {
      type.Field("relationFriend", &SocialInfoWidget::relationFriend);
      type.Field("guildView", &SocialInfoWidget::guildView);
      type.Field("greeting", &SocialInfoWidget::greeting);
      type.Operation("OnClickVisitTown", &SocialInfoWidget::OnClickVisitTown);
      type.Operation("OnClickVisitHome", &SocialInfoWidget::OnClickVisitHome);
      type.Operation("OnClickAddFriend", &SocialInfoWidget::OnClickAddFriend);
      type.Operation("OnClickDelFriend", &SocialInfoWidget::OnClickDelFriend);
      type.Operation("OnClickBan", &SocialInfoWidget::OnClickBan);
      type.Operation("OnClickFameInfo", &SocialInfoWidget::OnClickFameInfo);
      type.Operation("OnClickGuildInfo", &SocialInfoWidget::OnClickGuildInfo);
    });

namespace {

// `icon` is the name of a child of "Icons" in the relation view, and `text` is the key of a UI
// string.
struct RelationLook {
  const char *icon, *text;
};
// Indexed by AvatarRelation. Bit 0: the avatar is a friend of the player. Bit 1: the player is a friend of the avatar.
constexpr RelationLook kRelations[] = {{"Frd_01No", "Avatar_Relation_None"},
                                       {"Frd_03I", "Avatar_Relation_Friend"},
                                       {"Frd_02You", "Avatar_Relation_Follower"},
                                       {"Frd_04We", "Avatar_Relation_Friend"}};

// The level at which trips open. Adding friends uses the same level, so a change to it moves both.
int TownTripLevel() {
  return BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::TownTrip);
}
int MyLevel() { return Me().Level; }

void Prohibit(std::string_view text) { WidgetManager::Instance().Alert(AlertMessageType::Prohibition, text); }

}  // namespace

// Hides the controls that act on the avatar while there is no data. Whatever is hidden here must
// be set again by ShowData(), ShowRelation() or ShowGuilds(), or it stays hidden after the answer
// arrives.
void SocialInfoWidget::ShowNothing() {
  for (const char* button : {"AddFriend", "DelFriend"}) relationFriend->At(button)->SetActive(false);
  for (const char* part : {"TownButton", "HomeButton", "Banned"}) socialInfoView->At(part)->SetActive(false);
  guildView->SetActive(false);
}

void SocialInfoWidget::ShowData() {
  const Kivra::AvatarPreview& preview = *socialData->AvatarInfo;
  greeting->Set(preview.Greeting());
  socialInfoView->At<engine::Label>("Name")->text = preview.Nickname();
  // The required level itself is enough: if it is 10, a player at 10 gets working buttons. At 9
  // the buttons are disabled and their icons get the suffix, as in "Townsocial_Ic02gofriendsOff".
  bool mayTravel = MyLevel() >= TownTripLevel();
  for (auto [button, icon] :
       {std::pair("TownButton", "Townsocial_Ic02gofriends"), std::pair("HomeButton", "Townsocial_Ic02Watchhouse")}) {
    // No trip is offered to the avatar who is the current resident.
    socialInfoView->At(button)->SetActive(!IsOfResident());
    socialInfoView->At<TButtonEnabler>(button)->enableButton = mayTravel;
    socialInfoView->At(button)->At<engine::Sprite>("Icon")->spriteName = std::string(icon) + (mayTravel ? "" : "Off");
  }
  int mostFriends = ConstantOf(ConstantType::GameFriendCountMax);
  socialInfoView->At<engine::Label>("Friend/Label")->text =
      fmt::format("{}/{}", ToNumberString(std::int64_t{preview.GameFriendCount()}), mostFriends);
  socialInfoView->At<engine::Label>("Follower/Label")->text = ToNumberString(std::int64_t{preview.FollowerCount()});
  // Blocking is offered only while the player is in their own town.
  socialInfoView->At("Banned")->SetActive(DataManager::Instance().IsInMyTown());
  // The label names what a tap will do, not the present state.
  socialInfoView->At<engine::Label>("Banned/Label")->text =
      StringUtil::GetUIString(IsBlocked() ? "BlackList_UnLockButton" : "BlackList_LockButton");
  socialInfoView->At("Pet/Empty")->SetActive(true);
  socialInfoView->At("Pet/Info")->SetActive(false);
  ShowProfilePicture(socialInfoView->At<engine::TextureWidget>("User/Icon"), avatarID);
  ShowRelation();
  ShowGuilds();
  // The returned slots are not used, so no click handler is set on them here, unlike on the
  // player's own profile.
  ShowWorn(ClothesOf(socialData->AvatarInfo->Outfit()));
}

void SocialInfoWidget::ShowRelation() {
  // The remainder keeps the index within the table even for a value it does not know: 5 % 4 picks
  // entry 1. Such a value shows a wrong relation at worst, but never reads past the end.
  auto relation = static_cast<std::size_t>(socialData->AvatarInfo->Relation()) % std::size(kRelations);
  bool isFriend = IsFriend(), mayAdd = MyLevel() >= TownTripLevel();
  relationFriend->SetActive(true);
  // The two conditions are opposites, so exactly one of the buttons is visible. Below the required
  // level that is the gray "AddFriend", even for someone who is a friend already.
  relationFriend->At("AddFriend")->SetActive(!mayAdd || !isFriend);
  relationFriend->At("DelFriend")->SetActive(mayAdd && isFriend);
  relationFriend->At<engine::Button>("AddFriend/BG")->SetNormalSprite(mayAdd ? "BtBgH60Green" : "BtBgH60Gray");
  relationFriend->At<TButtonEnabler>("AddFriend/BG")->enableButton = mayAdd;
  const RelationLook& look = kRelations[relation];
  // Matches by name, so the children of "Icons" must be named as in kRelations. A name without a
  // match leaves all icons hidden.
  for (engine::SceneObject* icon : relationFriend->At("Icons")->Children()) icon->SetActive(icon->Name() == look.icon);
  socialInfoView->At<engine::Label>("Favor/Relation/Label")->text = StringUtil::GetUIString(look.text);
}

// Shows two separate memberships. The clan comes from the association fields of SocialData, the
// guild from the preview, and an avatar may have either one, both or neither.
void SocialInfoWidget::ShowGuilds() {
  engine::SceneObject* clan = socialInfoView->At("Character/Clan");
  clan->SetActive(socialData->associationId != 0);
  if (socialData->associationId != 0) {
    clan->At<engine::TextureWidget>("clanIcon")->texture =
        ResourceHelper::GetItemIconTextureByName(socialData->associationIcon);
    clan->At<engine::Label>("clanSign")->text = socialData->associationSign;
    clan->At<engine::Label>("clanName")->text = socialData->associationName;
  }
  const Kivra::AvatarPreview& preview = *socialData->AvatarInfo;
  guildView->SetActive(preview.GuildId() > 0);
  guildView->At<engine::Label>("Name")->text = preview.GuildName();
  guildView->At<engine::Label>("Level/Label")->text = std::to_string(preview.GuildLv());
}

// Builds a new object from the preview on each call. Needs `socialData`, which ShowAlive() checks
// before it calls this.
std::shared_ptr<ElfPetData> SocialInfoWidget::FindElf() const {
  const auto& elf = socialData->AvatarInfo->Elf();
  return elf ? std::make_shared<ElfPetData>(elf, avatarID) : nullptr;
}

void SocialInfoWidget::UpdateMyProfileThumbnail(const std::shared_ptr<engine::Texture>& picture) {
  // The picture may come before the view is set up, and is then ignored.
  if (viewInitialized) socialInfoView->At<engine::TextureWidget>("User/Icon")->texture = picture;
}

void SocialInfoWidget::Visit(bool tryVisitHouse) {
  const DataManager& data = DataManager::Instance();
  // The profile may be the player's own. A trip to the town where they already are is refused.
  bool isAtHome = data.IsInMyTown() && avatarID == data.MyAvatarID;
  if (!socialData || !IsExpanded() || isAtHome || UIManager::Instance().GetCurrentState() != UIState::GUIView) return;
  if (!Friendship::CanBeVisited(socialData->AvatarInfo->LevelPoint())) return;
  // Read before Hide(), since closing may destroy this screen. From there on only locals and the
  // argument are used.
  std::int64_t town = socialData->AvatarInfo->TownId();
  Hide();
  UIManager::Instance().ChangeToBasicState();
  SceneHelper::LeaveTown(town, tryVisitHouse);
}

// Takes a request that has been sent already. The lock is released through the guard when the
// request ends, whether or not it succeeded, and not at all if this screen is gone by then.
void SocialInfoWidget::LockFriendship(const std::shared_ptr<NetMessageContext>& request) {
  friendBtnLock = true;
  request->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { friendBtnLock = false; })));
}

void SocialInfoWidget::OnClickAddFriend() {
  if (friendBtnLock) return;
  // Explains the refusal instead of just ignoring the tap. With level 10 required, a player at 9
  // gets the message with "10" in it.
  if (int level = TownTripLevel(); MyLevel() < level) {
    std::string text = StringUtil::GetUIString("LevLockAvailable", std::to_string(level));
    // Takes the line breaks out of the UI string, so that the alert shows it as running text.
    std::erase(text, '\n');
    return WidgetManager::Instance().AlertWithString(AlertMessageType::Prohibition, text);
  }
  if (!Friendship::CanBeAdded(avatarID)) return;
  auto add = [this] {
    // Tested again, because time passes while the question is open and another request may have
    // started in between.
    if (friendBtnLock) return;
    LockFriendship(
        NetworkHelper::SendFriendAdd(avatarID, {}, GOAction<>::New(object)->OnLive([this] { ResetLayOut(); })));
  };
  AskPlayer::YesOrNo(StringUtil::GetUIString("Question_AddFriend"), engine::Guarded(this, add));
}

void SocialInfoWidget::OnClickDelFriend() {
  if (friendBtnLock) return;
  auto remove = [this] {
    if (friendBtnLock) return;
    LockFriendship(
        NetworkHelper::SendFriendRemove(avatarID, GOAction<>::New(object)->OnLive([this] { ResetLayOut(); })));
  };
  AskPlayer::YesOrNo(StringUtil::GetUIString("Question_RemoveFriend"), engine::Guarded(this, remove));
}

bool SocialInfoWidget::IsBlocked() const { return Friendship::IsBlocked(avatarID); }

// Tests a single bit, so a mutual friendship counts too: relations 1 and 3 give true, 0 and 2
// false. Needs `socialData`.
bool SocialInfoWidget::IsFriend() const {
  int relation = static_cast<int>(socialData->AvatarInfo->Relation());
  return (relation & static_cast<int>(Kivra::AvatarRelation::Friend)) != 0;
}

void SocialInfoWidget::OnClickBan() {
  if (!socialData || friendBtnLock) return;
  bool blocks = !IsBlocked();
  int most = ConstantOf(ConstantType::BlockAvatarCountMax);
  // The limit holds for blocking only. With 50 allowed and 50 blocked, another is refused, but
  // unblocking still works.
  if (blocks && std::ssize(DataManager::Instance().BlockedAvatars) >= most) return Prohibit("BlackList_FullList");
  // Asks before a friend is blocked, because that ends the friendship.
  if (!blocks || !IsFriend()) return SetBlocked(blocks);
  AskPlayer::YesOrNo(StringUtil::GetUIString("Question_RemoveFriend"),
                     engine::Guarded(this, [this] { SetBlocked(true); }));
}

void SocialInfoWidget::SetBlocked(bool blocks) {
  // Tested again, because this also runs after the question, when the data may have been dropped
  // or a request started.
  if (!socialData || friendBtnLock) return;
  // Copies the nickname now. By the time the answer arrives, `socialData` may have been replaced
  // or cleared by a new lookup.
  auto done = GOAction<>::New(object)->OnLive([=, this, nickname = socialData->AvatarInfo->Nickname()] {
    // Reads the state anew and reports success only if it is the one that was asked for. The
    // profile is drawn again in either case.
    if (IsBlocked() == blocks) {
      // Blocking ends the friendship, so the local friend list is brought in line here, without a
      // removal request of its own.
      if (blocks) DataManager::Instance().Friend->RemoveFriend(avatarID);
      const char* text = blocks ? "BlackList_SuccessLock" : "BlackList_SuccessUnLock";
      Friendship::Tell(AlertMessageType::Prohibition, text, nickname);
    }
    ResetLayOut();
  });
  // The buttons are locked until the request has ended.
  LockFriendship(blocks ? NetworkHelper::SendBlockAvatarAdd(avatarID, done)
                        : NetworkHelper::SendBlockAvatarRemove(avatarID, done));
}

void SocialInfoWidget::OnClickFameInfo() { HUDSupport::ShowWidget(FameInfoWidget::kID); }
