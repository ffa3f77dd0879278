#pragma once

#include "engine/math/Matrix.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace engine {

class Panel;
class SceneObject;
class Widget;

// Updates the interface in each frame, after everything has moved and before it is drawn: widgets follow their anchors,
// and panels take over changes. Only the toolkit's own classes use it.
class WidgetWorld {
 public:
  static WidgetWorld& The();

  void Update();
  // Call this when a widget has changed in a way that the next picture shows.
  void AskForWidgets() { isDue_ = true; }
  // Call this when a panel has changed its place, its looks or its layer.
  void AskForPanels() { isDue_ = arePanelsDue_ = true; }
  // Call this when something has changed that widgets may be anchored to.
  void AskForAnchors() { isDue_ = arePanelsDue_ = areAnchorsDue_ = true; }

  void Add(Widget& widget);
  void Remove(Widget& widget);
  void Add(Panel& panel);
  void Remove(Panel& panel);

  // Returns the active panel that shows an object: the object's own panel, or the nearest above.
  Panel* PanelOf(const SceneObject& object) const;
  // Return the nearest active widget above an object or a panel, or nullptr if another panel lies between them. For an
  // object that has a panel itself, WidgetAbove() returns nullptr.
  const Widget* WidgetAbove(const SceneObject& object) const;
  const Widget* WidgetAbovePanel(const SceneObject& panel) const;
  const std::vector<Panel*>& Panels() const { return panels_; }
  // Sorts the panels in the order in which they cover each other.
  void SortPanels();

  // Returns the matrix from the object's space to that of `above`, which has to be above it. It does not go through the
  // space of the world, which would cost accuracy.
  static Matrix PlaceIn(const SceneObject& object, const SceneObject& above);

 private:
  WidgetWorld();
  struct Node {
    Panel* panel = nullptr;
    const Widget* widget = nullptr;
  };
  // Enter the widget in the list of its panel, or of those that are in none, and take it out again.
  void JoinPanel(Widget& widget);
  void LeavePanel(Widget& widget);
  // Look for changes that nobody reports: of the screen's size, of the atlas of letters and of the size of textures.
  // CheckPictures() returns true if all widgets have to be redrawn.
  void CheckScreen();
  bool CheckPictures();
  // Find the panel and the widget above widgets and panels that may have moved. FindPlaces() also moves widgets to
  // their new panel.
  void FindPlaces(bool havePanelsChanged);
  void FindPlace(Widget& widget);
  // Returns true if the places of the panel's widgets have to be found again, too.
  bool FindPlace(Panel& panel);
  void FollowAnchors();
  static bool MayFadeWithWidget(const Panel* panel);
  void PlacePanels();

  std::unordered_map<const SceneObject*, Node> nodes_;
  std::vector<Panel*> panels_;
  std::vector<Widget*> anchored_, moved_;  // only used during an update
  std::vector<Widget*> homeless_;          // active widgets that are in no panel
  std::uint32_t structure_ = 1;            // counts up when a panel, or a widget with objects below it, comes or goes
  int screenWidth_ = 0, screenHeight_ = 0;
  std::uint32_t pictureChanges_ = 0;
  bool isDue_ = true, arePanelsDue_ = true, areAnchorsDue_ = true;
  bool isUpdating_ = false;
};

}  // namespace engine
