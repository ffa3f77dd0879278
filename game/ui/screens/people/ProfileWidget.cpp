/*
 * Finds the avatar of a profile and drives what the derived screens show. ResetLayOut() uses the
 * data of the resident, a cached entry that has not expired, or a request to the servers. The
 * answer to a request is not read from its callback but from the shared SocialInfos, whose change
 * signal leads through FetchData() to ShowFound(). That sets `socialData` before it calls the
 * derived ShowData(). The live figures of avatar and elf need both the data and a fully open
 * screen, so ShowAlive() is tried from ShowFound() and from OnEndExpand().
 */
#include "game/ui/screens/people/ProfileWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/social/SocialData.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/data/town/ResidentData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/requests/Guard.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/avatar/AvatarLookView.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/people/FriendWidget.h"
#include "game/ui/screens/pets/PetLookViews.h"
#include "schema/design/Clothing.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Equipment.h"

#include <algorithm>

static const engine::Declares<ProfileWidget, PopupBaseType1> declaredProfileWidget("ProfileWidget", [](auto& type) {
  type.Field("socialInfoView", &ProfileWidget::socialInfoView);
  type.Field("ZhuangBeiRoot", &ProfileWidget::ZhuangBeiRoot);
  type.Field("elfPetNone", &ProfileWidget::elfPetNone);
  type.Field("level", &ProfileWidget::level);
  type.Field("Prosperity", &ProfileWidget::Prosperity);
  type.Field("petLookView", &ProfileWidget::petLookView);
  type.Operation("OnClickClose", &ProfileWidget::OnClickClose);
  // Navigating back runs the same method as the close button, so both take the same way out.
  type.Operation("OnNavigateBack", &ProfileWidget::OnClickClose);
});

static void AlertUnknown() { WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_UnknownUser"); }

void ProfileWidget::Start() { SetupViewTransform(object->At("Child")); }

void ProfileWidget::OnSetupView() {
  // Must be set before ResetLayOut(), because ShowFound() uses it and may run at once if the
  // avatar is known.
  avatarLookView_ = viewTransform->GetComponentInChildren<AvatarLookView>(true);
  if (isExistBackWidget) UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  // Subscribed before the lookup starts, so that an answer cannot slip by. The first value is
  // skipped because ResetLayOut() below does the first lookup itself.
  DataManager::Instance().SocialInfosChangedAt.Skip(1).Subscribe([this] { FetchData(avatarID); }).EndWith(this);
  ResetLayOut();
}

bool ProfileWidget::IsOfResident() const {
  const auto& resident = DataManager::Instance().Resident;
  return resident && resident->ID == avatarID;
}

void ProfileWidget::ResetLayOut() {
  DataManager& data = DataManager::Instance();
  expired_ = nullptr;
  if (IsOfResident()) {
    // A reference, so a new entry is stored in SocialInfos. It is rebuilt on each call, whatever
    // its expiry time.
    auto& info = data.SocialInfos[avatarID];
    if (!info) info = std::make_shared<SocialData>();
    info->SetAvatarPreview(data.Resident, data.GetHouse(), 0, 0);
    return ShowFound(info);
  }
  auto known = DictionaryExtensions::GetOrNull(data.SocialInfos, avatarID);
  // Data is still good at the very moment it expires: with 1000 as the limit, it is shown at 1000
  // and asked for again at 1001.
  if (known && known->CacheExpireAt >= ServerNow()) return ShowFound(known);
  // Remembered so that FetchData() can tell this old entry from the answer.
  expired_ = known;
  Ask();
}

void ProfileWidget::Ask() {
  // An empty `socialData` marks this screen as waiting; FetchData() does nothing while it is set.
  socialData = nullptr;
  ShowNothing();
  auto* panel = viewTransform->At<TWaitPanel>("WaitPanel");
  panel->Play();
  // Holds a checked reference, because the panel may be gone by the time the request lets go of
  // the guard.
  NetworkHelper::Guard stop([wait = engine::Ref<TWaitPanel>(panel)] {
    if (wait) wait->Stop();
  });
  // Reports only that there is no such avatar. Found data is shown by FetchData().
  auto tellOfNobody = [](const Kivra::AvatarPreviewAck& ack) {
    if (!ack.Preview()) AlertUnknown();
  };
  NetworkHelper::SendAvatarPreview(avatarID)
      ->Releasing(stop)
      ->OnSuccess<Kivra::AvatarPreviewAck>(object, tellOfNobody)
      ->OnFailure(object, [](const std::string&) { AlertUnknown(); });
}

// The subscription passes this screen's own ID on any change of SocialInfos, so the change may
// concern someone else.
void ProfileWidget::FetchData(std::int64_t fetchedAvatarID) {
  if (fetchedAvatarID != avatarID || socialData) return;
  auto known = DictionaryExtensions::GetOrNull(DataManager::Instance().SocialInfos, avatarID);
  // Compares pointers: an answer counts as new only if it is stored as a new object. Without the
  // test, a change for another avatar would bring the expired data back.
  if (known && known != expired_) ShowFound(known);
}

void ProfileWidget::ShowFound(std::shared_ptr<SocialData> data) {
  viewTransform->At<TWaitPanel>("WaitPanel")->Stop();
  // An entry can exist without a preview, and is then treated like an unknown avatar.
  socialData = data->AvatarInfo ? std::move(data) : nullptr;
  if (!socialData) {
    ShowNothing();
    return AlertUnknown();
  }
  const Kivra::AvatarPreview& preview = *socialData->AvatarInfo;
  // Starts from a new object, so nothing of an earlier look remains if the preview has no outfit.
  avatarLookView_->avatarAppearence = std::make_shared<CharacterAppearenceData>();
  if (preview.Outfit()) avatarLookView_->avatarAppearence->CopyFrom(preview.Gender(), *preview.Outfit());
  level->text = ToNumberString(std::int64_t{preview.LevelPoint()});
  ShowData();
  // Before the screen is fully open this is left to OnEndExpand().
  if (currentState == WidgetState::Expanded) ShowAlive();
}

ProfileWidget::Worn ProfileWidget::ClothesOf(const std::shared_ptr<Kivra::AvatarOutfit>& outfit) {
  Worn worn;
  for (std::int32_t id : outfit ? outfit->EquipRefList() : std::vector<std::int32_t>()) {
    auto piece = std::make_shared<Kivra::EquipItem>();
    piece->SetRef(id);
    worn.push_back(std::make_shared<EquipmentData>(piece));
  }
  return worn;
}

std::vector<EquipmentSlot*> ProfileWidget::ShowWorn(const Worn& worn) const {
  constexpr int kSlots = 8;
  auto slots = GUIUtil::CreateItem<EquipmentSlot>(ZhuangBeiRoot.Get(), kSlots, true);
  for (EquipmentSlot* slot : slots) {
    // The first match wins, so the order of `worn` matters. The player's own equipment comes
    // before the clothes of the outfit, which are added at the end.
    auto piece = std::ranges::find_if(worn, [slot](auto& each) { return each->IsContains(slot->SlotSocket); });
    slot->SetData(piece == worn.end() ? nullptr : *piece);
  }
  std::int64_t prosperity = 0;
  // Sums over all pieces, even those that fit no slot. A piece without design data adds 0: 120, 30
  // and one such piece give 150.
  for (const auto& piece : worn) prosperity += piece->EquipmentRef ? piece->EquipmentRef->Prosperity() : 0;
  Prosperity->text = ToNumberString(prosperity);
  return slots;
}

void ProfileWidget::OnEndExpand() { ShowAlive(); }

void ProfileWidget::ShowAlive() {
  if (!socialData) return;
  avatarLookView_->ShowAppearence(false, 1);
  socialInfoView->At<engine::TextureWidget>("Character/Mask")->texture = UIManager::Instance().characterViewRT;
  // Hides the old elf before the new one is set, as ShowAlive() can run repeatedly on an open
  // screen.
  petLookView->HideElfPetView();
  petLookView->elfPet = FindElf();
  elfPetNone->SetActive(!petLookView->elfPet);
  if (petLookView->elfPet) petLookView->ShowElfPetView();
}

void ProfileWidget::OnBeginShrink() {
  if (!avatarLookView_) return;  // the screen was closed before it was set up
  avatarLookView_->HideAppearence();
  socialInfoView->At<engine::TextureWidget>("Character/Mask")->texture = nullptr;
  petLookView->HideElfPetView();
}

void ProfileWidget::OnClickClose() {
  // Also ignores a second tap while the screen is already closing.
  if (!IsExpanded()) return;
  // Read before closing, because that may destroy this object.
  bool leadsToFriends = isConnectFromFriend && !isExistBackWidget;
  isExistBackWidget ? Hide() : UIManager::Instance().ChangeToBasicState();
  if (leadsToFriends) FriendWidget::Open();
  OnClosed();
}
