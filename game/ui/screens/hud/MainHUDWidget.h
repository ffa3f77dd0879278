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

// The button of the menu in the lower right corner, and the buttons for decorations outdoors and in the house.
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

// The HUD of the towns: the player's numbers, and the buttons that open most other screens. It looks different in the
// player's own town, in a neighbour's, in the town of the NPCs and on a guild's land. Most of it is not redrawn every
// frame: code that changes something sets a flag, and any number of changes cause one redraw.
class MainHUDWidget final : public WidgetBase, public EventListener {
 public:
  using SceneObject = engine::SceneObject;
  static constexpr std::string_view kID = "Main HUD Widget";

  // Returns nullptr while there is no HUD.
  static MainHUDWidget* Find();

  // These request a redraw in the next frame: of the whole HUD, of the marks for new content, or of one of the two rows
  // of slots.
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

  // -- The parts of the HUD.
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
  // SetHUDComponentsEnabled() is called with false before the scene changes, and with true after it has changed.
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
  // SetAllianceRankCD() shows how long the round of the guilds' contest still runs.
  void SetAllianceRankCD();
  void UpdateNewFameRanking(bool isUpdate);
  void UpdateStockBox();
  void UpdateFameIcon();
  bool HasAnyEvent() const;

  // -- Menus.
  SceneObject* GetMenu(HudMenuType menuType) const;
  // Returns 1 if the menu is closed and 2 if it is open.
  int GetMenuState(HudMenuType menuType) const;
  bool IsSubMenuActive() const;
  void OnToggleMenu(SceneObject* menu);
  void ToggleMenu(HudMenuType menuType);
  void HideSocialMenu();
  void OnToggleSocialSlots();
  void OnToggleMultiTownMenu();

  // Call these before and after decorations fly to the lower left corner, which is shown over any open screen
  // meanwhile.
  void AttachDecoFX();
  void DetachDecoFX();
  bool IsDecoFXMode() const { return decoFxAttachCount > 0; }

  // -- What rewards fly to and tutorials point at. The parts have further ones.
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

  // -- Regions. A region that is still sliding begins its next slide where it is.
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
  // `fxMode` means that the corner is only shown for rewards that fly there.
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
  // Without `onComplete` the region is deactivated once it is out of view.
  void ShrinkHUD(HUDAnimTarget region, Core::Action<> onComplete = {});
  void HideHUD(HUDAnimTarget region);
  engine::Vector2 AdjustShrinkPosition(HUDAnimTarget region) const;
  engine::Vector2 AdjustExpandPosition(HUDAnimTarget) const { return {}; }

  // -- Buttons. Most do nothing while the player is busy with something that they must not disturb.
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
  // Reports that the chat was opened, which is one of the daily missions.
  void SendDailyMissionAction();

  // The player's own profile, and that of the town's owner.
  engine::Ref<SceneObject> profile, residentProfile;
  engine::Ref<SceneObject> iconObj;  // the icons below the profile
  engine::Ref<SceneObject> _allianceRankBtn;
  engine::Ref<engine::Label> _allianceRankCDLab;
  engine::Ref<SceneObject> _rouletteObj;  // empty if this template has no wheel of fortune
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
  // Shows what is the same in all towns that are not the player's own.
  void ShowAwayFromHome();
  void ShowAllianceRank(bool shown);
  engine::Routine CountDownAlliance(engine::DateTime end, engine::DateTime start);

  void Shrink(HUDAnimTarget region, bool noTween);
  void ShrinkAll(bool noTween);
  void ExpandTop();
  void ShrinkTopCorners(bool noTween);
  // Returns how far the region is in view, from 0 to 1.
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
  bool dirtyPointIcon = false;  // whether the icon of the town's prosperity still has to flip
  engine::RoutineHandle _alliancerankCor;
  engine::Stream<> preShowSubject;
  std::array<int, kRegionCount> hudTweenIDs{};
  bool lbActive = false;  // whether the lower left corner is shown for more than rewards that fly there
  int decoTweenID = 0;
  int decoFxAttachCount = 0;
};
