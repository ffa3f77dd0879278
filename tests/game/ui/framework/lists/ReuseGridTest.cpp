/*
 * Fills reuse grids with numbered wares, scrolls them, and checks which wares have cells, where
 * the cells lie and how often cells are made or updated. MakeList() builds a bare list and
 * MakePart() builds one from a template; both set `list`, `view` and `grid`, which the other
 * helpers read, so a test calls one of them first. Fill() hands over wares 0, 1, 2 and so on,
 * ScrollBy() moves the view, and Range() and Seen() turn the cells that are in use into short
 * texts to compare. Expected ranges follow from the cell size of 100 and the distance scrolled.
 */
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/scroll/SpringPanel.h"
#include "game/ui/framework/lists/ListPages.h"
#include "game/ui/framework/lists/UIReuseDragScrollView.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "tests/support/Fingers.h"
#include "tests/support/InterfaceTest.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <sstream>

namespace {

struct Ware final : IReuseCellData {
  explicit Ware(int number) : number(number) {}
  int number;
};

// Shows the number of its ware. Counts the cells that were made and the updates of all cells.
class WareCell final : public UIReuseScrollViewCell {
 public:
  // The counters are static and shared by the tests, and nothing sets them back in between. A test
  // therefore compares with a value that it remembered, or sets the counter to 0 itself.
  WareCell() { made++; }
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override {
    // The cast is to a reference, so data of another type throws instead of leaving an old number
    // in the cell.
    shown = dynamic_cast<Ware&>(*cellData).number;
    updates++;
  }
  // No ware has the number -1, so a cell in use that never got its data shows up as the start of
  // Range().
  int shown = -1;
  static inline int made = 0, updates = 0;
};
// The name given here is the tag by which the template in Cell() asks for this component.
const engine::Declares<WareCell, UIReuseScrollViewCell> wareCell("TestWareCell");

class ReuseGridTest : public engine::InterfaceTest {
 protected:
  // Makes a list with a view of 300 by 350 points and cells of 100 by 100.
  void MakeList(const std::string& movement, int columns, int wares) {
    list = MakeFrom("<object name=\"List\"><Panel clips=\"true\" clipSize=\"300 350\"/><UIReuseScrollView movement=\"" +
                    movement + "\" disableDragIfFits=\"" + (fitsDisableDrag ? "true" : "false") + "\"/>" +
                    "<object name=\"Grid\" position=\"-150 175 0\"><UIReuseGrid m_ReuseScrollView=\"..\" "
                    "m_cellWidth=\"100\" m_cellHeight=\"100\" m_Column=\"" +
                    std::to_string(columns) + "\"/></object></object>");
    view = list->GetComponent<UIReuseScrollView>();
    grid = list->GetComponentInChildren<UIReuseGrid>();
    grid->m_ScrollViewPrefab = Cell();
    grid->InitData();
    Fill(wares);
  }
  // Makes a list from the template that screens use, with two columns and a little room to their left.
  void MakePart(const std::string& frame = "", const std::string& screen = "") {
    // The folder is needed only while MakeFrom() reads the template "UI/List", and it is taken
    // away again right after that.
    engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
    list = MakeFrom(R"(<object name="Screen" active="false">)" + screen + R"(
                       <object name="List" template="UI/List" position="0 -98 0">
                         <Sprite size="320 366" )" +
                    frame + R"(/>
                         <part path="View/Rows"><UIReuseGrid m_cellWidth="100" m_cellHeight="100" m_Column="2"/></part>
                       </object></object>)");
    engine::Resources::SetLocal(nullptr);
    // The screen is still inactive here, so the search has to include inactive objects.
    view = list->GetComponentInChildren<UIReuseScrollView>(true);
    grid = list->GetComponentInChildren<UIReuseGrid>(true);
    grid->m_ScrollViewPrefab = Cell();
    Fill(100);  // the list is filled before it is shown
    list->SetActive(true);
  }
  static std::shared_ptr<engine::Template> Cell() {
    return engine::Template::Read(
        "<object name=\"Cell\"><Widget size=\"100 100\" pivot=\"TopLeft\" fitsCollider=\"true\"/><BoxCollider2D/>"
        "<UIReuseDragScrollView/><TestWareCell/></object>");
  }
  void Fill(int wares, UIReuseGrid::Place place = UIReuseGrid::Place::Start) {
    std::vector<std::shared_ptr<Ware>> items;
    for (int i = 0; i < wares; i++) items.push_back(std::make_shared<Ware>(i));
    grid->Fill(items, place);
    engine::Scenes::Run(0.1);
  }
  // Returns number@x,y for each cell in the order of the wares, measured from the upper left corner of the grid.
  std::string Seen() const {
    std::vector<WareCell*> cells = list->GetComponentsInChildren<WareCell>();
    // Cells are used again for other wares, so their order among the children says nothing about
    // the order of the wares.
    std::ranges::sort(cells, {}, &WareCell::shown);
    std::ostringstream text;
    for (WareCell* cell : cells) {
      text << cell->shown << '@' << cell->object->LocalPosition().x << ',' << cell->object->LocalPosition().y << ' ';
    }
    return text.str();
  }
  // Returns the first and the last ware that have cells, and whether any between them has none.
  std::string Range() const {
    std::vector<WareCell*> cells = list->GetComponentsInChildren<WareCell>();
    // The minimum and maximum of an empty range are undefined, so an empty list has to leave here.
    if (cells.empty()) return "nothing";
    auto [first, last] = std::ranges::minmax(cells, {}, &WareCell::shown);
    return fmt::format("{}-{}", first->shown, last->shown) +
           (last->shown - first->shown + 1 == static_cast<int>(cells.size()) ? "" : " with gaps");
  }
  void ScrollBy(float points) {
    // Positive points lead towards the end of the list in both directions: a vertical list moves
    // up for that, a horizontal one moves to the left.
    view->MoveRelative(view->CanMoveVertically() ? engine::Vector2{0, points} : engine::Vector2{-points, 0});
    engine::Scenes::Run(0);
  }

  // MakeList() writes this into the text of the list, so a change has an effect only on lists made
  // afterwards.
  bool fitsDisableDrag = false;
  engine::SceneObject* list;
  UIReuseScrollView* view;
  UIReuseGrid* grid;
};

TEST_F(ReuseGridTest, ShowsTenThousandRowsWithTheCellsOfOneScreen) {
  MakeList("Vertical", 1, 10000);
  // A view of 350 points can touch five rows of 100 at once. Scrolled by 90, for example, it shows
  // the last 10 points of row 0 and the first 40 of row 4.
  EXPECT_EQ(grid->object->ChildCount(), 5);
  int made = WareCell::made;
  EXPECT_EQ(Range(), "0-4");
  for (int i = 0; i < 300; i++) {
    ScrollBy(90);
    ASSERT_EQ(Range(), fmt::format("{0}-{1}", (i + 1) * 90 / 100, (i + 1) * 90 / 100 + 4));
  }
  grid->SetPosition(9999);
  // The rows are 1000000 points long, so the view stops at 999650, inside row 9996. Only four rows
  // are left for five cells; the fifth stays a child of the grid but is not found among the cells
  // in use.
  EXPECT_EQ(Range(), "9996-9999");
  EXPECT_EQ(view->ContentBounds().Min().y, 175 - 1000000 - 0.5f);
  for (int i = 0; i < 20; i++) ScrollBy(-1000);
  EXPECT_EQ(WareCell::made, made);
  EXPECT_EQ(grid->object->ChildCount(), 5);
}

TEST_F(ReuseGridTest, KeepsThePlaceWhenItIsFilledAnew) {
  MakeList("Vertical", 1, 100);
  ScrollBy(5000);
  // The view stands at 5000 points. With 90 rows it can stay there, while 20 rows end at 2000, so
  // it goes back to 2000 - 350 = 1650, which is in row 16. After the empty list there is no place
  // left to keep, and 100 rows start at the top.
  struct {
    int wares;
    const char* range;
  } steps[] = {{90, "50-54"}, {20, "16-19"}, {2, "0-1"}, {0, "nothing"}, {100, "0-4"}};
  for (auto& step : steps) {
    Fill(step.wares, UIReuseGrid::Place::Kept);
    EXPECT_EQ(Range(), step.range) << step.wares;
  }
  ScrollBy(5000);
  Fill(90);
  EXPECT_EQ(Range(), "0-4");
}

TEST_F(ReuseGridTest, AsksForMoreOnlyWhenItIsPulledBeyondItsEnd) {
  MakeList("Vertical", 1, 10);
  int asked = 0;
  list->GetComponentInChildren<UIReuseGrid>()->StartRoutine(ListPages::Watch(grid, [&asked] { asked++; }));
  // Ten rows are 1000 points long, so 650 is exactly the end for a view of 350. The next 50 points
  // are beyond it, and the watcher asks again and again while the list stays there.
  ScrollBy(650);
  engine::Scenes::Run(1);
  EXPECT_EQ(asked, 0);
  ScrollBy(50);
  engine::Scenes::Run(0.25);
  EXPECT_GE(asked, 2);
}

TEST_F(ReuseGridTest, LaysOutLinesInBothDirections) {
  MakeList("Vertical", 3, 7);
  // With three columns a line is filled from left to right before the next one starts 100 points
  // lower.
  EXPECT_EQ(Seen(), "0@0,0 1@100,0 2@200,0 3@0,-100 4@100,-100 5@200,-100 6@0,-200 ");
  grid->cellPivot = engine::Pivot::Center;
  grid->UpdateAll();
  // A pivot in the middle moves each cell by half its size, 50 to the right and 50 down. The
  // comparison stops after 17 characters, within the second cell.
  EXPECT_EQ(Seen().substr(0, 17), "0@50,-50 1@150,-5");
  MakeList("Horizontal", 2, 3);
  grid->cellPivot = engine::Pivot::TopLeft;
  // In a horizontal list m_Column counts the cells that stand below each other, so ware 2 begins a
  // new line to the right.
  EXPECT_EQ(Seen(), "0@0,0 1@0,-100 2@100,0 ");
  Fill(0);
  EXPECT_EQ(Seen(), "");
}

TEST_F(ReuseGridTest, ShowsOnlyNewRowsAnewWhileScrolling) {
  MakeList("Vertical", 1, 100);
  // The steps lead to 50, 110, 90, 185 and 685 points. A row that stays in view keeps its cell
  // untouched, so passing one border costs one update, and only the last jump, which shares no row
  // with the view before it, costs five.
  struct {
    float by;
    int updates;
    const char* range;
  } steps[] = {{50, 0, "0-4"}, {60, 1, "1-5"}, {-20, 1, "0-4"}, {95, 1, "1-5"}, {500, 5, "6-10"}};
  for (auto& step : steps) {
    WareCell::updates = 0;
    ScrollBy(step.by);
    EXPECT_EQ(WareCell::updates, step.updates) << step.by;
    EXPECT_EQ(Range(), step.range);
  }
  grid->SetPosition(60);
  WareCell::updates = 0;
  engine::Scenes::Run(0.1);
  EXPECT_EQ(WareCell::updates, 0) << "a card that a finger holds by now is shown anew";
}

TEST_F(ReuseGridTest, ShowsChangesAlsoWhereTheViewIsNot) {
  MakeList("Vertical", 1, 10);
  grid->SetPosition(9);
  EXPECT_EQ(Range(), "6-9");
  EXPECT_NEAR(list->LocalPosition().y, 650, 1) << "the last row is not completely in view";
  // From 650 to 590 points: row 5 ends at 600, so its last 10 points come into view.
  ScrollBy(-60);
  EXPECT_EQ(Range(), "5-9");
  ScrollBy(60);
  // Row 5 has just left the view. Its cell must not show the old ware when it comes back.
  grid->ChangeItem({});
  for (int i = 0; i < 10; i++) grid->AddItem(std::make_shared<Ware>(100 + i), false);
  grid->UpdateAll();
  ScrollBy(-60);
  EXPECT_EQ(Range(), "105-109");

  // Without ware 109 and with ware 99 in front, each remaining ware stands one row further down.
  // The view still shows rows 5 to 9, which now hold 104 to 108.
  grid->RemoveItem(grid->GetItem(9), true);
  grid->InsertItem(0, std::make_shared<Ware>(99), true);
  EXPECT_EQ(Range(), "104-108");
  // UpdateItem() updates only the row that it names, and only if the row is in view.
  WareCell::updates = 0;
  // The ware is changed in place, which the grid cannot notice, so the cell shows the new number
  // only after UpdateItem().
  dynamic_cast<Ware&>(*grid->GetItem(7)).number = 7;
  grid->UpdateItem(7);
  grid->UpdateItem(1);
  EXPECT_EQ(WareCell::updates, 1);
  int smallest = 1000;
  grid->ForEachViewCell<WareCell>([&](WareCell* cell) { smallest = std::min(smallest, cell->shown); });
  EXPECT_EQ(smallest, 7);
}

TEST_F(ReuseGridTest, StaysWithinAListThatHasBecomeShorter) {
  MakeList("Vertical", 1, 100);
  grid->SetPosition(50);
  EXPECT_EQ(Range(), "50-54");
  Fill(2);
  EXPECT_EQ(Range(), "0-1");
  EXPECT_EQ(list->LocalPosition().y, 0);
  // Two rows are 200 points long and fit into the view, so even a jump to the last one must not
  // move the list.
  grid->SetPosition(1);
  EXPECT_EQ(Range(), "0-1");
  EXPECT_EQ(list->LocalPosition().y, 0);
}

TEST_F(ReuseGridTest, GlidesToARow) {
  MakeList("Vertical", 1, 100);
  grid->MoveToPosition(40);
  engine::Scenes::Run(0.5);
  EXPECT_EQ(Range(), "40-44");
  // The clip area moves against the list: the list goes up by 4000 while its window stays where it
  // is on the screen.
  EXPECT_EQ(view->GetPanel()->ClipOffset().y, -4000);
  MakeList("Horizontal", 1, 100);
  // There is no ware 200. The glide ends where the list ends, at 10000 - 300 = 9700 points.
  grid->MoveToPosition(200);
  engine::Scenes::Run(0.5);
  EXPECT_EQ(Range(), "97-99");
}

TEST_F(ReuseGridTest, GetsMoreCellsWhenItsViewGrows) {
  MakeList("Vertical", 1, 100);
  view->GetPanel()->clipSize = {view->GetPanel()->clipSize->x, 650};
  // The view is 300 points higher, and its middle is 150 lower, so that the upper edge stays at
  // 175 and the rows still begin there. At 650 points it can touch eight rows.
  view->GetPanel()->clipCenter = {view->GetPanel()->clipCenter->x, -150};
  grid->UpdateAll();
  EXPECT_EQ(Range(), "0-7");
  view->GetPanel()->clipSize = {view->GetPanel()->clipSize->x, 350};
  view->GetPanel()->clipCenter = {view->GetPanel()->clipCenter->x, 0};
  grid->UpdateAll();
  EXPECT_EQ(Range(), "0-4");
  grid->RemoveAll();
  // RemoveAll() also undoes the setup of the grid. A later UpdateAll() then complains once instead
  // of making cells.
  EXPECT_FALSE(grid->IsInit());
  engine::Scenes::Run(0.1);
  EXPECT_EQ(grid->object->ChildCount(), 0);
  grid->UpdateAll();
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(ReuseGridTest, FollowsTheFingerAndTellsOfClicks) {
  MakeList("Vertical", 1, 100);
  int clicks = 0;
  auto* cell = grid->ViewCells()[1]->GetComponent<UIReuseDragScrollView>();
  cell->OnClickAsObservable().Subscribe([&] { clicks++; }).EndWith(grid);
  Fingers::Click(cell);
  EXPECT_EQ(clicks, 1);
  // The finger goes down on a cell and comes up elsewhere, so the list moves, but the number of
  // clicks stays at 1.
  Fingers::Drag(cell, engine::Vector2{640, 700}, 0.1);
  engine::Scenes::Run(3);
  EXPECT_GT(list->LocalPosition().y, 300);
  EXPECT_EQ(clicks, 1);
  cell->SetScrollView(nullptr);
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(ReuseGridTest, KnowsOnWhichSideARowIsPulledTooFar) {
  using Direction = UIReuseScrollView::ESPRING_DIRECTION;
  MakeList("Horizontal", 1, 10);
  engine::Vector2 middle{640, 360}, right{900, 360};
  Fingers::Press(grid->ViewCells()[1]->object);
  // The finger is not lifted yet. The list stands at its start and is pulled to the right, so the
  // way back is to the left, and this is known before the spring starts.
  for (float x = 0; x < 10; x++) Fingers::Move(middle + (right - middle) * (x / 10));
  EXPECT_EQ(view->SpringDirection(), Direction::Left);
  Fingers::Release();
  engine::Scenes::Run(0.05);
  EXPECT_TRUE(view->IsInSpringMovement());
  view->StopScroll();
  EXPECT_FALSE(view->IsInSpringMovement());
  EXPECT_EQ(view->SpringDirection(), Direction::None);
}

TEST_F(ReuseGridTest, LeavesARowAloneThatNeedsNoOtherCells) {
  for (bool disables : {false, true}) {
    fitsDisableDrag = disables;
    MakeList("Horizontal", 1, 3);
    ScrollBy(120);
    // Three cells of 100 fill the view of 300 exactly. After 120 points ware 0 is out of view, but
    // it loses its cell only in the list that has disableDragIfFits set.
    EXPECT_EQ(Range(), disables ? "1-2" : "0-2");
  }
}

TEST_F(ReuseGridTest, ThePartForScreensLaysItselfOutWhereverItStands) {
  panel->depth = 7;
  MakePart();
  EXPECT_EQ(view->GetPanel()->depth, 8);
  EXPECT_EQ(view->GetPanel()->Size(), engine::Vector2(300, 350));
  // Two columns are 200 points wide, so the grid starts at -100 to stand in the middle of a view
  // that starts at -150.
  EXPECT_EQ(grid->object->LocalPosition(), engine::Vector3(-100, 175, 0));
  // The rows reach the lower edge of the view, however far the list is scrolled.
  EXPECT_EQ(Range(), "0-9");
  ScrollBy(190);
  EXPECT_EQ(Range(), "2-11");
  grid->SetPosition(50);
  EXPECT_EQ(Range(), "50-59");
  EXPECT_EQ(view->GetPanel()->ClipArea().Center().y + view->object->LocalPosition().y, 0)
      << "the view has left its frame";
}

TEST_F(ReuseGridTest, ThePartForScreensIsMovedBesideItsRowsUnlessItIsInARowItself) {
  struct Case {
    const char *frame, *screen;
    bool isMoved;
  } cases[] = {{"", "", true}, {R"(enabled="false")", "", true}, {"", "<Panel/><ScrollView/>", false}};
  for (auto& c : cases) {
    MakePart(c.frame, c.screen);
    // The drag starts 120 points left of the middle of the screen, in the strip between the edge
    // of the view at -150 and the rows at -100, so no cell can pass it on.
    Fingers::Drag(engine::Vector2{520, 150}, engine::Vector2{520, 400}, 0.1);
    EXPECT_EQ(view->object->LocalPosition().y > 200, c.isMoved) << c.frame << c.screen;
  }
}

TEST_F(ReuseGridTest, SaysWhatIsMissing) {
  MakeFrom("<object name=\"Lost\"><UIReuseGrid/></object>");
  MakeFrom(
      "<object name=\"Free\"><Panel/><UIReuseScrollView movement=\"Custom\"/><UIReuseGrid "
      "m_ReuseScrollView=\".\"/></object>");
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("m_ReuseScrollView == null"),
                                                     testing::HasSubstr("Check... m_ReuseScrollView.movement")));
}

}  // namespace
