#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/core/events/EventListener.h"
#include "game/core/events/InputListener.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/scene/GOAction.h"
#include "game/foundation/states/StateManager.h"
#include "game/ui/framework/UIState.h"
#include "game/ui/framework/WidgetBase.h"
#include "game/ui/framework/manager/LookViews.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class AnnouncementData;
class CharacterBase;
class EventData;
class ITargetAction;
class JobRunner;
class PositionIndicator;
class QuestData;
class SystemResult;
class TargetActionController;
class TimeOrderData;
class UIStateBase;
class WidgetEvent;
class WillowOrderData;
enum class ChatType : std::int32_t;
struct QuestReward;
struct SceneChangedEventArgs;

// The tabs that are remembered from one opening of a screen to the next.
enum class UITabs : std::int32_t {
  Storage = 0,
  Props = 1,
  FieldProps = 2,
  ArtifactShop = 3,
  Social = 4,
  Furniture = 5,
  RoadShopSell = 6,
  Chat = 7,
  MyInfo = 8,
  ThemeFilter = 9,
  ThemeFilterPage = 10,
  PropsType = 11,
  SpecialtyGrade = 12,
  Max = 13
};

// Knows what the player is doing in the town, and with it what a touch means, what may open by itself, and whether the
// camera and the player's character obey. Every touch on the world comes here first. And it brings to the player what
// the rest of the game has to tell: failures, news, shops for what is missing.
class UIManager final : public ManagerBase<UIManager>,
                        public LookViews,
                        public IUpdatable,
                        public InputListener,
                        public EventListener {
 public:
  // What becomes of the player after a failure.
  enum class ResultAction : std::int32_t { Default = 0, RemainTown = 1, BackToMyTown = 2 };
  // The one thing that a tutorial lets the player choose.
  struct TutorialWhitelistElement {
    std::string widgetID, context;
    std::int32_t refID = 0;
    std::int64_t instanceID = 0;
    std::int32_t count = 0;
  };
  using Initializer = std::function<void(WidgetBase&)>;
  using HideHandler = GOAction<>::Pointer;

  UIManager();
  ~UIManager() override;

  void Awake() override;
  void Start() override;
  void Update() override;
  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

  // -- What the player is doing. The basic state is that of the situation: the player is free, or a tutorial or a film
  // has the say.
  void ChangeState(std::shared_ptr<UIStateBase> state);
  UIState GetCurrentState() const;
  std::shared_ptr<UIStateBase> GetUIStateBase() const;
  void ChangeToBasicState();
  bool IsBasicState() const;
  // Opens a view that takes the whole screen, and fills it in. One that is open already stays as it is.
  void ChangeToGUIView(std::string_view widgetID, GUIViewOption options, const Initializer& initializer = {});
  template <class T>
  void ChangeToGUIView(std::string_view widgetID, GUIViewOption options,
                       const std::function<void(T&)>& initializer = {}) {
    if (IsViewShown(widgetID)) return;
    Initializer untyped;
    if (initializer) {
      untyped = [initializer](WidgetBase& widget) {
        T* view = widget.template GetComponent<T>();
        if (!view) throw std::logic_error("A view is opened as a class that it does not have.");
        initializer(*view);
      };
    }
    ChangeToGUIView(widgetID, options, untyped);
  }
  // An initializer that takes a pointer gets nothing for a widget of another class.
  template <class T, class Fill>
    requires(!std::is_invocable_v<Fill, T&> && std::is_invocable_v<Fill, T*>)
  void ChangeToGUIView(std::string_view widgetID, GUIViewOption options, Fill fill) {
    if (IsViewShown(widgetID)) return;
    ChangeToGUIView(widgetID, options, [fill](WidgetBase& widget) { fill(widget.template GetComponent<T>()); });
  }
  // That view, and the one before it.
  const std::string& CurrentViewWidgetID() const { return _currentViewWidgetID; }
  const std::string& BeforeViewWidgetID() const { return _beforeViewWidgetID; }

  // -- The situation.
  // A film runs, or the character is busy with something that is not to be disturbed.
  bool IsCinematicMode() const;
  void SetCinematicMode(bool on);
  bool IsInJoystickMode() const;
  // A tutorial has the player in hand; one is due, here and now; and how far it has come.
  bool IsTutorialMode() const;
  bool HasTutorial() const;
  Kivra::TutorialState GetTutorialState() const;
  TutorialWhitelistElement GetTutorialWhitelist() const { return whitelist; }
  void SetTutorialWhitelist(const TutorialWhitelistElement& element) { whitelist = element; }
  void ClearTutorialWhitelist();
  // Golden seeds are being sown.
  bool IsCurrentSeedGolden() const;

  // -- What may happen now.
  bool HudCanOpenUI() const;
  bool HudCanOpenUIWithTutotial() const;
  // Whether a screen may open by itself.
  bool IsFreeUIState() const;
  // For what may come late, with an answer or at the end of a walk, and must not push away what the player is doing by
  // then. The function that it returns is called at that time. It says no when the player has turned to something else
  // since this call, is in another town or room, or has been called to a lesson.
  std::function<bool()> StillHere() const;
  bool IsPlayerActionable() const;
  bool IsPlayerApproachable() const { return IsPlayerActionable(); }
  bool IsPlayerRangePerceptive() const { return IsPlayerActionable(); }
  bool IsObjectTangible(const engine::SceneObject* target) const;
  bool IsAllowCameraMove() const;
  bool IsAllowAvatarMove() const;
  bool IsAllowNetMoveSync() const;
  bool IsAllowFishing() const;
  bool IsAllowZoom() const;
  bool IsAllowSelectedFX(const engine::SceneObject* target) const;
  // Whatever a finger is dragged over is worked on, too.
  bool IsMultiTargetSelectionModeByDrag() const;

  // -- Messages.
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;
  bool OnWidgetEventMessage(const WidgetEvent& msg);

  // -- What screens remember.
  void SetTabIndex(UITabs tabType, int tabIndex) { tabIndexes.at(static_cast<std::size_t>(tabType)) = tabIndex; }
  int GetTabIndex(UITabs tabType) const { return tabIndexes.at(static_cast<std::size_t>(tabType)); }
  void ClearTabIndex() { tabIndexes = {}; }
  void SetPanelOffset(engine::Vector2 offset) { panelOffset = offset; }
  engine::Vector2 GetPanelOffset() const { return panelOffset; }

  // -- Touches on the world.
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;
  InputResult OnTouchTwo(const Vector3& leftPos, const Vector3& rightPos, bool start0, bool start1, bool end0,
                         bool end1) override;
  void SetTouchBegin(bool begun) { isTouchBegin = begun; }

  // The thing that was touched, and is lit up while its actions are offered.
  engine::SceneObject* GetSelectedTarget() const { return currentActionTarget.Get(); }
  // As if it had been touched.
  void SelectTarget(engine::SceneObject* target);
  void SelectTargetInJoystick(engine::SceneObject* target);
  // Offers what can be done with it, or does the one thing that goes without saying. False when there is nothing.
  bool TryToUpdateSingleTargetSelection(const Ray& ray, const Vector3& screenPos);
  bool TryToUpdateSingleTargetSelection(engine::SceneObject* target);
  void DeselectObject(bool showElement = false);
  // Nothing else than this one; without one, whatever is selected.
  void DeselectTarget(engine::SceneObject* target);
  void ClearActionTarget();
  // Nothing but this can be touched.
  void SetExclusiveTouchTarget(engine::SceneObject* target);
  void ClearExclusiveTouchTarget();
  void SetUserInteractionZoomRate();
  // The ring that fills while the finger stays on a thing that can be picked up.
  void ShowLongPressWidget();
  void HideLongPressWidget();

  // Something is dragged from the interface into the world: a seed over the fields.
  void ItemDragStart() { isItemDragging = true; }
  engine::SceneObject* ItemDragMove(engine::SceneObject* handle, bool harvestCrop);
  void ItemDragRelease();
  bool IsItemDragging() const { return isItemDragging; }

  // Marks on the ground: where the player's character is going, where a tutorial wants it, where the float is cast.
  void SetMoveTarget(const Vector3& position);
  void ClearMoveTarget();
  bool IsInTouchMove() const { return touchMove; }
  PositionIndicator* ShowPositionIndicator(engine::Vector2 logicPos);
  void HidePositionIndicator();
  engine::SceneObject* SetFishingTarget(const Vector3& position);
  void ClearFishingTarget();

  // -- Failures.
  // Writes it down. False when it is none.
  bool PrecheckSystemResult(const SystemResult& result) const;
  // Tells the player what went wrong, and does what follows from it.
  void ProcessSystemResult(std::shared_ptr<SystemResult> result, ResultAction action);
  static bool IsFailedToConnectDueToNetwork(std::int32_t resultCode);
  // Where it comes from, as far as that is known.
  static std::string GetSource(const SystemResult* result);

  // -- What comes up by itself when the player is back in the town.
  void AddEventPopup();
  void AddLevelGuidePopup();
  void AddLevelChanceShopPopup() { needShowLevelChanceShop = true; }
  void ShowEventPopUp();
  void ShowFameEffect();
  engine::Routine ShowAnnouncement();
  using Announcements = std::vector<std::shared_ptr<AnnouncementData>>;
  engine::Routine ShowAnnouncementContinuousSync(Announcements announcements);
  // Offers the shop that a purchase has opened, a while later.
  engine::Routine ShowFiveChance(std::shared_ptr<Kivra::ChanceShopChangeAdd> change);
  // The operators' word to everybody.
  void ShowNoticeWidget();

  // -- News in one line at the top of the town.
  void LineNotiMegaPhone(std::int64_t userID, std::string_view nickName, std::string_view message, ChatType chatType);
  void LineNotiPosy(std::string_view sender, std::string_view receiver, std::int32_t ticketRef, std::int32_t count);
  void LineNotiPick(std::string_view nickname, std::int32_t itemRef);
  void LineNotiDropStar(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo);

  // -- Quests, orders and other players.
  // These two wait for the end of a conversation.
  void ShowQuestReward(const QuestData& questData, Core::Action<> onClick);
  void ShowQuestReward(Core::Action<> onClick, QuestReward reward);
  void ShowQuestInfo(std::shared_ptr<QuestData> questData);
  void ShowTimeOrderExpireMessage(std::shared_ptr<TimeOrderData> data);
  void ShowWillowOrderExpireMessage(std::shared_ptr<WillowOrderData> data);
  // Lets the player talk to the one who has the order, or shows the way.
  void SelectTimeOrderNpc(std::int32_t npcID);
  void ShowAvatarInfo(std::int64_t avatarID, bool isConnectFromFriend = false, bool isExistBackWidget = false);

  // -- Where to get what is missing. The handler runs whenever the shop is hidden.
  void ShowDiamondShopWidget(HideHandler hideHandler = {});
  void ShowCoinShopWidget(HideHandler hideHandler = {});
  void ShowHeartShopWidget(HideHandler hideHandler = {});
  void ShowRoseShopWidget(HideHandler hideHandler = {});
  void ShowTicketShopWidget(Kivra::Blueprint::TicketShopType shopType, HideHandler hideHandler = {});
  void ShowStockBoxWidget(HideHandler hideHandler = {});
  // Tells which storage is full, or finds out; the second one over the view that is open.
  void StorageFull(Kivra::Blueprint::StuffType storageType);
  void StorageFullOnGUI(Kivra::Blueprint::StuffType storageType);

  // -- Widgets that others have opened.
  bool IsActiveHudTips() const;
  void HideHudTips();
  // A notice that leaves the player free to go on.
  bool IsAllowModelessPopup() const;
  bool IsActiveModelessPopup() const;
  void HideAllModelessPopups();
  // Keeps those that are named.
  void HideSideWidgets(bool questView, bool chatView);
  void HideWidgetsToPetWidgets();
  void HidePetWidgets() {}
  void CloseAllGuildViews();

  // What the player is doing, for those who want to hear of its changes.
  const engine::ReactiveValue<UIState>& State = state_;
  // What can be done with the things of the town. Some states put their own in its place for a while.
  std::shared_ptr<TargetActionController> ActionCtrl;
  std::shared_ptr<SceneChangedEventArgs> LastSceneChangedEventArgs;
  // Gets the failures instead of the player. For tests.
  std::function<void(const SystemResult&, ResultAction)> ResultListener;

 private:
  static std::vector<std::shared_ptr<ITargetAction>> GetDefaultTargetActions();

  bool IsViewShown(std::string_view widgetID) const;
  void WatchLongPress();
  // Who drags does not select.
  void ForgetTargetOfDrag();
  void ForgetTouchedTarget();
  void LoseTouch();
  // Runs what takes longer than a view or a scene.
  JobRunner& Runner();

  StateManager stateManager;
  engine::ReactiveValue<UIState> state_;
  engine::Ref<CharacterBase> playerCharacter;
  std::string _currentViewWidgetID, _beforeViewWidgetID;
  bool isUserCinematicMode = false;
  bool cinematicModeOn = false;  // as the last frame has seen it
  TutorialWhitelistElement whitelist;

  bool isTouchBegin = false;    // on the world, not on the interface
  bool hasTouchTarget = false;  // the touch began on a thing
  engine::Ref<engine::SceneObject> currentActionTarget, exclusiveTouchTarget;
  bool longTouchStart = false;  // the thing can be picked up
  bool longPressUI = false;
  bool isItemDragging = false;
  bool touchMove = false;
  engine::Ref<engine::SceneObject> touchMoveTarget, positionIndicator, touchFishingTarget;

  std::array<int, static_cast<std::size_t>(UITabs::Max)> tabIndexes{};
  engine::Vector2 panelOffset;

  // Nothing before the player's events have come for the first time.
  std::optional<std::vector<std::shared_ptr<EventData>>> popupEvents;
  bool isShowFameEffect = false;
  bool needShowLevelGuidePopup = false;
  bool needShowLevelChanceShop = false;
  bool _showNoti = true;
  engine::Ref<JobRunner> runner_;
};
