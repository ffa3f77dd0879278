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

// Shows banners from the web in an endless ring. The player drags them, or they move on by themselves. Only three cells
// exist: the visible one and its two neighbours. Page numbers go on beyond the last banner and below 0; BannerOf()
// tells which banner a page shows.
class LoopTexture final : public engine::Component {
 public:
  engine::Ref<engine::Panel> clipPanel;  // moves sideways with the banners
  engine::Ref<engine::ScrollView> scrollView;
  engine::Ref<engine::SceneObject> item;       // copied for each cell; has a texture widget and an event trigger
  engine::Ref<engine::SceneObject> container;  // parent of the cells
  float cellSize = 400;
  int effortsFlip = 50;     // a drag by less than this returns to the same page
  float movingTime = 0.5f;  // seconds from one page to the next
  float moveInterval = 10;  // seconds for which a page stays
  engine::Ref<engine::Grid> dots;
  engine::Ref<engine::SceneObject> dotItem;  // copied for each banner; its child "On" marks the visible banner
  engine::Ref<engine::SceneObject> left, right;

  // `clickCallback` receives the address of the touched banner.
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
    std::string url;  // address of the banner that the cell shows or is loading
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
  // Returns the index of the banner that this page shows.
  int BannerOf(int page) const;

  std::vector<std::string> imageURLs;
  std::vector<Cell> cells;
  Core::Action<std::string> bannerClickCallback;
  int currentViewCellIndex = 0, totalPage = 0;
  bool isDrag = false;
  float dragStartLocation = 0;
  int dragStartCellIndex = 0;
  bool manualMove = false;  // whether the view is gliding to a page
  int moveTween_ = 0;
  float interval = 0;  // seconds since the last page change
};
