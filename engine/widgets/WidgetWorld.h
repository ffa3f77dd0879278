#pragma once

#include "engine/math/Matrix.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace engine {

class Panel;
class SceneObject;
class Widget;

// The interface's part in each frame: after everything has moved and before it is drawn, widgets follow their anchors,
// and panels take over what has changed. While nobody tells of a change there is nothing to do. Only the toolkit's own
// classes use it, and whoever cannot wait for the frame.
class WidgetWorld {
 public:
  static WidgetWorld& The();

  void Update();
  // A widget has changed that the next picture shows,
  void AskForWidgets() { isDue_ = true; }
  // a panel has changed its place, its looks or its layer,
  void AskForPanels() { isDue_ = arePanelsDue_ = true; }
  // or something that widgets may be anchored to.
  void AskForAnchors() { isDue_ = arePanelsDue_ = areAnchorsDue_ = true; }

  void Add(Widget& widget);
  void Remove(Widget& widget);
  void Add(Panel& panel);
  void Remove(Panel& panel);

  // The active panel that shows an object: its own one, or the nearest above.
  Panel* PanelOf(const SceneObject& object) const;
  // The nearest active widget above an object, in the panel that shows that object, or that shows the object's own
  // panel.
  const Widget* WidgetAbove(const SceneObject& object) const;
  const Widget* WidgetAbovePanel(const SceneObject& panel) const;
  const std::vector<Panel*>& Panels() const { return panels_; }
  // The panels in the order in which they cover each other.
  void SortPanels();

  // From the object's space into that of one above it, without the detour through the world, which costs accuracy.
  static Matrix PlaceIn(const SceneObject& object, const SceneObject& above);

 private:
  WidgetWorld();
  struct Node {
    Panel* panel = nullptr;
    const Widget* widget = nullptr;
  };
  // What nobody tells of: the screen, and pictures that change their place or size in a texture. The latter is true
  // when widgets have to ask for them again.
  void CheckScreen();
  bool CheckPictures();
  // Finds what lies above panels, and widgets that were moved elsewhere.
  void FindPlaces(bool havePanelsChanged);
  void FindPlace(Widget& widget);
  // True when its widgets have to be looked at, too.
  bool FindPlace(Panel& panel);
  void FollowAnchors();
  static bool MayFadeWithWidget(const Panel* panel);
  void PlacePanels();

  std::unordered_map<const SceneObject*, Node> nodes_;
  std::vector<Panel*> panels_;
  std::vector<Widget*> anchored_, moved_;  // empty between the updates
  std::vector<Widget*> homeless_;          // active, but not in any panel
  std::uint32_t structure_ = 1;            // counts up when a panel or a widget with others below it comes or goes
  int screenWidth_ = 0, screenHeight_ = 0;
  std::uint32_t pictureChanges_ = 0;
  bool isDue_ = true, arePanelsDue_ = true, areAnchorsDue_ = true;
  bool isUpdating_ = false;
};

}  // namespace engine
