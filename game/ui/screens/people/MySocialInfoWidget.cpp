/*
 * Fills the player's own profile with the preview that the base looks up and with figures from the
 * local player data. The base calls ShowData() once it has found the avatar, whereas the clothes
 * are drawn by ShowEquipment(), which a subscription from OnSetupView() starts. A change of
 * clothes also sets a flag, and the next OnUpdateState() turns that into a new lookup. Typed text
 * is kept in `lastGreeting`, so it outlives such a lookup, and goes to the servers through
 * SubmitGreeting() when the screen shrinks or the player leaves for the guild's town.
 */
#include "game/ui/screens/people/MySocialInfoWidget.h"

#include "engine/physics/Collider2D.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/TabConversions.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/chat/ChatFilter.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/social/SocialData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/AccountRequests.h"
#include "game/text/ColourTags.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/avatar/EquipmentSelectWidget.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/pets/PetSelectFollowWidget.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "schema/design/Constant.h"
#include "schema/design/Level.h"
#include "schema/design/Pet.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Association.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/FarmCrop.h"
#include "schema/wire/Letter.h"
#include "schema/wire/TreasureBox.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

using Kivra::Blueprint::ConstantType;
using Kivra::Blueprint::PermitActionType;
using Kivra::Blueprint::TokenType;

static const engine::Declares<MySocialInfoWidget, ProfileWidget> declaredMySocialInfoWidget(
    "MySocialInfoWidget", [](auto& type) {
      type.Field("pictureTooltip", &MySocialInfoWidget::pictureTooltip);
      type.Field("editNameTooltip", &MySocialInfoWidget::editNameTooltip);
      type.Field("pictureViewer", &MySocialInfoWidget::pictureViewer);
      type.Field("removePictureEnabler", &MySocialInfoWidget::removePictureEnabler);
      type.Field("viewPictureEnabler", &MySocialInfoWidget::viewPictureEnabler);
      type.Field("userGreeting", &MySocialInfoWidget::userGreeting);
      type.Field("nickname", &MySocialInfoWidget::nickname);
      type.Field("_editNameUi", &MySocialInfoWidget::_editNameUi);
      type.Operation("OnClickPictureFrame", &MySocialInfoWidget::OnClickPictureFrame);
      type.Operation("OnClickCamera", &MySocialInfoWidget::OnClickCamera);
      type.Operation("OnClickAlbum", &MySocialInfoWidget::OnClickAlbum);
      type.Operation("OnClickViewPicture", &MySocialInfoWidget::OnClickViewPicture);
      type.Operation("OnClickClosePicture", &MySocialInfoWidget::OnClickClosePicture);
      type.Operation("OnClickRemovePicture", &MySocialInfoWidget::OnClickRemovePicture);
      type.Operation("OnClickEditName", &MySocialInfoWidget::OnClickEditName);
      type.Operation("OnClickNameChange", &MySocialInfoWidget::OnClickNameChange);
      type.Operation("OnClickBackground", &MySocialInfoWidget::OnClickBackground);
      type.Operation("OnClickClanIcon", &MySocialInfoWidget::OnClickClanIcon);
      type.Operation("OnClickSelectElfPet", &MySocialInfoWidget::OnClickSelectElfPet);
      type.Operation("OnChangeGreeting", &MySocialInfoWidget::OnChangeGreeting);
      type.Operation("OnChangeNickname", &MySocialInfoWidget::OnChangeNickname);
      type.Operation("OnClickGuildInfo", &MySocialInfoWidget::OnClickGuildInfo);
    });

static DataManager& Data() { return DataManager::Instance(); }

// Whether the player is in their own town or their guild's. Only there can they change the greeting.
static bool IsAmongOwn() { return Data().IsInMyTown() || Data().IsInAllianceTown(); }

// The base goes first and already looks up the avatar, so ShowData() may have run before the
// subscriptions below exist.
void MySocialInfoWidget::OnSetupView() {
  ProfileWidget::OnSetupView();
  auto& changes = Me().Equipment->EquipmentChangedAt;
  // Takes the first value too, unlike the two subscriptions that follow. ShowData() does not draw
  // the clothes, so this is what fills the slots when the screen opens.
  changes.Subscribe([this] { ShowEquipment(); }).EndWhenDisabled(this);
  // Sets a flag instead of calling ResetLayOut() here, so that several changes before the next
  // update cost one lookup, which may mean a request to the servers.
  changes.Skip(1).Subscribe([this] { isOutdated_ = true; }).EndWhenDisabled(this);
  // A new nickname goes to ShowName() alone and needs no new lookup.
  Me().Nickname.Skip(1).Subscribe([this] { ShowName(); }).EndWith(this);
  // Decided once, at set-up. OnClickClanIcon() tests for the guild's town again.
  socialInfoView->At<TDoubleClickButton>("Guild/clanIcon")->SetEnabled(!Data().IsInAllianceTown());
}

void MySocialInfoWidget::OnUpdateState() {
  // The flag is cleared before the lookup starts. A change that arrives during ResetLayOut()
  // therefore sets it anew and is handled by the next update, not lost.
  if (std::exchange(isOutdated_, false)) ResetLayOut();
}

void MySocialInfoWidget::ShowNothing() { socialInfoView->SetActive(false); }

// Turns the whole view on as the last step, when its parts have been filled. This undoes
// ShowNothing(), which the base calls while it waits for an answer.
void MySocialInfoWidget::ShowData() {
  ShowBaseInfo();
  ShowGuild();
  ShowCounters();
  ShowPet();
  ShowPicture();
  socialInfoView->SetActive(true);
}

// Runs again after every lookup that finds the avatar, so it must not overwrite what the player is
// typing.
void MySocialInfoWidget::ShowBaseInfo() {
  const Kivra::AvatarPreview& preview = *socialData->AvatarInfo;
  // The same constant is the limit in SubmitGreeting(); keep the two in step.
  userGreeting->characterLimit = ConstantOf(ConstantType::GreetingLengthMax);
  userGreeting->selectsAllOnFocus = false;
  // Typed text wins over the greeting in the preview. Without this, changing clothes would throw
  // away an unsent greeting, because that leads to ResetLayOut() and back to here.
  userGreeting->SetQuietly(lastGreeting.value_or(preview.Greeting()));
  CountGreeting();
  socialInfoView->At<engine::Label>("Name")->text = preview.Nickname();

  std::int32_t maxExp = Me().Stat->MaxExp, exp = Me().Stat->Exp();
  // Both must be positive: a maximum of 0 would otherwise be a divisor, and a negative value would
  // give a negative bar.
  bool hasExp = exp > 0 && maxExp > 0;
  auto* bar = socialInfoView->At<engine::ProgressBar>("Exp");
  // With 150 of 200 the bar stands at 0.75. With 250 of 200 the quotient 1.25 is cut to 1, while
  // the label below still gets both numbers uncut.
  bar->SetValue(hasExp ? std::min(static_cast<float>(exp) / static_cast<float>(maxExp), 1.0f) : 0);
  bar->object->At<engine::Label>("Label")->text = fmt::format("{}/{}", ToNumberString(exp), ToNumberString(maxExp));

  for (const char* button : {"Edit", "Greeting/Edit"}) socialInfoView->At(button)->SetActive(IsAmongOwn());
  // Turns off touch on the input field itself as well as the edit buttons. Elsewhere the greeting
  // can be read but not edited.
  for (auto* touch : userGreeting->object->GetComponents<engine::Collider2D>()) touch->SetEnabled(IsAmongOwn());
}

void MySocialInfoWidget::ShowGuild() const {
  auto* guild = socialInfoView->At("Guild");
  const auto& mine = Data().AssoicationData;
  // The order matters: `mine` is tested before it is used. The lines after the return rely on
  // AssociationBag being set, which membership alone does not show.
  bool isMember = mine && mine->IsJoinAssoiac() && mine->AssociationBag;
  guild->SetActive(isMember);
  if (!isMember) return;
  guild->At<engine::TextureWidget>("clanIcon")->texture =
      ResourceHelper::GetItemIconTextureByName(mine->AssociationBag->SignIcon());
  guild->At<engine::Label>("clanSign")->text = mine->AssociationBag->Sign();
  guild->At<engine::Label>("clanName")->text = mine->AssociationBag->AssociationName();
}

// Water, letters, feed and fertilizer get an empty text when their data is absent, so the label
// does not keep an old number.
void MySocialInfoWidget::ShowCounters() const {
  const auto& limits = BlueprintStorage::Const;
  auto outOf = [](std::int32_t count, std::int32_t most) { return fmt::format("{}/{}", count, most); };
  MyAvatarData& me = Me();
  auto water = me.UpdateWaterBucket();
  auto paper = me.UpdateLetterPaper();
  auto feed = me.UpdateAquariumFeed();
  auto boxes = me.TreasureBox;
  auto fertilizer = BlueprintStorage::Instance().GetTokenByType(TokenType::TreeWater);
  // Each name is also the name of a child of "Counters" that holds a "Qty" label. A new row here
  // needs such a child. "Box" counts what is left, not what is used: 2 opened of 5 gives "3/5".
  const std::pair<const char*, std::string> counters[] = {
      {"Water", water ? outOf(water->FarmWaterBucketCount(), limits.MaxWaterCount) : ""},
      {"Letter", paper ? outOf(paper->LetterPaperCount(), limits.MaxLetterCount) : ""},
      {"Feed", feed ? outOf(feed->AquariumFishFeedCount(), limits.MaxFeedCount) : ""},
      {"Box", boxes ? outOf(boxes->MaxDailyOpenCount() - boxes->DailyOpenCount(), boxes->MaxDailyOpenCount()) : "4/4"},
      {"Package", ToNumberString(me.Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::PackageStamp))},
      {"TreeWater", fertilizer ? outOf(me.UpdateToken(TokenType::TreeWater), fertilizer->MaxQty()) : ""},
  };
  for (const auto& [name, text] : counters)
    socialInfoView->At("Counters")->At(name)->At<engine::Label>("Qty")->text = text;
  socialInfoView->At("Counters/Box")->SetActive(HUDSupport::IsPermitted(PermitActionType::TreasureBox));
}

// "Empty" and "Info" exclude each other, and both are set on each call because the view may still
// show the state of an earlier one.
void MySocialInfoWidget::ShowPet() const {
  constexpr int kFineGrade = 3;
  auto* view = socialInfoView->At("Pet");
  auto pet = Data().MyPet ? Data().MyPet->PetRef : nullptr;
  view->At("Empty")->SetActive(!pet);
  view->At("Info")->SetActive(pet != nullptr);
  if (!pet) return;
  auto* info = view->At("Info");
  info->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetPetIconTexture(pet->Name());
  // Grades 1 and 2 get the first board, grade 3 and above the second.
  info->At<engine::Sprite>("Board")->spriteName = pet->Grade() < kFineGrade ? "Raft_BoxBody01" : "Raft_BoxBody02";
  info->At<engine::Sprite>("Grade")->spriteName =
      std::string(DataHelper::ConvertPetIconType(static_cast<std::int16_t>(pet->Grade())));
  info->At<engine::Label>("Level")->text = std::to_string(pet->Level());
}

// Asks the local player data, not the preview, so the elf is current even if the preview is older.
// The base calls this from ShowAlive().
std::shared_ptr<ElfPetData> MySocialInfoWidget::FindElf() const {
  return Me().GetElfPetByFollowTarget(ElfPetFollowTarget::Player, 0);
}

void MySocialInfoWidget::OnClickSelectElfPet() {
  if (!Data().IsInMyTown()) return;
  if (!HUDSupport::IsPermitted(PermitActionType::Elf)) {
    return WidgetManager::Instance().AlertWithString(AlertMessageType::Info,
                                                     StringUtil::GetUIString("ElfPet_SelectElfButNoUnlockTips"));
  }
  // Fetched before Hide(). After that call the method uses nothing but this local pointer, because
  // closing a screen may destroy it.
  auto elf = FindElf();
  UIManager::Instance().HideWidgetsToPetWidgets();
  Hide();
  PetSelectFollowWidget::Open(elf, ElfPetFollowTarget::Player, 0);
}

void MySocialInfoWidget::OnClickClanIcon() {
  bool isMember = Data().AssoicationData && Data().AssoicationData->IsJoinAssoiac();
  // Leaves only from the player's own profile, as a member, and when not in the guild's town
  // already.
  if (avatarID != Data().MyAvatarID || !isMember || Data().IsInAllianceTown()) return;
  // Leaving the town does not close this screen, so this does what closing would do.
  SubmitGreeting();
  OnClosed();
  SceneHelper::LeaveTownToAllianceTown();
}

// ---- What the player wears

void MySocialInfoWidget::ShowEquipment() {
  // Works on a local list, so the pieces added below do not end up in the player's equipment.
  Worn worn = Me().Equipment->GetMyEquipments();
  // Adds the clothes that belong to the avatar's looks. They are not among the player's equipment, but everybody sees
  // them.
  for (const auto& piece : ClothesOf(Me().Appearence->GetAvatarOutfit())) {
    // Compares by Ref, since the pieces from ClothesOf() have no ID. If the player wears 501 and
    // the outfit lists 501 and 502, only 502 is added. A duplicate would count its prosperity
    // twice in ShowWorn().
    auto isSame = [&](const auto& each) { return each->Data->Ref() == piece->Data->Ref(); };
    if (std::ranges::none_of(worn, isSame)) worn.push_back(piece);
  }
  for (EquipmentSlot* slot : ShowWorn(worn)) {
    slot->onClickSlot = [](EquipmentSlot* touched) {
      if (!Data().IsInMyTown()) return;
      WidgetManager::Instance().Show<EquipmentSelectWidget>([&](EquipmentSelectWidget* choice) {
        choice->SelectSocket = touched->SlotSocket;
        choice->TargetOwner = Kivra::EquipOwner::Player;
        // Clothes added from the outfit have ID 0. They are shown in the slot but are not the
        // player's equipment, so the selection then opens without a current piece.
        bool isOwned = touched->equipmentData && touched->equipmentData->ID() != 0;
        choice->CurEquip = isOwned ? touched->equipmentData : nullptr;
      });
    };
  }
}

// ---- The greeting, which is sent when the profile closes

void MySocialInfoWidget::CountGreeting() const {
  userGreeting->object->At<engine::Label>("Count")->text = LengthOfText(*userGreeting);
}

void MySocialInfoWidget::OnChangeGreeting() {
  // Ignores changes until the screen is fully open, so that `lastGreeting` holds what the player
  // typed and not what was filled in during opening.
  if (!IsExpanded()) return;
  // Comes first, so that the count and the kept text are taken from the shortened line.
  KeepToOneLine(*userGreeting);
  CountGreeting();
  lastGreeting = userGreeting->text;
}

void MySocialInfoWidget::SubmitGreeting() {
  if (!socialData || !IsAmongOwn() || avatarID != Data().MyAvatarID) return;
  // Removes the colour tags first, because a tag within a word would hide that word from the filter.
  std::string text = DataHelper::ApplyFilter(WithoutColourTags(userGreeting->text), Data().GetChatFilter());
  Kivra::AvatarPreview& preview = *socialData->AvatarInfo;
  int longest = ConstantOf(ConstantType::GreetingLengthMax);
  // Measures the decoded text, so a character of several bytes is not counted several times. The
  // test applies to the filtered text; if that is too long, it is dropped without a message.
  if (text == preview.Greeting() || std::ssize(engine::Unicode::Decode(text)) > longest) return;
  // Updates the local preview at once. A second call, such as the one on shrinking after
  // OnClickClanIcon(), then finds the same text and sends nothing.
  preview.SetGreeting(text);
  NetworkHelper::SendAvatarGreetingChange(text);
}

void MySocialInfoWidget::OnEndShrink() { SubmitGreeting(); }

// The HUD is told last, after the old picture has been dropped and a new one asked for. It is
// skipped if no HUD is found.
void MySocialInfoWidget::OnClosed() {
  UIManager& ui = UIManager::Instance();
  ui.myAvatarRT = nullptr;
  ui.PrepareResidentAvatarPicture();
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->UpdateAvatarPic();
}

// A tap on the background cancels: the typed name is discarded, and the picture menu and the name
// panel close.
void MySocialInfoWidget::OnClickBackground() {
  nickname->SetQuietly("");
  pictureTooltip->SetActive(false);
  _editNameUi.Close();
}
