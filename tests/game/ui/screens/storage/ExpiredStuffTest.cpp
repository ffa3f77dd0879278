/*
 * Checks the notice that lists what the storage has lost, from the records in the player's
 * ExpireBarn to the count printed in each row. Open() shows the widget, lets it play for 0.6
 * seconds and returns the counts as text, so that a test can compare whole lists.
 */
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/screens/storage/ExpiredStuffWidget.h"
#include "schema/wire/Barn.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/WidgetTest.h"

#include <gtest/gtest.h>

namespace {

class ExpiredStuffTest : public WidgetTest {
 protected:
  // The member me is initialised before this body runs, although it is declared further down.
  ExpiredStuffTest() { DataManager::Instance().MyAvatar = me; }
  ~ExpiredStuffTest() override { DataManager::Instance().MyAvatar = nullptr; }

  std::vector<std::string> Open() {
    auto* notice = widgets.Show<ExpiredStuffWidget>("ExpiredStuffWidget");
    engine::Scenes::Run(0.6);
    std::vector<std::string> counts;
    for (engine::SceneObject* entry : notice->object->Find("View/List/View/Rows")->Children()) {
      counts.push_back(entry->Find("Count")->GetComponent<engine::Label>()->text);
    }
    return counts;
  }

  std::shared_ptr<MyAvatarData> me = std::make_shared<MyAvatarData>(1);
};

TEST_F(ExpiredStuffTest, ListsWhatTheStorageHasLost) {
  // Records with the same reference keep rows of their own, in the given order: 2, 3 and 4 are not
  // added up. A count of 0 gets no minus sign.
  me->ExpireBarn = RecordsOf<Kivra::BarnItem>(R"([
    {"BarnItemRef": 5, "BarnItemCount": 12}, {"BarnItemRef": 5, "BarnItemCount": 0}, {"BarnItemRef": 6, "BarnItemCount": 1500},
    {"BarnItemRef": 5, "BarnItemCount": 2}, {"BarnItemRef": 5, "BarnItemCount": 3}, {"BarnItemRef": 5, "BarnItemCount": 4}])");
  EXPECT_EQ(Open(), (std::vector<std::string>{"-12", "0", "-1500", "-2", "-3", "-4"}));
  LookAt("expired-stuff");

  widgets.Hide("ExpiredStuffWidget");
  engine::Scenes::Run(0.6);
  // The second opening must show one row, with none of the former six left over.
  me->ExpireBarn = RecordsOf<Kivra::BarnItem>(R"([{"BarnItemRef": 5, "BarnItemCount": 7}])");
  EXPECT_EQ(Open(), std::vector<std::string>{"-7"});
  Fingers::Click(widgets.Find("ExpiredStuffWidget")->Find("View/Close"));
  EXPECT_TRUE(me->ExpireBarn.empty());
}

}  // namespace
