/*
 * Checks a scrolling list that shows many lines with a few reused rows. The fixture builds the
 * view from markup and connects the list to `lines` through two callbacks, one for the count and
 * one that fills a row. A test changes `lines`, calls Init, Reset or Refresh, scrolls by code or
 * by finger, and then compares the rows' indexes, places and heights with numbers that follow from
 * rows of 400 by 50 points in a view of 400 by 500.
 */
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetBounds.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/ui/framework/lists/CUIListView.h"
#include "tests/support/Fingers.h"
#include "tests/support/InterfaceTest.h"

#include <algorithm>
#include <string>
#include <vector>

namespace {

// Holds the list as a field, so that the markup can connect it to its view, row template and
// scroll bar.
class Chat final : public engine::Component {
 public:
  CUIListView list;
};
const engine::Declares<Chat> chat("TestChat", [](auto& type) { type.Field("list", &Chat::list); });

// Shows each of `lines` in a row that is 50 points high, or higher if the text takes several lines.
class ListViewTest : public engine::InterfaceTest {
 protected:
  ListViewTest() {
    // Has to come first, as it sets `list` and `text`. The height is then measured from a label
    // with a single line of text.
    MakeView("Vertical");
    list->textHeight = text->GetComponent<engine::Label>()->Size().y;
  }
  // Can be called again to replace the view; `list`, `view` and `text` then point into the new
  // one.
  void MakeView(const std::string& movement) {
    auto* screen = MakeFrom(
        "<object name=\"Chat\"><TestChat><list m_scItemList=\"View\" m_pfItem=\"View/Row\" m_Scrollbar=\"Bar\"/>"
        "</TestChat>"
        "<object name=\"Bar\"><ScrollBar foreground=\"Front\"/><object name=\"Front\"><Sprite/></object></object>"
        "<object name=\"View\"><Panel clips=\"true\" clipSize=\"400 500\"/><ScrollView movement=\"" +
        movement +
        "\"/><object name=\"Row\"><Widget size=\"400 50\" fitsCollider=\"true\"/><BoxCollider2D/><DragScrollView/>"
        "<object name=\"Child\"><object name=\"Text\" position=\"0 12 0\"><Label text=\"x\" size=\"300 24\" "
        "fontSize=\"20\" pivot=\"Top\" overflow=\"ResizeHeight\"/></object></object></object></object></object>");
    list = &screen->GetComponent<Chat>()->list;
    view = screen->Find("View");
    text = screen->Find("View/Row/Child/Text");
    // Both callbacks read `lines` when they are called, so a test can change it freely and then
    // tell the list to look again.
    list->OnGetItemCount = [this] { return static_cast<int>(lines.size()); };
    list->OnUpdateItem = [this](int index, engine::SceneObject* item) {
      item->Find("Child/Text")->GetComponent<engine::Label>()->text = lines.at(static_cast<std::size_t>(index));
      updates++;
    };
  }
  void Say(int count) {
    for (int i = 0; i < count; i++) lines.push_back("Hello");
  }
  // Expects that each row lies right below the one before it, and that the rows fill the view.
  void ExpectGapless() const {
    engine::Rect seen = view->GetComponent<engine::Panel>()->ClipArea();
    // The upper edge that the rows have to cover: the top of the clip area, but no higher than
    // 250, where the first line begins.
    float end = std::min(seen.Max().y, 250.0f);
    int next = list->Items().front().m_Index;
    for (const CListViewItem& item : list->Items()) {
      if (!item.m_ItemObject->IsActive()) continue;
      // A row's position is the middle of its first 50 points, and extra height grows downwards.
      // The first row may begin above the edge; the others must touch the one before, give or take
      // a point.
      float top = item.m_ItemObject->LocalPosition().y + 25;
      bool isFirst = item.m_Index == list->Items().front().m_Index;
      EXPECT_TRUE(isFirst ? top >= end : std::abs(top - end) <= 1) << item.m_Index << ": " << top << ", " << end;
      EXPECT_EQ(item.m_Index, next++);
      end = top - item.m_Height;
    }
    // The rows may end above the lower edge only if the last line has been reached.
    EXPECT_TRUE(end <= seen.y || next == static_cast<int>(lines.size())) << next;
  }
  void ScrollBy(float points) { view->GetComponent<engine::ScrollView>()->MoveRelative({0, points}); }
  // The line must be held by one of the rows at the moment, as the result of the search is
  // dereferenced.
  const CListViewItem& Shown(int index) const {
    return *std::ranges::find(list->Items(), index, &CListViewItem::m_Index);
  }

  std::vector<std::string> lines;
  CUIListView* list = nullptr;
  engine::SceneObject *view = nullptr, *text = nullptr;
  int updates = 0;
};

TEST_F(ListViewTest, ShowsAThousandLinesOfAllHeights) {
  for (int i = 0; i < 1000; i++) {
    std::string line = "Line";
    for (int more = 0; more < i % 7 * i % 13; more++) line += "\nand more";
    lines.push_back(line);
  }
  list->Init();
  // Ten rows of 50 points fill the view, and two more are there for scrolling.
  EXPECT_EQ(list->Items().size(), 12u);
  EXPECT_GT(Shown(3).m_Height, 80);
  for (float step : {30.0f, 170.0f, -45.0f, -600.0f}) {
    for (int i = 0; i < 100; i++) {
      ScrollBy(step);
      ExpectGapless();
      ASSERT_FALSE(HasFailure()) << step << ' ' << i;
      // Stops before the view would be pushed past its beginning.
      if (step < 0 && view->LocalPosition().y + step < 0) break;
    }
  }
  EXPECT_EQ(view->ChildCount(), 13);  // 12 rows and their template
}

TEST_F(ListViewTest, RestsWhileThereIsLittleToShow) {
  list->Init();
  auto* scroll = view->GetComponent<engine::ScrollView>();
  // Say adds to what is there, so there are 0 lines, then 3, and 12 after the loop. Twelve rows
  // need 600 points, more than the 500 in view, and only then is scrolling on.
  for (int count : {0, 3}) {
    Say(count);
    list->Reset();
    EXPECT_FALSE(scroll->IsEnabled());
    EXPECT_EQ(std::ranges::count_if(list->Items(), [](auto& item) { return item.m_ItemObject->IsActive(); }), count);
    EXPECT_EQ(list->m_Scrollbar->Alpha(), 0);
  }
  Say(9);
  list->Reset();
  EXPECT_TRUE(scroll->IsEnabled());
  ScrollBy(1000);
  EXPECT_EQ(list->Items().front().m_Index, 0);
}

TEST_F(ListViewTest, MovesTheLinesBelowOneThatGrows) {
  Say(40);
  list->Init();
  float size = list->GetContentsSize(), place = Shown(5).m_ItemObject->LocalPosition().y;
  lines[4] = "Hello\nBonjour";
  list->Refresh(4);
  float grown = Shown(4).m_Height - 50;
  EXPECT_GT(grown, 15);
  // Places go down as lines go on, so the row below moves by exactly the height gained.
  EXPECT_EQ(Shown(5).m_ItemObject->LocalPosition().y, place - grown);
  EXPECT_EQ(list->GetContentsSize(), size + grown);
  ExpectGapless();
  // A row that is out of view is updated when it comes into view.
  updates = 0;
  lines[30] = "Hello\nBonjour";
  list->Refresh(30);
  EXPECT_EQ(updates, 0);
  list->Reset();
  EXPECT_EQ(list->GetContentsSize(), size + grown);
}

TEST_F(ListViewTest, FollowsTheFingerToItsEnd) {
  Say(30);
  list->Init();
  engine::Scenes::Run(0.1);
  EXPECT_EQ(list->m_Scrollbar->Value(), 0);
  // Eight drags of 350 points are more than the 1000 there are to scroll, so the list has to stop
  // at its end. The second after each lets it settle.
  for (int i = 0; i < 8; i++) {
    Fingers::Drag(engine::Vector2{640, 200}, engine::Vector2{640, 550}, 0.1);
    engine::Scenes::Run(1);
  }
  EXPECT_EQ(list->Items().back().m_Index, 29);
  EXPECT_NEAR(view->LocalPosition().y, 30 * 50 - 500, 1);
  EXPECT_NEAR(list->m_Scrollbar->Value(), 1, 0.01);
  // The bar shows the share in view, 500 of 1500 points.
  EXPECT_NEAR(list->m_Scrollbar->BarSize(), 1.0 / 3, 0.01);
  list->SetFocusOnCenter(10);
  engine::Scenes::Run(3);
  EXPECT_NEAR(view->LocalPosition().y, 10.5 * 50 - 250, 1);
}

TEST_F(ListViewTest, GoesToTheRightInColumns) {
  MakeView("Horizontal");
  Say(100);
  list->Init();
  // Ten lines make a column, so this is three columns, of which one fills the view's width.
  EXPECT_EQ(list->Items().size(), 30u);
  view->GetComponent<engine::ScrollView>()->MoveRelative({-2000, 0});
  EXPECT_EQ(Shown(50).m_ItemObject->LocalPosition(), engine::Vector3(2000, 225, 0));
  EXPECT_EQ(Shown(59).m_ItemObject->LocalPosition(), engine::Vector3(2000, -225, 0));
  view->GetComponent<engine::ScrollView>()->MoveRelative({2000, 0});
  // After scrolling back, the reused rows must return to the exact places of the first columns.
  EXPECT_EQ(Shown(0).m_ItemObject->LocalPosition(), engine::Vector3(0, 225, 0));
  EXPECT_EQ(Shown(19).m_ItemObject->LocalPosition(), engine::Vector3(400, -225, 0));
}

}  // namespace
