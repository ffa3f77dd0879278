/*
 * Moves a clipped panel over a ring of banners and keeps three cells around the visible page.
 * UpdateData() builds cells and dots and goes to page 0; from then on Update() works out the page
 * from the panel's position and, when it changes, lets PlaceCells() move and refill the cells.
 * Drags, arrows, dots and the timer all end in MoveToPage(), whose tween glides the panel, and
 * FinishMove() then brings the page number back into the ring. isDrag and manualMove tell Update()
 * whether the finger or the tween is moving the panel.
 */
#include "game/ui/framework/components/paging/LoopTexture.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/services/ImageDownloader.h"

#include <cmath>
#include <utility>

using engine::SceneObject;

static const engine::Declares<LoopTexture> declaredLoopTexture("LoopTexture", [](auto& type) {
  type.Field("clipPanel", &LoopTexture::clipPanel);
  type.Field("scrollView", &LoopTexture::scrollView);
  type.Field("item", &LoopTexture::item);
  type.Field("container", &LoopTexture::container);
  type.Field("cellSize", &LoopTexture::cellSize);
  type.Field("effortsFlip", &LoopTexture::effortsFlip);
  type.Field("movingTime", &LoopTexture::movingTime);
  type.Field("moveInterval", &LoopTexture::moveInterval);
  type.Field("dots", &LoopTexture::dots);
  type.Field("dotItem", &LoopTexture::dotItem);
  type.Field("left", &LoopTexture::left);
  type.Field("right", &LoopTexture::right);
  type.Operation("OnclickPageLeft", &LoopTexture::OnclickPageLeft);
  type.Operation("OnclickPageRight", &LoopTexture::OnclickPageRight);
  type.Operation("OnDragStarted", &LoopTexture::OnDragStarted);
  type.Operation("OnDragFinished", &LoopTexture::OnDragFinished);
});

constexpr int kCells = 3;

// Destroys all children of `parent` except `original`.
static void DestroyCopies(SceneObject* parent, const SceneObject* original) {
  for (SceneObject* child : parent->Children()) {
    // The old copies must go at once, because PlaceCells() counts the dots among the children
    // later in the same UpdateData().
    if (child != original) child->DestroyNow();
  }
}

static SceneObject* Copy(const SceneObject& original, SceneObject* parent) {
  SceneObject* copy = SceneObject::Instantiate(original, parent);
  copy->SetLocalScale(engine::Vector3::One());
  copy->SetLocalRotation({});
  copy->SetActive(true);
  return copy;
}

void LoopTexture::Awake() {
  scrollView->scrollWheelFactor = 0;  // otherwise the mouse wheel would leave the view between two banners
  scrollView->onDragStarted = {};
  scrollView->onDragStarted.Add(this, "OnDragStarted");
  scrollView->onDragFinished = {};
  scrollView->onDragFinished.Add(this, "OnDragFinished");
  // Before there are banners this does nothing, as MoveToPage() returns for fewer than two.
  Snap();
}

void LoopTexture::UpdateData(std::vector<std::string> bannerUrls, Core::Action<std::string> clickCallback) {
  // A glide that is still running would end in FinishMove(), which divides by totalPage, and the
  // new list may be empty.
  StopMove();
  imageURLs = std::move(bannerUrls);
  bannerClickCallback = std::move(clickCallback);
  totalPage = static_cast<int>(imageURLs.size());
  interval = 0;
  currentViewCellIndex = 0;
  // Loads the pictures ahead. The answer has an object that stays, because a waiting download without one is dropped.
  auto nobody = ImageDownloader::Answer::New(GameManager::Tools->object);
  for (const std::string& url : imageURLs) GameManager::Tools->imageDownloader->Download(url, nobody, false, true);
  MakeCells();
  MakeDots();
  ShowAt(0);
  PlaceCells();
  // With one banner or none there is no other page, so dragging, dots and arrows are switched off.
  bool isRing = totalPage > 1;
  scrollView->SetEnabled(isRing);
  for (SceneObject* part : {dots->object, left.Get(), right.Get()}) {
    if (part) part->SetActive(isRing);
  }
}

void LoopTexture::MakeCells() {
  DestroyCopies(container.Get(), item.Get());
  cells.clear();
  // With neither cells nor dots, PlaceCells() does not get to BannerOf(), which would divide by 0.
  if (totalPage == 0) return;
  for (int i = 0; i < kCells; i++) cells.push_back({Copy(*item, container.Get()), ""});
}

void LoopTexture::MakeDots() {
  DestroyCopies(dots->object, dotItem.Get());
  for (int page = 0; page < totalPage; page++) {
    SceneObject* dot = Copy(*dotItem, dots->object);
    dot->SetName(std::to_string(page));
    dot->GetComponent<engine::EventTrigger>()->onClick.Add([this, page] { OnclickMovePage(page); });
  }
  dots->SetEnabled(true);
  dots->Reposition();
}

// The remainder of a negative number is negative in C++, so a round is added: with 5 banners, page
// -1 gives -1 + 5 = 4, and page 7 gives 2. totalPage must not be 0.
int LoopTexture::BannerOf(int page) const { return (page % totalPage + totalPage) % totalPage; }
float LoopTexture::PanelX() const { return clipPanel->object->LocalPosition().x; }
// Rounds to the nearest page. With cells of 400, a panel at -590 gives 790 / 400, so page 1, and
// one at -650 gives page 2. Only floor() is right below 0: a panel at 400 gives -0.5, which must
// become -1 and not 0.
int LoopTexture::PageUnderView() const { return static_cast<int>(std::floor((cellSize / 2 - PanelX()) / cellSize)); }

void LoopTexture::ShowAt(float x) {
  engine::Vector3 place = clipPanel->object->LocalPosition();
  clipPanel->object->SetLocalPosition({x, place.y, place.z});
  // The clip area moves against the panel by the same distance, so the window stays in its place
  // while the cells slide through it.
  clipPanel->SetClipOffset({-x, clipPanel->ClipOffset().y});
}

void LoopTexture::PlaceCells() {
  for (std::size_t i = 0; i < cells.size(); i++) {
    // At page 0 of 5 banners the cells stand for pages -1, 0 and 1, at x = -400, 0 and 400, and
    // show banners 4, 0 and 1.
    int page = currentViewCellIndex - 1 + static_cast<int>(i);
    cells[i].object->SetLocalPosition({cellSize * static_cast<float>(page), 0, 0});
    ShowBanner(i, imageURLs[static_cast<std::size_t>(BannerOf(page))]);
  }
  int dot = 0;
  for (SceneObject* mark : dots->object->Children()) {
    // The dots have to come in the order in which MakeDots() made them; the original is passed
    // over without being counted.
    if (mark != dotItem) mark->At("On")->SetActive(dot++ == BannerOf(currentViewCellIndex));
  }
}

void LoopTexture::ShowBanner(std::size_t cell, const std::string& url) {
  SceneObject* object = cells[cell].object.Get();
  // Otherwise the cell would go on showing another banner if this one's picture is late or missing.
  if (std::exchange(cells[cell].url, url) != url) object->GetComponent<engine::TextureWidget>()->texture = nullptr;
  auto& clicks = object->GetComponent<engine::EventTrigger>()->onClick;
  // The cell is reused, so the handler for its former banner must go, or a click would report
  // both.
  clicks.Clear();
  clicks.Add([callback = bannerClickCallback, url] {
    if (callback) callback(url);
  });
  engine::Ref<LoopTexture> self = this;
  auto answered = [self, object, cell, url](std::shared_ptr<engine::Texture> picture) {
    // By now the cell may show another banner.
    bool isWanted = self && cell < self->cells.size() && self->cells[cell].url == url;
    if (picture && isWanted) object->GetComponent<engine::TextureWidget>()->texture = picture;
  };
  GameManager::Tools->imageDownloader->Download(url, ImageDownloader::Answer::New(object)->OnLive(answered), false,
                                                true);
}

void LoopTexture::Update() {
  if (totalPage == 0) return;
  // This runs during drags and glides, too, so that the next neighbour is in place before it comes
  // into view.
  if (int page = PageUnderView(); page != currentViewCellIndex) {
    currentViewCellIndex = page;
    PlaceCells();
  }
  if (isDrag) return;
  // The tween moves only the panel's object; ShowAt() makes the clip area follow. The time for the
  // next automatic move does not count meanwhile.
  if (manualMove) return ShowAt(PanelX());
  if (totalPage < 2) return;
  interval += engine::Clock::DeltaTime();
  if (interval >= moveInterval + movingTime) MoveToPage(currentViewCellIndex + 1);
}

void LoopTexture::MoveToPage(int page) {
  if (totalPage < 2) return;
  StopMove();
  interval = 0;
  manualMove = true;
  moveTween_ = engine::Tweens::MoveLocalX(clipPanel->object, -cellSize * static_cast<float>(page), movingTime)
                   .OnComplete([this] { FinishMove(); })
                   .Id();
}

void LoopTexture::StopMove() {
  engine::Tweens::Cancel(std::exchange(moveTween_, 0));
  manualMove = false;
}

// Takes whole rounds of the ring off the page number, so that it stays small. The player sees the same banner.
void LoopTexture::FinishMove() {
  StopMove();
  // With 5 banners, a glide to page 5 ends at x = -2000. That is one round, so the page becomes 0
  // and the panel goes to x = 0, where the same banner lies. Pages -1 to -4 make no whole round
  // and stay negative.
  int page = PageUnderView(), rounds = page / totalPage;
  currentViewCellIndex = page - rounds * totalPage;
  ShowAt(PanelX() + cellSize * static_cast<float>(rounds * totalPage));
  PlaceCells();
}

void LoopTexture::OnDragStarted() {
  isDrag = true;
  StopMove();
  dragStartLocation = PanelX();
  dragStartCellIndex = currentViewCellIndex;
}

void LoopTexture::OnDragFinished() {
  isDrag = false;
  // Otherwise the scroll view would go on moving.
  scrollView->currentMomentum = {};
  scrollView->DisableSpring();
  Snap();
}

void LoopTexture::Snap() {
  float way = dragStartLocation - PanelX();
  int page = currentViewCellIndex;
  // A short but clear drag still turns the page: 60 points to the left from page 0 are more than
  // 50, so page 1 follows. If the drag has gone past the middle of a cell, Update() has changed
  // the page already, and no further one is added.
  if (std::abs(way) >= static_cast<float>(effortsFlip) && page == dragStartCellIndex) page += way > 0 ? 1 : -1;
  MoveToPage(page);
}

void LoopTexture::OnclickPageLeft() { MoveToPage(currentViewCellIndex - 1); }
void LoopTexture::OnclickPageRight() { MoveToPage(currentViewCellIndex + 1); }

// Takes the shorter way round the ring.
void LoopTexture::OnclickMovePage(int page) {
  if (totalPage < 2) return;
  // With 5 banners, from page 0 to dot 4, back is 1 and forward is 4, so the view glides to page
  // -1. If both ways are equally long, it goes forward.
  int back = BannerOf(currentViewCellIndex - page), forward = BannerOf(page - currentViewCellIndex);
  MoveToPage(currentViewCellIndex + (back < forward ? -back : forward));
}
