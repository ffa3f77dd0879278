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

// Screens and filters whose selected tab is remembered.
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

// Knows what the player is doing in the town. That decides what a touch means, which screens may open by themselves,
// and whether the camera and the player's character can be moved. Every touch on the world arrives here first. The
// class also shows failures and news, and opens the shops for what the player lacks.
class UIManager final : public ManagerBase<UIManager>,
                        public LookViews,
                        public IUpdatable,
                        public InputListener,
                        public EventListener {
 public:
  // Where the player is taken after a failure.
  enum class ResultAction : std::int32_t { Default = 0, RemainTown = 1, BackToMyTown = 2 };
  // What the player has to buy and place in a lesson.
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

  // -- What the player is doing.
  // The basic state is the normal one, or that of the lesson or film that is running.
  void ChangeState(std::shared_ptr<UIStateBase> state);
  UIState GetCurrentState() const;
  std::shared_ptr<UIStateBase> GetUIStateBase() const;
  void ChangeToBasicState();
  bool IsBasicState() const;
  // Opens a view in place of the one that is open. `initializer` fills it in. Does nothing if the view is already open.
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
  // The same for the view T::kID, without options.
  template <class T>
  void ChangeToGUIView(const std::function<void(T&)>& initializer) {
    ChangeToGUIView<T>(T::kID, GUIViewOption::Default, initializer);
  }
  // `fill` may also take a pointer, which is nullptr if the widget is of another class.
  template <class T, class Fill>
    requires(!std::is_invocable_v<Fill, T&> && std::is_invocable_v<Fill, T*>)
  void ChangeToGUIView(std::string_view widgetID, GUIViewOption options, Fill fill) {
    if (IsViewShown(widgetID)) return;
    ChangeToGUIView(widgetID, options, [fill](WidgetBase& widget) { fill(widget.template GetComponent<T>()); });
  }
  // Ids of the open view and of the one before it.
  const std::string& CurrentViewWidgetID() const { return _currentViewWidgetID; }
  const std::string& BeforeViewWidgetID() const { return _beforeViewWidgetID; }

  // -- Films, lessons and other special situations.
  // IsCinematicMode() returns whether a film is running or the character is doing something that must not be disturbed.
  bool IsCinematicMode() const;
  void SetCinematicMode(bool on);
  bool IsInJoystickMode() const;
  // IsTutorialMode() returns whether a lesson is running, HasTutorial() whether one is due here and now.
  // GetTutorialState() is about the current lesson of the main line of lessons.
  bool IsTutorialMode() const;
  bool HasTutorial() const;
  Kivra::TutorialState GetTutorialState() const;
  TutorialWhitelistElement GetTutorialWhitelist() const { return whitelist; }
  void SetTutorialWhitelist(const TutorialWhitelistElement& element) { whitelist = element; }
  void ClearTutorialWhitelist();
  // Whether the player is sowing golden seeds.
  bool IsCurrentSeedGolden() const;

  // -- What may happen now.
  bool HudCanOpenUI() const;
  bool HudCanOpenUIWithTutotial() const;
  // Whether a screen may open by itself.
  bool IsFreeUIState() const;
  // Returns a function that tells later whether a screen may still open, for example when an answer arrives or a walk
  // ends. It returns false if the player has turned to something else since this call, is in another town or room, or
  // has been called to a tutorial.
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
  // Whether the player's work is also done on everything that the finger is dragged over.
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

  // Returns the object that is touched or selected, or nullptr.
  engine::SceneObject* GetSelectedTarget() const { return currentActionTarget.Get(); }
  // SelectTarget() does the same as a touch on the object.
  void SelectTarget(engine::SceneObject* target);
  void SelectTargetInJoystick(engine::SceneObject* target);
  // Offers the actions for the selected object, or runs its default action at once. Returns false if it has none.
  bool TryToUpdateSingleTargetSelection(const Ray& ray, const Vector3& screenPos);
  bool TryToUpdateSingleTargetSelection(engine::SceneObject* target);
  void DeselectObject(bool showElement = false);
  // Deselects `target` if it is selected. nullptr deselects whatever is selected.
  void DeselectTarget(engine::SceneObject* target);
  void ClearActionTarget();
  // Ignores touches on all objects except `target`.
  void SetExclusiveTouchTarget(engine::SceneObject* target);
  void ClearExclusiveTouchTarget();
  void SetUserInteractionZoomRate();
  // The ring that fills while the finger rests on an object that can be picked up.
  void ShowLongPressWidget();
  void HideLongPressWidget();

  // Called while something is dragged from the interface into the world, for example a seed over the fields.
  void ItemDragStart() { isItemDragging = true; }
  engine::SceneObject* ItemDragMove(engine::SceneObject* handle, bool harvestCrop);
  void ItemDragRelease();
  bool IsItemDragging() const { return isItemDragging; }

  // Marks on the ground: where the player's character is going, where a tutorial wants it to go, and where the float is
  // cast.
  void SetMoveTarget(const Vector3& position);
  void ClearMoveTarget();
  bool IsInTouchMove() const { return touchMove; }
  PositionIndicator* ShowPositionIndicator(engine::Vector2 logicPos);
  void HidePositionIndicator();
  engine::SceneObject* SetFishingTarget(const Vector3& position);
  void ClearFishingTarget();

  // -- Failures.
  // Logs the failure. Returns false if the result is a success.
  bool PrecheckSystemResult(const SystemResult& result) const;
  // Tells the player what went wrong and takes them where `action` and the kind of failure demand.
  void ProcessSystemResult(std::shared_ptr<SystemResult> result, ResultAction action);
  static bool IsFailedToConnectDueToNetwork(std::int32_t resultCode);
  // Returns the address that was requested, or an empty string if it is unknown.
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
  // Offers the sale that a purchase has unlocked, as soon as the player has been free for a while.
  engine::Routine ShowFiveChance(std::shared_ptr<Kivra::ChanceShopChangeAdd> change);
  // Shows the notice that the operators have written for all players.
  void ShowNoticeWidget();

  // -- News in one line at the top of the town.
  void LineNotiMegaPhone(std::int64_t userID, std::string_view nickName, std::string_view message, ChatType chatType);
  void LineNotiPosy(std::string_view sender, std::string_view receiver, std::int32_t ticketRef, std::int32_t count);
  void LineNotiPick(std::string_view nickname, std::int32_t itemRef);
  void LineNotiDropStar(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo);

  // -- Quests, orders and other players.
  // During a conversation, the reward is shown after its end.
  void ShowQuestReward(const QuestData& questData, Core::Action<> onClick);
  void ShowQuestReward(Core::Action<> onClick, QuestReward reward);
  void ShowQuestInfo(std::shared_ptr<QuestData> questData);
  void ShowTimeOrderExpireMessage(std::shared_ptr<TimeOrderData> data);
  void ShowWillowOrderExpireMessage(std::shared_ptr<WillowOrderData> data);
  // Lets the player talk to the character that has the order, or shows the way there.
  void SelectTimeOrderNpc(std::int32_t npcID);
  void ShowAvatarInfo(std::int64_t avatarID, bool isConnectFromFriend = false, bool isExistBackWidget = false);

  // -- Shops for what the player lacks.
  // `hideHandler` runs once, when the shop is hidden.
  void ShowDiamondShopWidget(HideHandler hideHandler = {});
  void ShowCoinShopWidget(HideHandler hideHandler = {});
  void ShowHeartShopWidget(HideHandler hideHandler = {});
  void ShowRoseShopWidget(HideHandler hideHandler = {});
  void ShowTicketShopWidget(Kivra::Blueprint::TicketShopType shopType, HideHandler hideHandler = {});
  void ShowStockBoxWidget(HideHandler hideHandler = {});
  // Tells the player which storage is full. `storageType` may be Undefined if the caller does not know it.
  // StorageFullOnGUI() shows this above the open view.
  void StorageFull(Kivra::Blueprint::StuffType storageType);
  void StorageFullOnGUI(Kivra::Blueprint::StuffType storageType);

  // -- Widgets that others have opened.
  bool IsActiveHudTips() const;
  void HideHudTips();
  // The modeless pop-up is a notice beside which the player can go on playing.
  bool IsAllowModelessPopup() const;
  bool IsActiveModelessPopup() const;
  void HideAllModelessPopups();
  // Hides the widgets at the side of the screen. `questView` keeps the quests open, `chatView` the chat.
  void HideSideWidgets(bool questView, bool chatView);
  void HideWidgetsToPetWidgets();
  void HidePetWidgets() {}
  void CloseAllGuildViews();

  // What the player is doing. Subscribe to this for changes.
  const engine::ReactiveValue<UIState>& State = state_;
  // The actions for the things of the town. Some states replace them for a while.
  std::shared_ptr<TargetActionController> ActionCtrl;
  std::shared_ptr<SceneChangedEventArgs> LastSceneChangedEventArgs;
  // For tests: receives the failures, which are then not shown to the player.
  std::function<void(const SystemResult&, ResultAction)> ResultListener;

 private:
  static std::vector<std::shared_ptr<ITargetAction>> GetDefaultTargetActions();

  bool IsViewShown(std::string_view widgetID) const;
  void WatchLongPress();
  // A drag moves the camera or works on things, so the object where it began is not selected.
  void ForgetTargetOfDrag();
  void ForgetTouchedTarget();
  void LoseTouch();
  // Returns the runner for routines that may outlast a view or a scene.
  JobRunner& Runner();

  StateManager stateManager;
  engine::ReactiveValue<UIState> state_;
  engine::Ref<CharacterBase> playerCharacter;
  std::string _currentViewWidgetID, _beforeViewWidgetID;
  bool isUserCinematicMode = false;
  bool cinematicModeOn = false;  // value of IsCinematicMode() at the last check
  TutorialWhitelistElement whitelist;

  bool isTouchBegin = false;    // the touch began on the world, not on the interface
  bool hasTouchTarget = false;  // the touch began on an object
  engine::Ref<engine::SceneObject> currentActionTarget, exclusiveTouchTarget;
  bool longTouchStart = false;  // the touched object can be picked up
  bool longPressUI = false;
  bool isItemDragging = false;
  bool touchMove = false;
  engine::Ref<engine::SceneObject> touchMoveTarget, positionIndicator, touchFishingTarget;

  std::array<int, static_cast<std::size_t>(UITabs::Max)> tabIndexes{};
  engine::Vector2 panelOffset;

  // Empty until the player's events have arrived for the first time.
  std::optional<std::vector<std::shared_ptr<EventData>>> popupEvents;
  bool isShowFameEffect = false;
  bool needShowLevelGuidePopup = false;
  bool needShowLevelChanceShop = false;
  bool _showNoti = true;
  engine::Ref<JobRunner> runner_;
};
