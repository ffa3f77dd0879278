#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <string>
#include <vector>

namespace engine {
class Grid;
class Panel;
class ScrollView;
}  // namespace engine

// Banners from the web in a ring without an end: the player drags them, or they go on by themselves. Three cells are
// enough, the one that is seen and its neighbours. Pages are counted on and on; the ring decides which banner a page
// shows.
class LoopTexture final : public engine::Component {
 public:
  engine::Ref<engine::Panel> clipPanel;  // moves sideways
  engine::Ref<engine::ScrollView> scrollView;
  engine::Ref<engine::SceneObject> item;       // copied for each cell: a texture widget with an event trigger
  engine::Ref<engine::SceneObject> container;  // of the cells
  float cellSize = 400;
  int effortsFlip = 50;     // a shorter drag goes back
  float movingTime = 0.5f;  // seconds from one page to the next
  float moveInterval = 10;  // seconds that a page stays
  engine::Ref<engine::Grid> dots;
  engine::Ref<engine::SceneObject> dotItem;  // copied for each banner; its child "On" marks the one that is seen
  engine::Ref<engine::SceneObject> left, right;

  // The callback gets the address of the banner that was touched.
  void UpdateData(std::vector<std::string> bannerUrls, Core::Action<std::string> clickCallback);
  void OnclickPageLeft();
  void OnclickPageRight();
  void OnclickMovePage(int page);

  void OnDragStarted();
  void OnDragFinished();

  void Awake() override;
  void Update() override;
  void OnDisable() override { isDrag = false; }

 private:
  struct Cell {
    engine::Ref<engine::SceneObject> object;
    std::string url;  // what it shows, or waits for
  };
  void MakeCells();
  void MakeDots();
  void PlaceCells();
  void ShowBanner(std::size_t cell, const std::string& url);
  void MoveToPage(int page);
  void StopMove();
  void FinishMove();
  void Snap();
  void ShowAt(float x);
  float PanelX() const;
  int PageUnderView() const;
  // The number of the banner that a page shows.
  int BannerOf(int page) const;

  std::vector<std::string> imageURLs;
  std::vector<Cell> cells;
  Core::Action<std::string> bannerClickCallback;
  int currentViewCellIndex = 0, totalPage = 0;
  bool isDrag = false;
  float dragStartLocation = 0;
  int dragStartCellIndex = 0;
  bool manualMove = false;  // on the way to a page
  int moveTween_ = 0;
  float interval = 0;  // since the last way
};
