#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/platform/time/DateTime.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/Action.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/WidgetBaseEx.h"
#include "game/ui/framework/WidgetPosition.h"
#include "schema/wire/Forward.h"

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {
class Camera;
class InterfaceRoot;
class Panel;
class Template;
enum class Pivot;
}  // namespace engine
class CheckMessageWidget;
class SystemMessageWidget;
class SystemResult;
enum class SystemMessageType : std::int32_t;

// Kind of a floating alert.
enum class AlertMessageType : std::int32_t { Info = 0, Prohibition = 1, Guidance = 2, WarnRedColor = 3 };

// Owns the screens and pop-ups: creates them from their templates, puts them in their places and finds them by their
// ids. There are two interfaces: the scene's own, and the overlay, which lies above it and outlives it. A widget's
// layer decides to which of them it belongs.
class WidgetManager final : public ManagerBase<WidgetManager> {
 public:
  enum class SceneFXState : std::int32_t { Idle = 0, Play = 1, Finish = 2 };

  struct UIRootData {
    using Anchors = std::map<WidgetAnchor, engine::Ref<engine::SceneObject>>;

    engine::Ref<engine::InterfaceRoot> uiRoot;
    engine::Ref<engine::Camera> camera;
    bool destroyImmediate = false;
    Anchors forefrontAnchors, frontAnchors, backAnchors, surfaceAnchors;
    std::map<std::string, engine::Ref<engine::SceneObject>, std::less<>> widgets;

    Anchors* AnchorsOf(PanelType panel);
  };

  void Start() override;
  void UnloadGame() override;
  bool IsReady() const { return widgetReady; }

  engine::InterfaceRoot* GetUIRoot() const;
  engine::Camera* GetCamera() const;
  std::shared_ptr<UIRootData> GetUIRoot(int layer) const;
  engine::SceneObject* GetUIDragRoot() const;
  // Size of the screen in points of the interface.
  int GetHeight() const;
  int GetWidth() const;
  // Returns the area in which a marker with this margin stays readable. This area ends above an open dialogue.
  engine::Rect GetSafeRect(const engine::Rect& margin) const;

  // Find a widget by its id. Most screen classes have an id of their own, as in Get<StorageWidget>(); if several
  // widgets share a class, pass the id.
  engine::SceneObject* Find(std::string_view widgetID) const;
  template <class T>
  T* Get(std::string_view widgetID = T::kID) const {
    engine::SceneObject* found = Find(widgetID);
    return found ? found->GetComponent<T>() : nullptr;
  }
  bool IsActive(std::string_view widgetID) const;

  // Shows the widget, and creates it first if it does not exist. `initializer` is called before the widget shows.
  // Returns nullptr if the widget cannot be created.
  WidgetBase* Show(std::string_view widgetID, const Core::Action<WidgetBase*>& initializer = {});
  WidgetBase* Show(std::string_view widgetID, std::string_view templateName,
                   const Core::Action<WidgetBase*>& initializer);
  template <class T>
  T* Show(std::string_view widgetID, const Core::Action<T*>& initializer = {}) {
    Core::Action<WidgetBase*> untyped;
    if (initializer) untyped = [&initializer](WidgetBase* widget) { initializer(ShownAs<T>(widget)); };
    return ShownAs<T>(Show(widgetID, untyped));
  }
  template <class T>
  T* Show(const Core::Action<T*>& initializer = {}) {
    return Show<T>(T::kID, initializer);
  }
  // Shows the widget at `target`. The widget's TFollowObject keeps it there.
  WidgetBaseEx* Show(std::string_view widgetID, engine::SceneObject* target,
                     const Core::Action<WidgetBaseEx*>& initializer = {});
  template <class T>
  T* Show(std::string_view widgetID, engine::SceneObject* target) {
    return ShownAs<T>(Show(widgetID, target));
  }
  template <class T>
  T* Show(engine::SceneObject* target) {
    return Show<T>(T::kID, target);
  }
  // Calls `action` if the widget exists and its view is set up. Shows the widget if it does not exist and there is a
  // `showInitializer`.
  template <class T>
  void TryWith(std::string_view widgetID, const Core::Action<T*>& action,
               const Core::Action<T*>& showInitializer = {}) {
    if (T* widget = Get<T>(widgetID)) {
      widget->template SafeCall<T>(action);
    } else if (showInitializer) {
      Show<T>(widgetID, showInitializer);
    }
  }
  template <class T>
  void TryWith(const Core::Action<T*>& action, const Core::Action<T*>& showInitializer = {}) {
    TryWith<T>(T::kID, action, showInitializer);
  }
  void Hide(std::string_view widgetID);
  void Destroy(engine::SceneObject* widget);
  void Destroy(std::string_view widgetID);
  // Call this before a widget is destroyed, so that Find() does not return it any more. Returns nullptr if the widget
  // does not have this id.
  engine::SceneObject* Release(std::string_view widgetID, engine::SceneObject* widget);
  std::vector<engine::SceneObject*> ToEnumerable() const;

  std::shared_ptr<engine::Template> GetPrefab(std::string_view templateName) const;
  // Spawn() creates a copy of the template at its place. Find() does not know this copy.
  engine::SceneObject* Spawn(std::string_view templateName);
  engine::SceneObject* Spawn(const engine::Template& original, PanelType panel, WidgetAnchor anchor,
                             engine::Vector2 offset);
  engine::SceneObject* Attach(engine::SceneObject* widget, PanelType panel, WidgetAnchor anchor,
                              engine::Vector2 offset);
  engine::SceneObject* Create(std::string_view widgetID, std::string_view templateName);
  engine::SceneObject* GetAnchor(int layer, PanelType panel, WidgetAnchor anchor) const;
  void MoveBetweenPanels(engine::SceneObject* widget, PanelType newPanel, WidgetAnchor newAnchor);

  // Shows the text with this key, which rises and fades: in the middle of the screen, at a place on the screen, or at a
  // place in the town. Does nothing if the same alert was shown less than a second ago.
  void Alert(AlertMessageType msgType, std::string_view stringID);
  void Alert(const engine::Vector3& screenPosition, AlertMessageType msgType, std::string_view stringID);
  void AlertAt(const engine::Vector3& worldPosition, AlertMessageType msgType, std::string_view stringID);
  // Shows `message` itself, even if it was just shown.
  void AlertWithString(AlertMessageType msgType, std::string_view message);
  void AlertWithString(const engine::Vector3& screenPosition, AlertMessageType msgType, std::string_view message);
  void GuideWithString(std::string_view /*message*/, float /*lifetimeInSec*/) {}
  // Tells the player that the rent of this land is due.
  void AlerPastDue(int townRefID);
  // If the rent for the player's land is due, tells the player and returns true. Only checks the land that is shown.
  bool CheckNFLPastDue();

  // Shows a system message. The player only has a choice if there is a cancel handler. The handlers receive the pop-up.
  using MessageHandler = GOAction<engine::SceneObject*>::Pointer;
  void SysMessagePopup(SystemMessageType messageType, std::string_view message, float activateButtonInSec,
                       float autoCloseInSec, MessageHandler okayHandler, MessageHandler cancelHandler);
  engine::SceneObject* SysMessagePopup(std::shared_ptr<SystemResult> systemResult, SystemMessageType messageType,
                                       std::string_view message, float activateButtonInSec, float autoCloseInSec,
                                       MessageHandler okayHandler, MessageHandler cancelHandler, bool hideClose);
  // Shows a message with a button. `useUIString` tells that `message` is the key of a text.
  CheckMessageWidget* CheckMessagePopUp(std::string_view message, bool useUIString);
  // The message is gray if there is no colour. `labelId` is the key of the button's text.
  void ShowOneButtonMessagePopup(std::string_view message, const std::optional<engine::Color>& color,
                                 std::string_view labelId, int labelSize, bool isShowCloseButton,
                                 Core::Action<> okCallback);

  // Offers to buy the missing goods with crystals. `depth` is that of the screen that asks; the dialog lies above it.
  using Goods = std::vector<std::shared_ptr<Kivra::MaterialItem>>;
  engine::SceneObject* CrystalPayment(std::shared_ptr<Kivra::MaterialItem> item, GOAction<>::Pointer okHandler,
                                      GOAction<>::Pointer cancelHandler, int depth);
  engine::SceneObject* CrystalPayment(Goods items, GOAction<>::Pointer okHandler, GOAction<>::Pointer cancelHandler,
                                      int depth);
  // Like CrystalPayment(), for seeds, which are bought when they are sown. `crystalCosts` is their price.
  engine::SceneObject* CrystalPaymentForCrop(std::shared_ptr<Kivra::MaterialItem> item, int crystalCosts,
                                             GOAction<>::Pointer okHandler, GOAction<>::Pointer cancelHandler,
                                             int depth);
  // Asks whether the player wants to use up their last seeds of these kinds.
  engine::SceneObject* CropSeedConfirm(std::vector<std::int32_t> items, GOAction<>::Pointer okHandler,
                                       GOAction<>::Pointer cancelHandler, int depth);

  // Shows a speech bubble at the speaker.
  engine::SceneObject* SayBubble(engine::SceneObject* speaker, std::string_view message, engine::Pivot pivot,
                                 const engine::Vector3& offset, float timeOut, const engine::Color& tintColor,
                                 GOAction<>::Pointer showHandler = {}, GOAction<>::Pointer hideHandler = {});
  // Shows the player's own profile or that of another player.
  void ShowAvatarInfo(std::int64_t avatarID, bool isConnectFromFriend, bool isExistBackWidget);

  // The back screen lies under a pop-up. With `dimBackground`, it dims the rest of the screen and takes the touches
  // beside the pop-up.
  void ShowBackscreen(engine::Panel* widgetPanel, GOAction<>::Pointer onTouch, bool dimBackground);
  void HideBackscreen(engine::Panel* widgetPanel);
  void ShowOverlayBackscreen(engine::Panel* widgetPanel, GOAction<>::Pointer onTouch, bool dimBackground);
  void HideOverlayBackscreen(engine::Panel* widgetPanel);
  // Blocks all touches while a widget waits for the server.
  void ShowUIWait(std::string_view widgetID);
  void HideUIWait();

  std::array<std::shared_ptr<UIRootData>, 2> roots;
  bool widgetReady = false;
  std::string uiWaitWidgetID;
  SceneFXState sceneFXState = SceneFXState::Idle;
  // Key and local time of the last floating alert.
  std::string lastWarningMessage;
  engine::DateTime lastWarningTime;
  engine::Ref<SystemMessageWidget> lastSysMessage;

 private:
  // Returns the widget as this class. Throws if it is of another class, because then its template does not fit the
  // caller.
  template <class T>
  static T* ShownAs(engine::Component* widget) {
    T* typed = dynamic_cast<T*>(widget);
    if (widget && !typed) ThrowWrongClass(*widget, typeid(T));
    return typed;
  }
  [[noreturn]] static void ThrowWrongClass(const engine::Component& widget, const std::type_info& wanted);

  void RaiseBackscreen(std::string_view templateName, engine::Panel* widgetPanel, GOAction<>::Pointer onTouch,
                       bool dimBackground);
  void LowerBackscreen(int root, engine::Panel* widgetPanel);
  engine::SceneObject* ShowCrystalPayment(Goods items, int crystalCosts, bool skipBuyMaterial,
                                          GOAction<>::Pointer okHandler, GOAction<>::Pointer cancelHandler, int depth);
  // Returns false if the last alert was the same and came less than a second ago. Otherwise remembers this alert.
  bool IsNewAlert(std::string_view stringID);
  void DetectRoot();
  void SpawnOverlayRoot();
  static void TakeRoot(UIRootData& data, engine::InterfaceRoot* root, const engine::Vector3& place);
};
