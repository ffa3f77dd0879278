/*
 * Checks the widgets that show their content page by page: a flick panel, a book of turning
 * sheets, a panel with a choice of sizes, a short row of products and a ring of banners. The
 * fixtures build a widget, let a moment of scene time pass so that its components can start, and
 * keep pointers to it for the tests. A test then moves the widget by direct calls, finger drags or
 * plain waiting, runs the scene until the movement is over, and reads the result through helpers
 * such as Page, Seen and MarkedDot. Many of the run times are chosen to outlast a slide and yet
 * end before the next automatic move.
 */
#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/device/Screen.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/services/ImageDownloader.h"
#include "game/ui/framework/components/paging/LoopTexture.h"
#include "game/ui/framework/components/paging/TFactoryScrollView.h"
#include "game/ui/framework/components/paging/TFlickPanel.h"
#include "game/ui/framework/components/paging/TPageOrganizer.h"
#include "game/ui/framework/components/paging/TPageView.h"
#include "game/ui/framework/components/paging/TPanelSizeSelector.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/WidgetTest.h"

using engine::SceneObject;
using engine::Texture;
using engine::Vector2;
namespace Scenes = engine::Scenes;

namespace {

// ShowTown runs as a member initializer, so the camera exists before the constructor of a derived
// fixture starts to build widgets.
class PagingTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();
};

// A flick panel with pages that are 300 points wide.
class FlickTest : public PagingTest {
 protected:
  // Builds the flick panel, its pages and a separate bar with one mark per page. Pages and marks
  // are both named by their index, which lets MarkedPage answer with an index. The bar and the
  // arrow are assigned before the first run of the scene, so the panel finds them when it starts.
  void MakePages(int count) {
    SceneObject* object = MakeFrom(R"(
        <object name="Flick">
          <Panel clips="true" clipSize="300 200"/>
          <ScrollView restrictWithinPanel="false"/>
          <TFlickPanel autoScrollSec="5"/>
          <object name="Pages"><Grid cellWidth="300" cellHeight="200" pivot="Left"/></object>
        </object>)");
    flick = object->GetComponent<TFlickPanel>();
    SceneObject* bar = MakeObject("Bar");
    flick->pageBarGrid = bar->AddComponent<engine::Grid>();
    flick->leftArrow = MakeObject("Left");
    for (int i = 0; i < count; i++) {
      SceneObject* page = MakeObject(std::to_string(i), {}, object->Find("Pages"));
      Make<engine::Widget>("Picture", {}, {300, 200}, page);
      SceneObject* mark = MakeObject(std::to_string(i), {}, bar);
      MakeObject("On", {}, mark);
      MakeObject("Off", {}, mark);
    }
    Scenes::Run(0.1);
  }
  // Returns the index of the page that is seen, or -1 between two pages.
  int Page() const {
    // The panel moves left as the index grows, so x = -600 is page 2. The clip offset has to move
    // the opposite way by the same amount, or the visible window would wander off with the
    // content.
    float place = -flick->object->LocalPosition().x / 300;
    EXPECT_NEAR(flick->scrollView->GetPanel()->ClipOffset().x, place * 300, 0.1f);
    // A hundredth of a page, 3 points, counts as being at rest. At x = -750 the place is 2.5,
    // which is half a page from any whole number and gives -1.
    return std::abs(place - std::round(place)) < 0.01f ? static_cast<int>(std::lround(place)) : -1;
  }
  // Returns the index of the page whose mark is "On".
  std::string MarkedPage() const {
    std::string marked;
    for (SceneObject* mark : flick->pageBarGrid->object->Children()) {
      // The names are joined, so two marks that are on at once give a text like "12" and fail the
      // comparison with a single index.
      if (mark->Find("On")->IsActive()) marked += mark->Name();
    }
    return marked;
  }

  TFlickPanel* flick = nullptr;
};

TEST_F(FlickTest, ComesToRestOnAWholePage) {
  MakePages(5);
  // Each pair is the place where the finger lets go and the page that must follow. 2.6 and 2.4 go
  // to the nearest page, while 7 and -0.4 lie beyond the ends and come back to the last page, 4,
  // and the first, 0.
  std::pair<float, int> cases[] = {{2.6f, 3}, {2.4f, 2}, {7, 4}, {-0.4f, 0}};
  for (auto [place, page] : cases) {
    flick->OnDragStarted();
    // MoveRelative takes a distance, so the present position is subtracted to reach an absolute
    // place. From page 3 at x = -900 to place 2.4 that is -720 + 900 = 180 points to the right.
    flick->scrollView->MoveRelative({-place * 300 - flick->object->LocalPosition().x, 0});
    flick->OnDragFinished();
    Scenes::Run(0.5);
    EXPECT_EQ(Page(), page) << place;
    EXPECT_EQ(MarkedPage(), std::to_string(page));
    EXPECT_EQ(flick->leftArrow->IsActive(), page > 0);
  }
}

TEST_F(FlickTest, GoesOnByItself) {
  MakePages(3);
  // The first interval of 5 seconds selects page 0 and does not yet move on to page 1. The fourth
  // goes from the last page round to the first.
  for (int page : {0, 1, 2, 0}) {
    Scenes::Run(5);
    EXPECT_EQ(flick->currentIndex, page);
    EXPECT_EQ(MarkedPage(), std::to_string(page));
  }
  // The index changes as soon as a move begins, so the position is checked only after the slide
  // has had time to end.
  Scenes::Run(1.1);
  EXPECT_EQ(Page(), 0);
}

TEST_F(FlickTest, ComesBackWhenThePageThatIsSeenGoes) {
  for (double after : {10.5, 12.0}) {  // on the way to the second page, and after arriving there
    MakePages(2);
    Scenes::Run(after);
    flick->object->Find("Pages")->Child(1)->SetActive(false);
    // The panel is told about the change, since the page was switched off from outside. Afterwards
    // one active page is left, and the next 10 seconds, two full intervals, must not move it.
    flick->SetUpdate();
    Scenes::Run(2);
    EXPECT_EQ(Page(), 0) << after;
    Scenes::Run(10);
    EXPECT_EQ(Page(), 0) << after;
  }
}

TEST_F(FlickTest, ASinglePageStays) {
  MakePages(1);
  Scenes::Run(20);
  EXPECT_EQ(Page(), 0);
  // -1 is the index before any automatic move. It is still there after 20 seconds, so the timer
  // never selected the single page.
  EXPECT_EQ(flick->currentIndex, -1);
}

// A book of sheets that are 480 points wide. Its spine is in the middle of the screen.
class BookTest : public PagingTest {
 protected:
  // Builds five sheets with two faces each. The right face is added first, so pages[0] is the
  // front of a sheet and pages[1] its back. A picture 480 wide whose centre is 240 from the spine
  // touches the spine with its edge.
  BookTest() {
    book = MakeObject("Book")->AddComponent<TPageOrganizer>();
    for (int number = 1; number <= 5; number++) {
      SceneObject* sheet = MakeObject(std::to_string(number), {}, book->object);
      sheet->AddComponent<engine::Panel>();
      auto* view = sheet->AddComponent<TPageView>();
      for (float side : {1.0f, -1.0f}) {
        SceneObject* face = MakeObject(side > 0 ? "Right" : "Left", {}, sheet);
        SceneObject* picture = MakeTouchable("Picture", {side * 240, 0}, {480, 600}, face);
        picture->AddComponent<engine::Widget>()->SetSize({480, 600});
        picture->AddComponent<engine::EventTrigger>();
        view->pages.emplace_back(face);
      }
      sheets.push_back(view);
    }
    // Opening at 2 puts two sheets on the left stack. Sheet 2 then shows its back and sheet 3 its
    // front, which is where the tests start.
    book->OpenPage(2);
    Scenes::Run(0.1);
  }
  // Returns the numbers of the sheets that are seen.
  std::string Seen() const {
    std::string seen;
    for (TPageView* sheet : sheets) {
      if (sheet->object->IsActive()) seen += sheet->object->Name();
    }
    return seen;
  }

  TPageOrganizer* book;
  std::vector<TPageView*> sheets;
};

TEST_F(BookTest, ShowsTheTopOfBothStacks) {
  EXPECT_EQ(Seen(), "23");
  EXPECT_TRUE(sheets[1]->pages[1]->IsActive());
  EXPECT_TRUE(sheets[2]->pages[0]->IsActive());
  book->TurnNextPage();
  Scenes::Run(0.3);
  // In the middle of a turn three sheets are needed: 2 still lies on the left, 3 is moving, and 4
  // appears underneath it. Once 3 has landed it covers 2, and "34" remains.
  EXPECT_EQ(Seen(), "234");
  EXPECT_EQ(book->GetTurningPage(), sheets[2]);
  Scenes::Run(1);
  EXPECT_EQ(Seen(), "34");
  EXPECT_EQ(sheets[2]->pageSide, TPageView::PageSides::Back);
  EXPECT_TRUE(sheets[2]->pages[1]->IsActive());
}

TEST_F(BookTest, SheetsFollowTheFinger) {
  // A sheet turns after a drag somewhere between 300 and 330 points. The first case doubles the
  // pixels of the screen, so its 300 points are 600 pixels; the sheet must still fall back,
  // because the distance counts in points. The turned case comes last, as the drag back after the
  // loop needs sheet 3 on the left.
  const struct {
    float way;
    int sharpness;
    bool isTurned;
  } cases[] = {{300, 2, false}, {300, 1, false}, {330, 1, true}};
  for (auto [way, sharpness, isTurned] : cases) {
    engine::Screen::SetSize(1280 * sharpness, 720 * sharpness);
    SceneObject* picture = sheets[2]->pages[0]->Find("Picture");
    Fingers::Drag(picture, Vector2(640 + 240 - way, 360) * static_cast<float>(sharpness), 0.5);
    Scenes::Run(2);
    EXPECT_EQ(sheets[2]->pageSide == TPageView::PageSides::Back, isTurned) << way << " at " << sharpness;
    EXPECT_EQ(sheets[2]->Angle(), 0);
  }
  // Drags the sheet from the left side back to the right.
  Fingers::Drag(sheets[2]->pages[1]->Find("Picture"), Vector2(800, 360), 0.5);
  Scenes::Run(2);
  EXPECT_EQ(sheets[2]->pageSide, TPageView::PageSides::Front);
}

TEST_F(PagingTest, PanelsHaveSizesToChooseFrom) {
  auto* sizes = MakeObject("Chat")->AddComponent<TPanelSizeSelector>();
  auto* view = sizes->object->AddComponent<engine::Panel>();
  sizes->panelSizes = {{{0, 0}, {300, 400}}, {{0, 50}, {300, 300}}};
  Scenes::Run(0.1);
  EXPECT_EQ(view->clipSize, Vector2(300, 400));
  // There are two sizes, so index 2 is one past the end. The call must be survived, and the valid
  // index after it must still take effect.
  sizes->UpdatePanel(2);
  sizes->UpdatePanel(1);
  EXPECT_EQ(view->clipCenter, Vector2(0, 50));
}

TEST_F(PagingTest, AShortRowOfProductsBeginsOnTheLeft) {
  SceneObject* object = MakeObject("Row");
  auto* view = object->AddComponent<engine::Panel>();
  view->clips = true;
  view->clipSize = {400, 100};
  auto* row = object->AddComponent<TFactoryScrollView>();
  auto* product = Make<engine::Widget>("Product", {-150, 0}, {100, 100}, object);
  Scenes::Run(0.1);
  // The view is 400 wide around 0 and begins at -200, exactly where the product begins: -150 - 50.
  // The bounds reach on to 400, far past the product's right edge at -100, so a short row keeps
  // its place on the left.
  EXPECT_EQ(row->ContentBounds().Min().x, -200);
  EXPECT_EQ(row->ContentBounds().Max().x, 400);
  product->SetWidth(1300);
  Scenes::Run(0.1);
  // With a width of 1300 the product ends at -150 + 650 = 500. That is beyond 400, so the content
  // itself now sets the right edge.
  EXPECT_EQ(row->ContentBounds().Max().x, 500);
}

// A downloader that answers at once: with nullptr for the address "bad", and with a picture for all others.
class Banners final : public ImageDownloader {
 public:
  void Download(std::string_view url, Answer::Pointer action, bool, bool) override {
    // The lookup creates an entry for every address, and for "bad" it stays null. The same address
    // gets the same picture each time, so Seen can compare pointers.
    auto& picture = pictures[std::string(url)];
    if (!picture && url != "bad") picture = std::make_shared<Texture>(2, 2);
    action->Do(picture);
  }
  std::map<std::string, std::shared_ptr<Texture>> pictures;
};

class BannerTest : public PagingTest {
 protected:
  BannerTest() {
    SceneObject* tools = SceneObject::New("Tools");
    web = tools->AddComponent<Banners>();
    // The tools and their downloader are in place before the ring is built, so they are there
    // whenever it first asks for a picture.
    GameManager::Tools = tools->AddComponent<InGameTools>();
    GameManager::Tools->imageDownloader = web;
    SceneObject* object = MakeFrom(R"(
        <object name="Banners">
          <LoopTexture clipPanel="View" scrollView="View" item="Item" container="View/Pages" dots="Dots" dotItem="Dot"
                       left="Left" right="Right" moveInterval="5"/>
          <object name="Item" active="false">
            <TextureWidget size="400 200" fitsCollider="true"/> <BoxCollider2D/> <EventTrigger/> <DragScrollView/>
          </object>
          <object name="Dot" active="false"><EventTrigger/><object name="On"/></object>
          <object name="View">
            <Panel clips="true" clipSize="400 200"/> <ScrollView restrictWithinPanel="false"/>
            <object name="Pages"/>
          </object>
          <object name="Dots"><Grid/></object>
          <object name="Left"/><object name="Right"/>
        </object>)");
    ring = object->GetComponent<LoopTexture>();
  }
  void Show(std::vector<std::string> urls) {
    ring->UpdateData(std::move(urls), [this](std::string url) { clicked = std::move(url); });
    Scenes::Run(0.1);
  }
  // Returns the address of the banner in the middle of the view.
  std::string Seen() {
    clicked.clear();
    Fingers::Click(Vector2(640, 360));
    auto* cell = FindCell();
    EXPECT_EQ(cell->GetComponent<engine::TextureWidget>()->texture, web->pictures[clicked]);
    return clicked;
  }
  SceneObject* FindCell() {
    for (SceneObject* cell : ring->container->Children()) {
      // Cells are found by where they are in the panel and not by their child index, since the
      // ring may show any of them in the middle.
      if (std::abs(panel->object->PointToLocal(cell->Position()).x) < 1) return cell;
    }
    return nullptr;
  }
  std::string MarkedDot() const {
    std::string marked;
    for (SceneObject* dot : ring->dots->object->Children()) {
      if (dot->Find("On")->IsActive()) marked += dot->Name();
    }
    return marked;
  }

  Banners* web;
  LoopTexture* ring;
  std::string clicked;
};

TEST_F(BannerTest, GoRoundByThemselves) {
  Show({"a", "b", "c"});
  EXPECT_EQ(Seen(), "a");
  // The time is meant for ten moves, with 6.2 seconds for the interval of 5 and the slide. Ten
  // steps around three banners end at 10 mod 3 = 1, which is "b".
  Scenes::Run(10 * 6.2);
  EXPECT_EQ(Seen(), "b");
  EXPECT_EQ(MarkedDot(), "1");
  // Ten pages of 400 points would add up to 4000. Staying below 1200 shows that the position is
  // brought back on the way and does not grow for as long as the ring runs.
  EXPECT_LT(std::abs(ring->clipPanel->object->LocalPosition().x), 3 * 400);
}

TEST_F(BannerTest, AreDraggedAndChosen) {
  Show({"a", "b", "c"});
  struct {
    float way;
    std::string seen;
  } drags[] = {{-100, "b"}, {-30, "b"}, {100, "a"}, {100, "c"}, {-300, "a"}};
  // The drags build on each other. 30 points are too few to leave "b", 100 are enough, the second
  // drag to the right passes from "a" round to "c", and even 300 points move by one page.
  for (auto& drag : drags) {
    Fingers::Drag(Vector2(640, 360), Vector2(640 + drag.way, 360), 0.5);
    Scenes::Run(0.7);
    EXPECT_EQ(Seen(), drag.seen) << drag.way;
  }
  // The banners form a ring, so the way from the first to the last is one page back.
  ring->OnclickMovePage(2);
  Scenes::Run(0.2);
  // The drags before cancel out, so the panel starts from 0 here. Two pages forward would make x
  // negative; a positive x shows the short way round.
  EXPECT_GT(ring->clipPanel->object->LocalPosition().x, 0);
  Scenes::Run(0.5);
  EXPECT_EQ(Seen(), "c");
  ring->OnclickPageRight();
  Scenes::Run(0.7);
  EXPECT_EQ(Seen(), "a");
}

TEST_F(BannerTest, ShowNoOtherPictureInPlaceOfAMissingOne) {
  Show({"a", "bad"});
  ring->OnclickPageRight();
  Scenes::Run(0.7);
  // Seen compares the cell's texture with the null entry for "bad", so a picture left over from
  // "a" would fail here.
  EXPECT_EQ(Seen(), "bad");
}

TEST_F(BannerTest, OneStaysAndNoneIsNothing) {
  Show({"a"});
  EXPECT_FALSE(ring->left->IsActive());
  EXPECT_FALSE(ring->dots->object->IsActive());
  Scenes::Run(20);
  EXPECT_EQ(Seen(), "a");
  // An empty list must also clear away the cell of the list before it, and the timer must cope
  // with having nothing to move.
  Show({});
  Scenes::Run(20);
  EXPECT_EQ(ring->container->ChildCount(), 0);
}

}  // namespace
