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

// What a floating alert is about.
enum class AlertMessageType : std::int32_t { Info = 0, Prohibition = 1, Guidance = 2, WarnRedColor = 3 };

// Owns the screens and pop-ups: makes them from their templates, puts them where they belong, and finds them again by
// their ids. There are two interfaces, the scene's own and the overlay, which lies over it and outlives it. A widget
// belongs to the one on whose layer it is.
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
  // The size of the screen in the interface's points.
  int GetHeight() const;
  int GetWidth() const;
  // Where a marker with such a margin stays readable: not under the dialogue, if there is one.
  engine::Rect GetSafeRect(const engine::Rect& margin) const;

  // A screen's class knows its id: Get<StorageWidget>(). A widget that others share is named.
  engine::SceneObject* Find(std::string_view widgetID) const;
  template <class T>
  T* Get(std::string_view widgetID = T::kID) const {
    engine::SceneObject* found = Find(widgetID);
    return found ? found->GetComponent<T>() : nullptr;
  }
  bool IsActive(std::string_view widgetID) const;

  // Makes the widget if it is not there. The initializer fills it in before it sets itself up and shows. Nothing when
  // it cannot be made.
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
  // At something that it follows.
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
  // Acts on the widget if it is there; otherwise shows it, if there is something to do with it then.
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
  // Forgets a widget that destroys itself. Nothing when the id belongs to another one.
  engine::SceneObject* Release(std::string_view widgetID, engine::SceneObject* widget);
  std::vector<engine::SceneObject*> ToEnumerable() const;

  std::shared_ptr<engine::Template> GetPrefab(std::string_view templateName) const;
  // Places a copy of the template without taking it into the books.
  engine::SceneObject* Spawn(std::string_view templateName);
  engine::SceneObject* Spawn(const engine::Template& original, PanelType panel, WidgetAnchor anchor,
                             engine::Vector2 offset);
  engine::SceneObject* Attach(engine::SceneObject* widget, PanelType panel, WidgetAnchor anchor,
                              engine::Vector2 offset);
  engine::SceneObject* Create(std::string_view widgetID, std::string_view templateName);
  engine::SceneObject* GetAnchor(int layer, PanelType panel, WidgetAnchor anchor) const;
  void MoveBetweenPanels(engine::SceneObject* widget, PanelType newPanel, WidgetAnchor newAnchor);

  // Short texts that rise over the screen and fade, by their keys: from the middle of the screen, from a place on it,
  // or from a place in the town. The same one again within a second is left out.
  void Alert(AlertMessageType msgType, std::string_view stringID);
  void Alert(const engine::Vector3& screenPosition, AlertMessageType msgType, std::string_view stringID);
  void AlertAt(const engine::Vector3& worldPosition, AlertMessageType msgType, std::string_view stringID);
  // The text itself, each time.
  void AlertWithString(AlertMessageType msgType, std::string_view message);
  void AlertWithString(const engine::Vector3& screenPosition, AlertMessageType msgType, std::string_view message);
  void GuideWithString(std::string_view /*message*/, float /*lifetimeInSec*/) {}
  // The rent of the land is due.
  void AlerPastDue(int townRefID);
  // Whether it is for the player's town; tells them so, too.
  bool CheckNFLPastDue();

  // Tells what has happened to the game. With a cancel handler, the player has a choice. The handlers get the pop-up.
  using MessageHandler = GOAction<engine::SceneObject*>::Pointer;
  void SysMessagePopup(SystemMessageType messageType, std::string_view message, float activateButtonInSec,
                       float autoCloseInSec, MessageHandler okayHandler, MessageHandler cancelHandler);
  engine::SceneObject* SysMessagePopup(std::shared_ptr<SystemResult> systemResult, SystemMessageType messageType,
                                       std::string_view message, float activateButtonInSec, float autoCloseInSec,
                                       MessageHandler okayHandler, MessageHandler cancelHandler, bool hideClose);
  // Tells the player something. The message may be the key of a text.
  CheckMessageWidget* CheckMessagePopUp(std::string_view message, bool useUIString);
  // The text in gray when no colour is given; the button with the text of that key.
  void ShowOneButtonMessagePopup(std::string_view message, const std::optional<engine::Color>& color,
                                 std::string_view labelId, int labelSize, bool isShowCloseButton,
                                 Core::Action<> okCallback);

  // Offers to buy the goods that are missing for something with crystals. The screen that asks lies at that depth.
  using Goods = std::vector<std::shared_ptr<Kivra::MaterialItem>>;
  engine::SceneObject* CrystalPayment(std::shared_ptr<Kivra::MaterialItem> item, GOAction<>::Pointer okHandler,
                                      GOAction<>::Pointer cancelHandler, int depth);
  engine::SceneObject* CrystalPayment(Goods items, GOAction<>::Pointer okHandler, GOAction<>::Pointer cancelHandler,
                                      int depth);
  // For seeds, whose price is known and which are bought as they are sown.
  engine::SceneObject* CrystalPaymentForCrop(std::shared_ptr<Kivra::MaterialItem> item, int crystalCosts,
                                             GOAction<>::Pointer okHandler, GOAction<>::Pointer cancelHandler,
                                             int depth);
  // Asks whether the player's last seeds of these kinds are to be used up.
  engine::SceneObject* CropSeedConfirm(std::vector<std::int32_t> items, GOAction<>::Pointer okHandler,
                                       GOAction<>::Pointer cancelHandler, int depth);

  // What a character says, over its head.
  engine::SceneObject* SayBubble(engine::SceneObject* speaker, std::string_view message, engine::Pivot pivot,
                                 const engine::Vector3& offset, float timeOut, const engine::Color& tintColor,
                                 GOAction<>::Pointer showHandler = {}, GOAction<>::Pointer hideHandler = {});
  // The player's own profile, or another player's.
  void ShowAvatarInfo(std::int64_t avatarID, bool isConnectFromFriend, bool isExistBackWidget);

  // What dims the screen under a pop-up and takes the touches beside it.
  void ShowBackscreen(engine::Panel* widgetPanel, GOAction<>::Pointer onTouch, bool dimBackground);
  void HideBackscreen(engine::Panel* widgetPanel);
  void ShowOverlayBackscreen(engine::Panel* widgetPanel, GOAction<>::Pointer onTouch, bool dimBackground);
  void HideOverlayBackscreen(engine::Panel* widgetPanel);
  // Lets no touch through while a widget waits for the server.
  void ShowUIWait(std::string_view widgetID);
  void HideUIWait();

  std::array<std::shared_ptr<UIRootData>, 2> roots;
  bool widgetReady = false;
  std::string uiWaitWidgetID;
  SceneFXState sceneFXState = SceneFXState::Idle;
  // The last floating alert with a key, by local time.
  std::string lastWarningMessage;
  engine::DateTime lastWarningTime;
  engine::Ref<SystemMessageWidget> lastSysMessage;

 private:
  // Throws for a widget of another class: its template and its opener disagree.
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
  // Notes the alert down. False when it would only repeat the last one.
  bool IsNewAlert(std::string_view stringID);
  void DetectRoot();
  void SpawnOverlayRoot();
  static void TakeRoot(UIRootData& data, engine::InterfaceRoot* root, const engine::Vector3& place);
};
