/*
 * Creates widgets from templates, hangs them under the anchors of an interface root and keeps them
 * by id in that root's map. Start() has to run first, because it fills `roots` and sets
 * `widgetReady`, without which Create() makes nothing. Show() looks the id up and, if needed, goes
 * through Create(), Spawn() and Attach() before the widget appears. The object's layer picks the
 * root, and the template's WidgetPosition gives panel, anchor and offset. Destroying by id and
 * Release() take the entry out of the map again. Back screens and the network alert are widgets in
 * these same maps.
 */
#include "game/ui/framework/WidgetManager.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/log/Log.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/touch/DragDropRoot.h"
#include "game/core/GameManager.h"
#include "game/data/log/EventLogNames.h"
#include "game/foundation/Debug.h"
#include "game/foundation/LayerDef.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/HUDSetup.h"
#include "game/ui/framework/backscreens/Backscreen.h"
#include "game/ui/framework/views/NetworkAlertWidget.h"

#include <cmath>

namespace {

constexpr int UIRootNormal = 0;
constexpr int UIRootOverlay = 1;
constexpr std::string_view uiRootTag = "UIRoot";
// Taken off the bottom of the safe area by GetSafeRect() while the dialogue is active, in points
// of the interface.
constexpr float kDialogHeight = 180;

struct AnchorPlace {
  std::string_view name;
  int x, y;  // direction from the screen's edge towards its middle
};
// Indexed by WidgetAnchor.
constexpr AnchorPlace kAnchors[] = {
    {"Anchor (TopLeft)", 1, -1},   {"Anchor (Top)", 0, -1},   {"Anchor (TopRight)", -1, -1},
    {"Anchor (Left)", 1, 0},       {"Anchor (Center)", 0, 0}, {"Anchor (Right)", -1, 0},
    {"Anchor (BottomLeft)", 1, 1}, {"Anchor (Bottom)", 0, 1}, {"Anchor (BottomRight)", -1, 1},
};
// Pairs each panel with the child name that TakeRoot() looks for. PanelType::Undefined must stay
// out, because loops over this table dereference the result of AnchorsOf() unchecked.
constexpr std::pair<PanelType, std::string_view> kPanels[] = {
    {PanelType::Forefront, "Panel (Forefront)"},
    {PanelType::Front, "Panel (Front)"},
    {PanelType::Back, "Panel (Back)"},
    {PanelType::Surface, "Panel (Surface)"},
};

// With a sign, only the size of the offset counts: at a right anchor (-1), both 30 and -30 become
// -30. With sign 0, the offset keeps its own direction.
float Towards(int sign, float offset) { return sign == 0 ? offset : std::abs(offset) * static_cast<float>(sign); }

void DestroyChildren(engine::SceneObject* parent, bool immediately) {
  if (!parent) return;
  for (engine::SceneObject* child : parent->Children()) immediately ? child->DestroyNow() : child->Destroy();
}

}  // namespace

// Returns nullptr for PanelType::Undefined, which GetAnchor() treats as having no place.
WidgetManager::UIRootData::Anchors* WidgetManager::UIRootData::AnchorsOf(PanelType panel) {
  switch (panel) {
    case PanelType::Forefront:
      return &forefrontAnchors;
    case PanelType::Front:
      return &frontAnchors;
    case PanelType::Back:
      return &backAnchors;
    case PanelType::Surface:
      return &surfaceAnchors;
    case PanelType::Undefined:
      break;
  }
  return nullptr;
}

void WidgetManager::Start() {
  // The overlay is spawned again only if its root is gone, while DetectRoot() replaces the normal
  // root's data at each start.
  if (!roots[UIRootOverlay] || !roots[UIRootOverlay]->uiRoot) SpawnOverlayRoot();
  DetectRoot();
  // Must be set before the Show() below, since Create() returns nullptr while it is false.
  widgetReady = true;
  sceneFXState = SceneFXState::Idle;
  Show(NetworkAlertWidget::kID);
}

void WidgetManager::UnloadGame() {
  // Ends the wait while the network alert can still be found; the loop below empties the maps.
  if (widgetReady) HideUIWait();
  for (auto& data : roots) {
    if (!data) continue;
    // Empties the map before it destroys the widgets, so a widget that calls Release() meanwhile
    // does not change the map being walked.
    for (auto& [id, widget] : std::exchange(data->widgets, {})) {
      if (widget) widget->Destroy();
    }
    if (!GameManager::IsTownScene()) continue;
    // Also catches the copies made by Spawn(), which hang under an anchor but are in no `widgets`
    // map.
    for (auto& [panel, name] : kPanels) {
      for (auto& [anchor, object] : *data->AnchorsOf(panel)) DestroyChildren(object.Get(), data->destroyImmediate);
    }
    if (data->uiRoot) DestroyChildren(data->uiRoot->object->Find("DragDropRoot"), data->destroyImmediate);
  }
  widgetReady = false;
}

// Returns the widget with this id, and creates it first if it does not exist. Returns nullptr if that fails.
template <class T>
static T* FindOrCreate(WidgetManager& widgets, std::string_view widgetID, std::string_view templateName) {
  // Get() gives nullptr for an unknown id and also for an object without a T component; in both
  // cases a new object is created.
  T* widget = widgets.Get<T>(widgetID);
  engine::SceneObject* made = widget ? nullptr : widgets.Create(widgetID, templateName);
  if (made) widget = made->GetComponent<T>();
  if (!widget) DCon::LogWarning("{} widget cannot created.", widgetID);
  return widget;
}

// Returns nullptr if the scene has no "SceneMain" object or that object has no HUDSetup.
static HUDSetup* FindSetup() {
  engine::SceneObject* main = engine::Scenes::FindWithTag("SceneMain");
  return main ? main->GetComponent<HUDSetup>() : nullptr;
}

// typeid on the reference yields the widget's real class, so the message names that class and not
// engine::Component.
void WidgetManager::ThrowWrongClass(const engine::Component& widget, const std::type_info& wanted) {
  throw std::logic_error(fmt::format("\"{}\" is a {}, and is shown as a {}.", widget.object->Name(),
                                     engine::ReadableName(typeid(widget)), engine::ReadableName(wanted)));
}

void WidgetManager::DetectRoot() {
  // Starts from fresh data, so that no anchors or widgets of the previous root remain. If no root
  // is found below, the data stays without anchors and Spawn() creates nothing on this interface.
  roots[UIRootNormal] = std::make_shared<UIRootData>();
  roots[UIRootNormal]->destroyImmediate = true;
  engine::InterfaceRoot* root = nullptr;
  for (engine::SceneObject* object : engine::Scenes::FindAllWithTag(uiRootTag)) {
    // Skips the overlay by its layer, since it may carry the same tag. The loop does not stop at a
    // match, so the last matching object decides.
    if (object->IsActiveSelf() && object->Layer() != LayerDef::guiOverlay) {
      root = object->GetComponent<engine::InterfaceRoot>();
    }
  }
  // The setup's template is a fallback for a scene that has no usable root of its own.
  if (HUDSetup* setup = FindSetup(); !root && setup && setup->uiRoot) {
    engine::SceneObject* made = engine::SceneObject::Instantiate(setup->uiRoot->Root());
    made->SetName("UI Root");
    root = made->GetComponent<engine::InterfaceRoot>();
  }
  // Places the interface high above the town. In a tall window the town's camera would otherwise see the widgets that
  // wait below the screen.
  if (root) TakeRoot(*roots[UIRootNormal], root, {0, 10000, 0});
}

void WidgetManager::SpawnOverlayRoot() {
  HUDSetup* setup = FindSetup();
  // Leaves the overlay entry as it is, possibly null. This is why loops over `roots` test each
  // entry.
  if (!setup || !setup->uiRootOverlay) return;
  engine::SceneObject* made = engine::SceneObject::Instantiate(setup->uiRootOverlay->Root());
  made->SetName("UI Root (Overlay)");
  roots[UIRootOverlay] = std::make_shared<UIRootData>();
  // Keeps the two interfaces so far apart that neither camera sees both, however tall the window is.
  if (auto* root = made->GetComponent<engine::InterfaceRoot>()) TakeRoot(*roots[UIRootOverlay], root, {0, 20000, 0});
}

void WidgetManager::TakeRoot(UIRootData& data, engine::InterfaceRoot* root, const engine::Vector3& place) {
  data.uiRoot = root;
  root->object->SetPosition(place);
  data.camera = root->GetComponentInChildren<engine::Camera>(true);
  for (auto& [panel, name] : kPanels) {
    engine::SceneObject* found = root->object->Find(name);
    // A missing panel or anchor is passed over without a message here; GetAnchor() logs an error
    // once a widget asks for it.
    if (!found) continue;
    for (std::size_t i = 0; i < std::size(kAnchors); i++) {
      if (engine::SceneObject* anchor = found->Find(kAnchors[i].name)) {
        // The index becomes the WidgetAnchor, so the rows of kAnchors have to keep the order of
        // that enum.
        data.AnchorsOf(panel)->emplace(static_cast<WidgetAnchor>(i), anchor);
      }
    }
  }
}

engine::InterfaceRoot* WidgetManager::GetUIRoot() const {
  return roots[UIRootNormal] ? roots[UIRootNormal]->uiRoot.Get() : nullptr;
}

engine::Camera* WidgetManager::GetCamera() const {
  return roots[UIRootNormal] ? roots[UIRootNormal]->camera.Get() : nullptr;
}

// A layer other than guiOverlay belongs to the normal root. The result may be null if that root
// was never set up.
std::shared_ptr<WidgetManager::UIRootData> WidgetManager::GetUIRoot(int layer) const {
  return roots[layer == LayerDef::guiOverlay ? UIRootOverlay : UIRootNormal];
}

engine::SceneObject* WidgetManager::GetUIDragRoot() const {
  engine::InterfaceRoot* root = GetUIRoot();
  auto* found = root ? root->GetComponentInChildren<engine::DragDropRoot>() : nullptr;
  return found ? found->object : nullptr;
}

int WidgetManager::GetHeight() const {
  engine::InterfaceRoot* root = GetUIRoot();
  return root ? root->ActiveHeight() : 0;
}

int WidgetManager::GetWidth() const {
  int height = engine::Screen::Height();
  // Scales the screen's width to interface points and rounds up: 1000 x 700 pixels at an interface
  // height of 720 give (720000 + 699) / 700 = 1029, where the exact value is 1028.57. A screen
  // height of 0 gives 0 instead of a division by zero.
  return height > 0 ? (engine::Screen::Width() * GetHeight() + height - 1) / height : 0;
}

// The origin is the middle of the screen, and only the size of `margin` counts. For a 1280 x 720
// interface, a margin of 100 x 60 and an open dialogue, `bottom` is -360 + 180 = -180, and the
// result is x = -590, y = -150, width 1180, height 480.
engine::Rect WidgetManager::GetSafeRect(const engine::Rect& margin) const {
  auto width = static_cast<float>(GetWidth()), height = static_cast<float>(GetHeight());
  float bottom = -height / 2 + (IsActive("Dialog Widget") ? kDialogHeight : 0);
  engine::Vector2 size = margin.Size();
  return {-width / 2 + size.x / 2, bottom + size.y / 2, width - size.x, height / 2 - bottom - size.y};
}

engine::SceneObject* WidgetManager::Find(std::string_view widgetID) const {
  for (auto& data : roots) {
    if (!data) continue;
    // The normal root is searched first, so its entry wins if both roots have the id. The result
    // is nullptr if the entry's reference is empty.
    if (auto found = data->widgets.find(widgetID); found != data->widgets.end()) return found->second.Get();
  }
  return nullptr;
}

bool WidgetManager::IsActive(std::string_view widgetID) const {
  engine::SceneObject* found = Find(widgetID);
  return found && found->IsActiveSelf();
}

WidgetBase* WidgetManager::Show(std::string_view widgetID, const Core::Action<WidgetBase*>& initializer) {
  return Show(widgetID, widgetID, initializer);
}

WidgetBase* WidgetManager::Show(std::string_view widgetID, std::string_view templateName,
                                const Core::Action<WidgetBase*>& initializer) {
  auto* widget = FindOrCreate<WidgetBase>(*this, widgetID, templateName);
  if (!widget) return nullptr;
  if (initializer) initializer(widget);
  widget->Show();
  EventLogManager::Instance().SetSceneData(EventKeys::WidgetID, widgetID);
  return widget;
}

// Opens the widget with Expand() where the other overloads call Show(), and does not set the
// WidgetID of the event log here.
WidgetBaseEx* WidgetManager::Show(std::string_view widgetID, engine::SceneObject* target,
                                  const Core::Action<WidgetBaseEx*>& initializer) {
  auto* widget = FindOrCreate<WidgetBaseEx>(*this, widgetID, widgetID);
  if (!widget) return nullptr;
  if (initializer) initializer(widget);
  widget->Expand(target);
  return widget;
}

void WidgetManager::Hide(std::string_view widgetID) {
  auto* widget = Get<WidgetBase>(widgetID);
  if (!widget) return;
  std::string id(widgetID);  // a copy, because `widgetID` may refer to the widget's own id and be destroyed with it
  widget->Hide();
  EventLogManager::Instance().SetSceneData(EventKeys::LastWidgetID, id);
}

void WidgetManager::Destroy(engine::SceneObject* object) {
  if (!object) return;
  if (auto* widget = object->GetComponent<WidgetBase>()) {
    // Set before Hide(), so that the flag already holds while the widget closes. An object without
    // a WidgetBase is switched off and destroyed directly.
    widget->autoDestruct = true;
    widget->Hide();
  } else {
    object->SetActive(false);
    object->Destroy();
  }
}

void WidgetManager::Destroy(std::string_view widgetID) {
  std::string id(widgetID);
  for (auto& data : roots) {
    if (!data) continue;
    auto found = data->widgets.find(id);
    if (found == data->widgets.end()) continue;
    // Holds its own reference, because `found` is invalid after the erase. The entry goes first,
    // so that Find() no longer returns the widget while it closes.
    engine::Ref<engine::SceneObject> widget = found->second;
    data->widgets.erase(found);
    if (widget) GUIUtil::ClearGrayByNode(widget.Get());
    Destroy(widget.Get());
    break;
  }
  // Ends the wait that this widget asked for, as it would otherwise outlast the widget and keep
  // touches blocked.
  if (!uiWaitWidgetID.empty() && uiWaitWidgetID == id) HideUIWait();
}

engine::SceneObject* WidgetManager::Release(std::string_view widgetID, engine::SceneObject* widget) {
  engine::SceneObject* released = nullptr;
  for (auto& data : roots) {
    if (!data || released) continue;
    auto found = data->widgets.find(widgetID);
    // Id and object must both match, so a newer widget that has taken over the id stays
    // registered.
    if (found == data->widgets.end() || !(found->second == widget)) continue;
    released = widget;
    released->SetName("");
    data->widgets.erase(found);
    GUIUtil::ClearGrayByNode(released);
  }
  if (!uiWaitWidgetID.empty() && uiWaitWidgetID == widgetID) HideUIWait();
  return released;
}

std::vector<engine::SceneObject*> WidgetManager::ToEnumerable() const {
  // The list is separate from the maps, so the caller can walk it while entries are added or
  // removed. It has the normal root's widgets first, each root's in the order of their ids.
  std::vector<engine::SceneObject*> all;
  for (auto& data : roots) {
    if (!data) continue;
    for (auto& [id, widget] : data->widgets) {
      if (widget) all.push_back(widget.Get());
    }
  }
  return all;
}

std::shared_ptr<engine::Template> WidgetManager::GetPrefab(std::string_view templateName) const {
  auto found = engine::Resources::Load<engine::Template>(fmt::format("Prefabs/Widgets/{}", templateName));
  if (!found) DCon::LogError("Cannot found: {}", templateName);
  return found;
}

engine::SceneObject* WidgetManager::Spawn(std::string_view templateName) {
  auto original = GetPrefab(templateName);
  if (!original) return nullptr;
  // The place is read from the template itself, so a template without a WidgetPosition is rejected
  // before a copy exists.
  auto* position = original->Root().GetComponent<WidgetPosition>();
  if (!position) {
    DCon::LogError("Attach WigetPosition component in {}", templateName);
    return nullptr;
  }
  return Spawn(*original, position->panel, position->anchor, position->offset);
}

engine::SceneObject* WidgetManager::Spawn(const engine::Template& original, PanelType panel, WidgetAnchor anchor,
                                          engine::Vector2 offset) {
  // Creates no widget if there is no place for it, because nothing could find and destroy it.
  if (!GetAnchor(original.Root().Layer(), panel, anchor)) return nullptr;
  return Attach(engine::SceneObject::Instantiate(original.Root()), panel, anchor, offset);
}

engine::SceneObject* WidgetManager::Attach(engine::SceneObject* widget, PanelType panel, WidgetAnchor anchor,
                                           engine::Vector2 offset) {
  // Looks the anchor up by the widget's current layer, so the layer has to be right before this
  // call.
  engine::SceneObject* parent = GetAnchor(widget->Layer(), panel, anchor);
  if (!parent) return nullptr;
  widget->SetParent(parent);
  // None has no row in kAnchors. GetAnchor() puts it at the center, and the zero signs leave the
  // offset unchanged. For TopRight (-1, -1), an offset of (20, 30) becomes (-20, -30), down and
  // left from the corner.
  AnchorPlace place = anchor == WidgetAnchor::None ? AnchorPlace{} : kAnchors[static_cast<int>(anchor)];
  widget->SetLocalPosition({Towards(place.x, offset.x), Towards(place.y, offset.y), 0});
  widget->SetLocalScale(engine::Vector3::One());
  return widget;
}

engine::SceneObject* WidgetManager::Create(std::string_view widgetID, std::string_view templateName) {
  if (!widgetReady) return nullptr;
  engine::SceneObject* made = Spawn(templateName);
  if (!made) return nullptr;
  made->SetActive(true);
  if (auto* widget = made->GetComponent<WidgetBase>()) widget->SetWidgetID(widgetID);
  // GetUIRoot() cannot be null here, because Spawn() has just found an anchor in the root of this
  // layer. If a live widget already has the id, the error is logged and the new widget takes over
  // the entry.
  auto& place = GetUIRoot(made->Layer())->widgets[std::string(widgetID)];
  if (place) DCon::LogError("There is a {} already.", widgetID);
  place = made;
  return made;
}

// Returns nullptr without a message if the root is missing or the panel is Undefined; an anchor
// missing from a known panel is logged as an error.
engine::SceneObject* WidgetManager::GetAnchor(int layer, PanelType panel, WidgetAnchor anchor) const {
  auto data = GetUIRoot(layer);
  auto* anchors = data ? data->AnchorsOf(panel) : nullptr;
  if (!anchors) return nullptr;
  auto found = anchors->find(anchor == WidgetAnchor::None ? WidgetAnchor::Center : anchor);
  if (found != anchors->end() && found->second) return found->second.Get();
  DCon::LogError("The interface has no anchor {} on panel {}.", static_cast<int>(anchor), static_cast<int>(panel));
  return nullptr;
}

void WidgetManager::MoveBetweenPanels(engine::SceneObject* widget, PanelType newPanel, WidgetAnchor newAnchor) {
  engine::SceneObject* parent = GetAnchor(widget->Layer(), newPanel, newAnchor);
  // Without a target anchor, the widget stays where it is and its WidgetPosition is unchanged.
  if (!parent) return;
  widget->SetParent(parent);
  // Keeps the stored place in step with the new parent. The offset is not applied again, unlike in
  // Attach().
  if (auto* position = widget->GetComponent<WidgetPosition>()) {
    position->panel = newPanel;
    position->anchor = newAnchor;
  }
}

void WidgetManager::ShowBackscreen(engine::Panel* widgetPanel, GOAction<>::Pointer onTouch, bool dimBackground) {
  RaiseBackscreen("Backscreen", widgetPanel, std::move(onTouch), dimBackground);
}
// Lowering names the root outright, while raising finds it by the template's layer. So
// "BackscreenOverlay" has to lie on the guiOverlay layer, and "Backscreen" must not.
void WidgetManager::HideBackscreen(engine::Panel* widgetPanel) { LowerBackscreen(UIRootNormal, widgetPanel); }
void WidgetManager::ShowOverlayBackscreen(engine::Panel* widgetPanel, GOAction<>::Pointer onTouch, bool dimBackground) {
  RaiseBackscreen("BackscreenOverlay", widgetPanel, std::move(onTouch), dimBackground);
}
void WidgetManager::HideOverlayBackscreen(engine::Panel* widgetPanel) { LowerBackscreen(UIRootOverlay, widgetPanel); }

void WidgetManager::RaiseBackscreen(std::string_view templateName, engine::Panel* widgetPanel,
                                    GOAction<>::Pointer onTouch, bool dimBackground) {
  // The id comes from the depth just below the panel: depth 12 gives "Backscreen-11". Panels of
  // equal depth thus share one back screen. `widgetPanel` must not be null.
  std::string id = fmt::format("{}-{}", templateName, widgetPanel->depth - 1);
  auto* backscreen = FindOrCreate<Backscreen>(*this, id, templateName);
  if (!backscreen) return;
  backscreen->object->SetName(id);
  backscreen->Raise({widgetPanel, std::move(onTouch), dimBackground});
}

// Searches by the panel and not by its depth, which may have changed since the back screen was shown.
void WidgetManager::LowerBackscreen(int root, engine::Panel* widgetPanel) {
  if (!roots[root]) return;
  for (auto& [id, widget] : roots[root]->widgets) {
    auto* backscreen = widget ? widget->GetComponent<Backscreen>() : nullptr;
    // Stops at the first back screen whose Lower() returns true. Leaving at once also keeps the
    // loop valid should that call take the back screen out of the map.
    if (backscreen && backscreen->Lower(widgetPanel)) return;
  }
}

void WidgetManager::ShowUIWait(std::string_view widgetID) {
  // Remembers one id, so a later call replaces it. Destroy() and Release() compare against it to
  // end the wait together with its widget.
  uiWaitWidgetID = widgetID;
  if (auto* alert = Get<NetworkAlertWidget>()) alert->ShowUIWait();
}

void WidgetManager::HideUIWait() {
  // Forgets the id even if there is no network alert to hide, so a later Destroy() does not end
  // the same wait twice.
  uiWaitWidgetID.clear();
  if (auto* alert = Get<NetworkAlertWidget>()) alert->HideUIWait();
}
