#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/Stream.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"
#include "game/core/events/EventListener.h"
#include "game/data/HudNews.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/WidgetBase.h"

#include <array>
#include <cstdint>
#include <string_view>

namespace engine {
class Collider2D;
class Grid;
class Label;
struct DateTime;
}  // namespace engine
class InvitationCodeButton;
class MainHUDEventMenu;
class MainHUDLSideMenu;
class MainHUDMoney;
class MainHUDMultiTownMenu;
class MainHUDRSideMenu;
class MainHUDStats;
class MainHUDSubMenu;
class MainHUDTopMenu;

enum class Landing : std::uint8_t;

// The three buttons that carry a mark for new content.
enum class HudMenuType : std::int32_t { MenuBar = 0, FieldDeco = 1, HomeDeco = 2 };

// The groups along the corners and edges of the screen that slide out of view and back.
enum class HUDAnimTarget : std::int32_t {
  LTVert,
  LTHoriz,
  LTHButton,
  LTIcons,
  RT,
  RTH,
  LB,
  RBSafe,
  RBUnsafe,
  T,
  B,
  L,
  RSafe,
  RUnsafe
};

// What is always on the screen in a town: the player's numbers, and the buttons that lead everywhere else. It looks
// different at home, at a neighbour's, among the townsfolk and on a guild's land. Nothing draws it frame by frame:
// whoever changes something raises a flag, and a burst of changes costs one redraw.
class MainHUDWidget final : public WidgetBase, public EventListener {
 public:
  using SceneObject = engine::SceneObject;
  static constexpr std::string_view kID = "Main HUD Widget";

  // Nothing before a town has shown it.
  static MainHUDWidget* Find();

  // Have all of it, the marks for new content or one of the two rows of slots drawn anew with the next frame.
  static void SetDirtyView() { HudNews::View = true; }
  static void SetDirtyNewIcon() { HudNews::NewIcon = true; }
  static void SetDirtySubMenu() { HudNews::SubMenu = true; }
  static void SetDirtyMultiTown() { HudNews::MultiTown = true; }

  void Awake() override;
  void Update() override;
  void OnDestroy() override;
  void Show() override;
  void Hide() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;
  const engine::Observable<engine::Unit>& OnPreShowAsObservable() const { return preShowSubject; }

  // -- Its parts.
  MainHUDStats* GetStats() const { return hudStats.Get(); }
  MainHUDMoney* GetMoney() const { return hudMoney.Get(); }
  MainHUDLSideMenu* GetLSideMenu() const { return hudLSideMenu.Get(); }
  MainHUDRSideMenu* GetRSideMenu() const { return hudRSideMenu.Get(); }
  MainHUDTopMenu* GetTopMenu() const { return hudTopMenu.Get(); }
  MainHUDSubMenu* GetSubMenu() const { return hudSubMenu.Get(); }
  MainHUDEventMenu* GetEventMenu() const { return hudEventMenu.Get(); }
  InvitationCodeButton* InvitationCodeBtn() const { return _invitationCodeBtn.Get(); }

  // -- Drawing.
  void UpdateView();
  // Off while the place changes.
  void SetHUDComponentsEnabled(bool enabled);
  void UpdateNewIconButtons();
  void UpdateNewIconOnMenu(HudMenuType menuType, bool active, int newCount);
  void UpdateFieldDecoButton(bool active);
  void UpdateHomeDecoButton(bool active);
  void UpdateBackMyTownButton(bool active);
  void RepositionEditButton();
  void UpdateAvatarPic();
  void UpdateResidentInfo();
  void UpdateCompass();
  void UpdateViewButton();
  void SetVipType(bool isVip);
  // The time that is left of the guilds' round.
  void SetAllianceRankCD();
  void UpdateNewFameRanking(bool isUpdate);
  void UpdateStockBox();
  void UpdateFameIcon();
  bool HasAnyEvent() const;

  // -- Menus.
  SceneObject* GetMenu(HudMenuType menuType) const;
  // 1 for closed, 2 for open.
  int GetMenuState(HudMenuType menuType) const;
  bool IsSubMenuActive() const;
  void OnToggleMenu(SceneObject* menu);
  void ToggleMenu(HudMenuType menuType);
  void HideSocialMenu();
  void OnToggleSocialSlots();
  void OnToggleMultiTownMenu();

  // While decorations fly there, the lower left corner is seen, over whatever screen is open.
  void AttachDecoFX();
  void DetachDecoFX();
  bool IsDecoFXMode() const { return decoFxAttachCount > 0; }

  // -- What rewards fly to and tutorials point at. The parts have more of them.
  SceneObject* GetLBTarget() const { return object->Find("LB/H"); }
  SceneObject* GetMenuBarTarget() const { return object->Find("RBSafe/H/MenuBar"); }
  SceneObject* GetFieldDecoTarget() const { return object->Find("LB/H/FieldDeco"); }
  SceneObject* GetHomeDecoTarget() const { return object->Find("LB/H/HomeDeco"); }
  SceneObject* GetBackMyTownTarget() const { return object->Find("LB/H/MyTown"); }
  SceneObject* GetDecoFXTarget() const { return object->Find("LB/H/DecoFX"); }
  SceneObject* GetGachaTarget() const { return object->Find("LB/H/Gacha"); }
  SceneObject* GetEditTarget() const { return object->Find("RBSafe/H/Edit"); }
  SceneObject* GetVIPTarget() const { return object->Find("LT/H/Vip"); }
  SceneObject* GetViewButtonTarget() const { return object->Find("RT/V/ViewButton"); }
  SceneObject* GetCompassTarget() const { return object->Find("RT/V/ViewButton/Compass/Icon"); }
  SceneObject* GetHackTarget() const { return object->Find("RT/H/Hack"); }
  SceneObject* GetFacebookTarget() const { return object->Find("RT/H/Facebook"); }
  SceneObject* GetLuckyLvTarget() const;
  SceneObject* GetMultiTownTarget(std::string_view townRefID) const;
  SceneObject* GetMultiTownTarget(std::int32_t townRefID) const;

  // -- Regions. A slide goes on from wherever the last one has come to.
  void ExpandAll();
  void ShrinkAll() { ShrinkAll(false); }
  void HideAll() { ShrinkAll(true); }
  void ExpandBottom();
  void ShrinkBottom(bool expandOthers);
  void ShrinkExceptBottomAll(bool expandOthers);
  void ShrinkExceptTop(bool expandOthers, bool expandChat);
  void ShrinkJoystick() { ShrinkLB(false); }
  void ShowShopButton() { ExpandLB(false); }
  void ShowBackMyTownButton() { ExpandLB(false); }
  void ShowSocialButton() { ExpandRB(); }

  void ExpandLTVert() { ExpandHUD(HUDAnimTarget::LTVert); }
  void ExpandLTHoriz();
  void ExpandLTHButton() { ExpandHUD(HUDAnimTarget::LTHButton); }
  void ExpandLTIcons() { ExpandHUD(HUDAnimTarget::LTIcons); }
  void ExpandRT();
  // In the effects' mode it only comes for what flies there.
  void ExpandLB(bool fxMode);
  void ExpandRB();
  void ExpandT() { ExpandHUD(HUDAnimTarget::T); }
  void ExpandB();
  void ExpandL();
  void ExpandR();
  void ShrinkLTVert(bool noTween) { Shrink(HUDAnimTarget::LTVert, noTween); }
  void ShrinkLTHoriz(bool noTween) { Shrink(HUDAnimTarget::LTHoriz, noTween); }
  void ShrinkLTHButton(bool noTween);
  void ShrinkLTIcons(bool noTween) { Shrink(HUDAnimTarget::LTIcons, noTween); }
  void ShrinkRT(bool noTween);
  void ShrinkLB(bool noTween, Core::Action<> onComplete = {});
  void ShrinkRB(bool noTween);
  void ShrinkT(bool noTween) { Shrink(HUDAnimTarget::T, noTween); }
  void ShrinkB(bool noTween) { Shrink(HUDAnimTarget::B, noTween); }
  void ShrinkL(bool noTween);
  void ShrinkR(bool noTween);

  SceneObject* GetRegion(HUDAnimTarget region) const;
  void ExpandHUD(HUDAnimTarget region, Core::Action<> onComplete = {});
  // Without a handler the region is switched off when it has gone.
  void ShrinkHUD(HUDAnimTarget region, Core::Action<> onComplete = {});
  void HideHUD(HUDAnimTarget region);
  engine::Vector2 AdjustShrinkPosition(HUDAnimTarget region) const;
  engine::Vector2 AdjustExpandPosition(HUDAnimTarget) const { return {}; }

  // -- Buttons. Each does nothing when the player is busy with something that it must not disturb.
  void OnClickOPenShop();
  void OnClickInitialShop();
  void OnClickPlaceMode();
  void OnClickProfile();
  void OnClickPack();
  void OnClickLevel();
  void OnClickChatting();
  void OnClickEmotion();
  void OnClickSetting();
  void OnClickSurvey();
  void OnClickRanking();
  void OnClickLoginEvent();
  void OnClickMissionCenter();
  void OnClickKeepnet();
  void OnClickPet();
  void OnClickPondFishing();
  void OnClickBillingBox();
  void OnClickBackToMyTown();
  void OnClickMailBox();
  void OnClickFriend();
  void OnClickCostume();
  void OnClickCollection();
  void OnClickStorage();
  void OnClickAchieve();
  void OnClickRoseInfo();
  void OnClickFieldPoint();
  void OnClickProsperityPoint();
  void OnClickInteriorPoint();
  void OnClickEmerald();
  void OnClickEnergy();
  void OnClickAddHeart(engine::Collider2D* button);
  void OnClickAddCoin(engine::Collider2D* button);
  void OnClickAddCrystal(engine::Collider2D* button);
  void OnClickCompass();
  void OnClickJoystick();
  void OnClickSnsInvite();
  void OnClickMultiTown(SceneObject* slot);
  void OnClickAddMultiTown();
  void OnClickDailyGift();
  void OnClickWatering();
  void OnClickLetter();
  void OnClickFeed();
  void OnClickPackage();
  void OnClickDayBox();
  void OnClicTreeFertilize();
  void OnClicPetCare();
  void OnClickLemurGame();
  void OnClickArtifactMixer();
  void OnClickFactoryCollect();
  void OnClickFarmCollect();
  void OnClickMaster();
  void OnClickMasterCollect();
  void OnClickGacha();
  void OnClickRoulette();
  void OnClickOpenLuckyLv();
  void OnClickInterstellar();
  void OpenInvitationCodeWidget();
  void OnClickOpenAllianceRank();
  void OnClickAnnouncement();
  void OnClickFameInfo();
  void OnclickHack();
  void OnClickPropStore() {}
  void OnClickPlug() {}
  void OnClickFacebook() {}
  void SetAplShow() {}
  // To open the chat is one of the day's missions.
  void SendDailyMissionAction();

  // The player's own profile, and that of the town's owner.
  engine::Ref<SceneObject> profile, residentProfile;
  engine::Ref<SceneObject> iconObj;  // the icons below it
  engine::Ref<SceneObject> _allianceRankBtn;
  engine::Ref<engine::Label> _allianceRankCDLab;
  engine::Ref<SceneObject> _rouletteObj;  // may be absent
  engine::Ref<InvitationCodeButton> _invitationCodeBtn;
  engine::Ref<engine::Grid> _invitationCodeParentGrid;

 private:
  static constexpr std::size_t kRegionCount = 14;

  void HearNews();
  void Sparkle(Landing place);
  void UpdateVip();
  void ShowMyTownView();
  void ShowNpcTownView();
  void ShowAllianceTownView();
  void ShowResidentTownView();
  // What all views have in common that are not the player's own town.
  void ShowAwayFromHome();
  void ShowAllianceRank(bool shown);
  engine::Routine CountDownAlliance(engine::DateTime end, engine::DateTime start);

  void Shrink(HUDAnimTarget region, bool noTween);
  void ShrinkAll(bool noTween);
  void ExpandTop();
  void ShrinkTopCorners(bool noTween);
  // From 0, where it is hidden, to 1.
  float ExpandedPart(HUDAnimTarget region) const;
  void Slide(HUDAnimTarget region, engine::Vector2 to, float seconds, Core::Action<> onComplete);
  engine::Routine PlayPointIconFX();
  bool IsDecoButtonActive() const;
  void FadeDecoFX(float alpha);
  void RestoreLBDepth();

  void OpenShopAt(engine::Collider2D* button, const Core::Action<>& open);
  engine::Routine OpenBuyBtn(engine::Ref<engine::Collider2D> button);

  engine::Ref<MainHUDStats> hudStats;
  engine::Ref<MainHUDMoney> hudMoney;
  engine::Ref<MainHUDLSideMenu> hudLSideMenu;
  engine::Ref<MainHUDTopMenu> hudTopMenu;
  engine::Ref<MainHUDRSideMenu> hudRSideMenu;
  engine::Ref<MainHUDSubMenu> hudSubMenu;
  engine::Ref<MainHUDEventMenu> hudEventMenu;
  engine::Ref<MainHUDMultiTownMenu> hudMultiTownMenu;

  bool hudEnabled = false;
  bool dirtyPointIcon = false;  // the icon of the town's prosperity has not flipped yet
  engine::RoutineHandle _alliancerankCor;
  engine::Stream<> preShowSubject;
  std::array<int, kRegionCount> hudTweenIDs{};
  bool lbActive = false;  // the lower left corner is there for its own sake
  int decoTweenID = 0;
  int decoFxAttachCount = 0;
};
