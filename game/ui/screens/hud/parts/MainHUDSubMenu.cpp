/*
 * Runs a slot menu together with the parts that move along with it: a settings panel, the chat
 * button and a set of default buttons. Toggle() of the base class flips subMenuToggle and calls
 * ShowMenu(), which moves the slots and the default buttons by its argument, but the panel by
 * subMenuToggle. UpdateView() brings all of these back to the closed state, while
 * UpdateViewInPosition() chooses the visible slots and places them. UpdateNewIcons() takes the
 * slots' visibility into account, so it has to run after ShowSlots() to match a new choice.
 */
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"

#include "engine/math/Random.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/SpriteAnimation.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/hud/CollectionBtn.h"
#include "game/ui/screens/hud/EmotionWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "game/ui/screens/storage/StorageInfoWidget.h"
#include "schema/design/Level.h"
#include "schema/design/Pet.h"
#include "schema/wire/Mail.h"

#include <algorithm>

using engine::EaseType;
using engine::SceneObject;
using HUDSupport::IsPermitted;
using HUDSupport::Mark;
using Kivra::Blueprint::PermitActionType;

static const engine::Declares<MainHUDSubMenu, MainHUDSlotMenu> declaredMainHUDSubMenu("MainHUDSubMenu", [](auto& type) {
  type.Field("_defaultSubMenu", &MainHUDSubMenu::_defaultSubMenu);
});

namespace {

constexpr float SettingDuration = 0.3f;
// Both are heights of the view in the settings panel. The chat button moves sideways, between the
// two x positions below.
constexpr float ChatDistanceUpY = -55, ChatDistanceDownY = -350;
constexpr float kChatShownX = -35, kChatAsideX = 135;
constexpr float DEFAULT_SUB_MENU_POP_DELAY = 0.1f, DEFAULT_SUB_MENU_POP_HIDE_Y_POS = 200;

bool HasMasterGathered() {
  auto& masters = Me().MasterData;
  if (!masters) return false;
  for (auto& master : masters->List) {
    for (auto& [item, count] : master->WorkBag()) {
      // One item with a positive count in any bag is enough; entries with a count of 0 are passed
      // over.
      if (count > 0) return true;
    }
  }
  return false;
}

template <class Pet>
bool IsReadyToGrow(const std::shared_ptr<Pet>& pet) {
  // The order of the checks matters: PetRef is read only if there is a pet, and its Exp() only if
  // PetRef is set. Reaching the needed amount exactly is enough, so 100 of 100 counts as ready.
  return pet && pet->PetRef && pet->CanGrow() && pet->Exp >= pet->PetRef->Exp();
}

}  // namespace

void MainHUDSubMenu::Awake() {
  MainHUDSlotMenu::Awake();
  // The heights are read before DefaultButtonPop() moves a button; a later reading could take a
  // lowered position for the home. The entries are matched to _defaultSubMenu by index.
  for (auto& button : _defaultSubMenu) defaultButtons_.push_back({.homeY = button->LocalPosition().y});
}

void MainHUDSubMenu::ShowMyTownView() { ShowSlots(true); }
void MainHUDSubMenu::ShowResidentTownView() { ShowSlots(false); }

void MainHUDSubMenu::ShowSlots(bool isAtHome) {
  bool mayPack = !GameManager::EntryMeta->HidePacking && !DataManager::Instance().IsInAllianceTown();
  const std::pair<SceneObject*, bool> homeSlots[] = {
      {GetMasterTarget(), IsPermitted(PermitActionType::Master)},
      {GetPackingTarget(), mayPack && IsPermitted(PermitActionType::Packing)},
      {GetMasterCollectTarget(), HasMasterGathered()},
      {GetPetTarget(), IsPermitted(PermitActionType::Elf)},
      {GetFishKeepnetTarget(), IsPermitted(PermitActionType::Fishing) && IsFishKeepnetEnable()},
      {GetMailBoxTarget(), IsPermitted(PermitActionType::Mail)},
      {GetCollectionTarget(), true},
      {GetSettingTargetNew(), true},
  };
  // Away from home the listed slots are hidden whatever the permissions say. The slots set below
  // do not depend on `isAtHome`.
  for (auto [slot, isShown] : homeSlots) slot->SetActive(isAtHome && isShown);
  menu->SetActive(true);
  GetStorageTarget()->SetActive(true);
  GetFriendTargetNew()->SetActive(IsPermitted(PermitActionType::TownTrip));
}

void MainHUDSubMenu::UpdateView() {
  const MyAvatarData& me = Me();
  GetSnsInviteTarget()->SetActive(false);
  GetSurveyTarget()->SetActive(!me.SurveyList.empty() && me.IsSupportedSurvey());
  // Hide() has to come before LayOutSlots(): it marks the row as closed, and so the slots at rest
  // are placed at height 0.
  Hide();
  LayOutSlots();
  // The flag is set directly, because Toggle() would also play a sound and animate the row.
  subMenuToggle = false;
  SetChatBtnView(true);
  InitSettingPanel(false);
  DefaultSubMenuFX(false);
}

void MainHUDSubMenu::UpdateViewInPosition() {
  DataManager& data = DataManager::Instance();
  // An alliance town gets the slots of home too, but ShowSlots() leaves out packing there.
  ShowSlots(data.IsInMyTown() || data.IsInAllianceTown());
  LayOutSlots();
}

void MainHUDSubMenu::Hide() {
  // The base class returns early if the row is closed, so the panel's tween is cancelled here in
  // any case.
  engine::Tweens::Cancel(settingTweenID);
  MainHUDSlotMenu::Hide();
}

void MainHUDSubMenu::ShowMenu(bool active) {
  WidgetManager& widgets = WidgetManager::Instance();
  if (active) {
    // Leaves whirl up from every other slot, beginning with the first or the second one.
    bool hasLeaves = engine::RandomRange(0, 2) == 0;
    // Only the slots that rise take part in the alternation, so a hidden slot does not disturb it.
    // An effect that is already active is not started again.
    RaiseSlots(Order::LastToFirst, [&hasLeaves](SceneObject* slot) {
      auto* leaves = slot->At<engine::SpriteAnimation>("LeafFX");
      if (!hasLeaves) {
        leaves->object->SetActive(false);
      } else if (!leaves->object->IsActiveSelf()) {
        WidgetExtensions::PlayOnce(leaves);
      }
      hasLeaves = !hasLeaves;
    });
    // These two make way for the open menu, and closing it does not bring them back.
    widgets.Hide(ChatWidget::kID);
    widgets.Hide(EmotionWidget::kID);
  } else {
    LowerSlots(Order::FirstToLast);
  }
  auto* pondMessage = widgets.Get<FloatingPondMessage>(FloatingPondMessage::kID);
  if (pondMessage && pondMessage->object->IsActiveSelf()) pondMessage->ShowAutoButton(!active);
  // The panel follows subMenuToggle and not `active`, so a call that does not come from Toggle()
  // leaves it as the last toggle chose.
  ShowSetting(subMenuToggle);
  DefaultSubMenuFX(active);
}

void MainHUDSubMenu::ShowSetting(bool active) {
  if (active) UpdateSettingNewIcon();
  engine::Tweens::Cancel(settingTweenID);
  // In other towns the panel and the chat button stay where they are; only a running tween of the
  // panel has been stopped.
  if (!DataManager::Instance().IsInMyTown()) return;

  SceneObject* panel = Element("RBSafe/H/Panel");
  // The panel is activated before it rises and deactivated only after it has sunk, so both
  // movements are visible.
  if (active) panel->SetActive(true);
  settingTweenID =
      engine::Tweens::MoveLocalY(panel->At("View"), active ? ChatDistanceUpY : ChatDistanceDownY, SettingDuration)
          .Ease(EaseType::easeOutQuad)
          .OnComplete([panel, active] { panel->SetActive(active); })
          .Id();
  RepositionSettingPanel();
  SetChatBtnView(!active);
}

void MainHUDSubMenu::InitSettingPanel(bool isActive) {
  // A tween still running would move the view away from the position set here, and its end could
  // switch the panel again.
  engine::Tweens::Cancel(settingTweenID);
  SceneObject* view = Element("RBSafe/H/Panel/View");
  view->SetLocalPosition({view->LocalPosition().x, isActive ? ChatDistanceUpY : ChatDistanceDownY, 0});
  view->Parent()->SetActive(isActive);
  RepositionSettingPanel();
}

void MainHUDSubMenu::RepositionSettingPanel() {
  Element("RBSafe/H/Panel/View/Grid")->GetComponent<engine::Table>()->Reposition();
}

void MainHUDSubMenu::UpdateSettingNewIcon() { Mark(GetSettingTargetNew(), Me().IsNewAnnouncement()); }

void MainHUDSubMenu::SetChatBtnView(bool isActive) {
  engine::Tweens::Cancel(chatTweenID_);
  chatTweenID_ =
      engine::Tweens::MoveLocalX(GetChatButtonTarget(), isActive ? kChatShownX : kChatAsideX, SettingDuration)
          .Ease(EaseType::easeOutQuad)
          .Id();
}

void MainHUDSubMenu::HideSurveyButton() {
  GetSurveyTarget()->SetActive(false);
  RepositionSettingPanel();
}

void MainHUDSubMenu::DefaultSubMenuFX(bool defaultMenuPopDown) {
  // A repeated call with the same state leaves running tweens alone, which would otherwise start
  // over with their delays.
  if (std::exchange(_defaultSubMenuActive, defaultMenuPopDown) == defaultMenuPopDown) return;
  for (std::size_t i = 0; i < defaultButtons_.size(); i++) {
    // The buttons start one after the other: the first at once, the third after 2 * 0.1 = 0.2 s.
    DefaultButtonPop(i, static_cast<float>(i) * DEFAULT_SUB_MENU_POP_DELAY, defaultMenuPopDown);
  }
}

void MainHUDSubMenu::DefaultButtonPop(std::size_t index, float delayStart, bool isDefaultMenuPopDown) {
  DefaultButton& button = defaultButtons_.at(index);
  // The goal is derived from homeY and not from the current height, so a change of direction
  // halfway causes no drift. With a homeY of 50, the button goes down to -150 and returns to 50.
  float y = button.homeY - (isDefaultMenuPopDown ? DEFAULT_SUB_MENU_POP_HIDE_Y_POS : 0);
  engine::Tweens::Cancel(button.tweenID);
  button.tweenID = engine::Tweens::MoveLocalY(_defaultSubMenu[index].Get(), y, SettingDuration)
                       .Delay(delayStart)
                       .Ease(EaseType::easeOutQuad)
                       .Id();
}

bool MainHUDSubMenu::UpdateNewIcons() {
  // A missing box counts as empty, and expired mail is no news. The time is read once, so all
  // mails are judged by the same moment.
  auto hasMailIn = [now = ServerNow()](const auto& box) {
    return box && std::ranges::any_of(box->Items, [now](const auto& mail) { return mail->ExpireAt() > now; });
  };
  const bool hasMail = hasMailIn(Me().MailBox) || hasMailIn(Me().SocialMailBox);
  // The collection button refreshes its own mark, which is not part of the returned value.
  GetCollectionTarget()->GetComponent<CollectionBtn>()->RefreshRedPoint();
  const std::pair<SceneObject*, bool> news[] = {
      {GetMasterTarget(), false},
      {GetPackingTarget(), false},
      {GetMasterCollectTarget(), false},
      {GetFishKeepnetTarget(), IsFishKeepnetEnable()},
      {GetClothBagTarget(), IsExistNewCostume()},
      {GetMailBoxTarget(), hasMail},
      {GetPetTarget(), IsFieldPetLevelUp() || IsMyPetLevelUp()},
  };
  // Hidden slots do not count, for example on a visit: a player who follows the menu's mark has to find what is new.
  bool isAnyNew = false;
  // The operator |= calls Mark() for each slot even after a first hit. A short-circuiting || would
  // leave the later marks out of date.
  for (auto [slot, isNew] : news) isAnyNew |= Mark(slot, isNew && slot->IsActiveSelf());
  return isAnyNew;
}

bool MainHUDSubMenu::IsExistNewCostume() const {
  using enum PlayerLocalData::Key;
  // An entry in just one of the three lists is enough.
  return std::ranges::any_of(std::array{List_NewBodyCloth, List_NewHeadAcc, List_NewBodyAcc}, [](auto list) {
    return !DataManager::Instance().Local->GetList<std::int32_t>(list).empty();
  });
}

bool MainHUDSubMenu::IsFieldPetLevelUp() const {
  DataManager& data = DataManager::Instance();
  if (!data.IsInMyTown()) return false;
  for (auto& [id, pet] : data.FieldPets) {
    if (IsReadyToGrow(pet)) return true;
  }
  return false;
}

bool MainHUDSubMenu::IsMyPetLevelUp() const {
  return DataManager::Instance().IsInMyTown() && IsReadyToGrow(DataManager::Instance().MyPet);
}

bool MainHUDSubMenu::IsFishKeepnetEnable() const { return !Me().Keepnet.empty(); }

void MainHUDSubMenu::OnSlotPopped() {
  // AttachSubMenuFX() gets here when a slot rises alone. DefaultSubMenuActiveByStorageInfo() makes
  // the same call with a value worked out from the current state.
  GetComponentInParent<MainHUDWidget>(true)->GetTopMenu()->SwitchActiveByPopFX(false);
}

void MainHUDSubMenu::DefaultSubMenuActiveByStorageInfo() {
  // Away from home there is no banner.
  auto* gauge = WidgetManager::Instance().Get<StorageInfoWidget>();
  // A missing widget counts as not expanded, so at home the result is then true.
  bool isShown = DataManager::Instance().IsInMyTown() && !(gauge && gauge->IsExpanded());
  GetComponentInParent<MainHUDWidget>(true)->GetTopMenu()->SwitchActiveByPopFX(isShown);
}

void MainHUDSubMenu::PlaySlotFX(SceneObject* slot) {
  // For a hidden slot nothing is played, and `sparkle` keeps the effect of the call before.
  if (!slot->IsActive()) return;
  sparkle = slot->At<engine::SpriteAnimation>("FX");
  WidgetExtensions::PlayOnce(sparkle.Get());
}

bool MainHUDSubMenu::IsRunningSpriteAnimation() const {
  // This speaks only of the effect that PlaySlotFX() started last; one that was hidden in the
  // meantime does not count as running.
  return sparkle && sparkle->IsActiveAndEnabled() && sparkle->IsPlaying();
}
