/*
 * Plays the screens for elves in a village: the list, the details, and the choice of whom an elf
 * follows, either the player or a master. A test opens a screen by touch or directly, picks a
 * cell, waits for the answer to ElfFollowReq, and compares the player's data with what is shown.
 * The requests are counted through the whole first test, so its steps depend on their order. The
 * second test fills the list with elves and looks for anything left behind after closing.
 */
#include "engine/render/camera/Camera.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/DelayLoaderManager.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/components/buttons/MDropDown.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/ui/screens/pets/PetSelectFollowWidget.h"
#include "schema/wire/Master.h"
#include "tests/game/lands/PlayedLands.h"
#include "tests/support/game/Openings.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

class Elves : public PlayedLands {
 protected:
  // The result of Find is dereferenced unchecked, so the elf must exist. Looking it up anew for
  // each check gives the state after the latest answer.
  static std::shared_ptr<ElfPetData> Elf(std::int64_t id) { return *Me().ElfPetDic.Find(id); }

  void OpenList() {
    Pass(1);
    // The menu bar is touched on the first call alone, as the menu stays open afterwards. Before
    // another call the list has to be closed, or its button can't be reached.
    if (!std::exchange(isMenuOpen_, true)) Touch("MenuBar");
    Pass(1);
    Touch("0-Pet/BG");
    Pass(1);
  }

 private:
  bool isMenuOpen_ = false;
};

TEST_F(Elves, AreListedSentToTheirLeadersAndFed) {
  ArriveInVillage();
  OpenList();
  EXPECT_THAT(TextsOfCells("Level"), testing::ElementsAre("6", "3", "1"));
  Tap(Cell(0));
  Pass(1);
  Picture("elf-free");
  // 1350 / 2450 is 0.551, shown as 55%.
  EXPECT_EQ(TextOf("Exp"), "1350/2450(55%)");
  Tap(Cell(2));
  Pass(1);
  Picture("elf-following");
  Touch("Feed");
  Pass(1.5);
  Picture("elf-menu");
  EXPECT_TRUE(Find("Pet Info Widget") && Find("Pet Feed Widget/0"));
  EXPECT_FALSE(Find("PetDetailWidget"));

  // Only one elf can follow the player, so the player is asked whether another one shall take its place.
  PetSelectFollowWidget::Open(Elf(1), ElfPetFollowTarget::Player, 0);
  WaitFor("CancelFollow");
  Pass(1);
  Tap(Cell(1));
  Pass(1);
  Touch("BtnSetFollow");
  Agree();
  WaitForAnswer("ElfFollowReq");
  // One request changes both elves: the new one follows, and the old one is set free without a
  // request of its own.
  EXPECT_EQ(Elf(2)->followTarget(), ElfPetFollowTarget::Player);
  EXPECT_FALSE(Elf(1)->IsFollowTarget());
  EXPECT_FALSE(Find("BtnSetFollow"));
  UIManager::Instance().ChangeToBasicState();
  OpenList();
  Tap(Cell(1));
  Pass(1);
  Touch("GoPet");
  Pass(1);
  EXPECT_TRUE(IsFree());
  OpenList();
  Tap(Cell(1));
  Pass(1);
  Touch("CancelFollow");
  // The number is the total of answers since the test began, so a step that sends a request shifts
  // the numbers of all later steps.
  WaitForAnswer("ElfFollowReq", 2);
  EXPECT_TRUE(Find("Leader/Nobody"));
  EXPECT_FALSE(Cell(1)->At("PlayerTag")->IsActive());
  UIManager::Instance().ChangeToBasicState();
  Pass(1);

  // No elf is handed over as the present follower, so nobody loses a place and no question has to
  // be agreed to.
  PetSelectFollowWidget::Open(nullptr, ElfPetFollowTarget::Master, 1);
  Pass(1);
  EXPECT_FALSE(Find("PetDetailWidget"));
  Tap(Cell(0));
  Pass(1);
  Picture("elf-for-master");
  Touch("BtnSetFollow");
  WaitForAnswer("ElfFollowReq", 3);
  EXPECT_EQ(Elf(3)->MasterId(), 1);
  WaitFor("MasterDetailWidget");
  Pass(1);
  Picture("master-with-elf");
  EXPECT_FALSE(Find("PetDetailWidget"));

  // An elf that follows nobody has a button to choose its master.
  UIManager::Instance().ChangeToBasicState();
  OpenList();
  Tap(Cell(1));
  Pass(1);
  Touch("Leader/Nobody");
  Pass(1);
  // Here the cell is a leader and no longer an elf. The tap alone sends the request, without a
  // button to confirm it.
  Tap(Cell(1));
  WaitForAnswer("ElfFollowReq", 4);
  Pass(1);
  Touch("PetDetailWidget/MasterLook");
  WaitFor("MasterDetailWidget");
  Pass(1);
  EXPECT_FALSE(Find("PetDetailWidget"));

  UIManager::Instance().ChangeToBasicState();
  Pass(1);
  // In this state the button answers with a message, and the count stays at 4 because nothing is
  // sent.
  PetDetailWidget::Open(Elf(3), PetDetailWidget::State::Packing);
  Pass(1);
  Touch("PetDetailWidget/CancelFollow");
  Pass(0.3);
  EXPECT_TRUE(IsWritten("only look at the elf"));
  EXPECT_EQ(servers->CountOf("ElfFollowReq"), 4);
}

TEST_F(Elves, OnlyThoseInViewHaveAModelAndNoneStaysBehind) {
  std::string many;
  // Makes 200 elves, with IDs from 10 to 209. The first gets no comma before it, which keeps the
  // JSON valid.
  for (int id = 10; id < 210; id++) {
    many += fmt::format(R"({}{{"Id": {}, "Name": "Elf", "Level": 1, "Rarity": 1}})", id > 10 ? "," : "", id);
  }
  ArriveInVillage(R"({"Operators": {"Visitors": 0}, "Player": {"ElfList": {"+": [)" + many + "]}}}");
  auto look = [this] {
    OpenList();
    // Scrolls first, so that cells which came into view later must have their pictures too. Eight
    // cells at most may exist for the 200 elves.
    Drag(Cell(4), Cell(0));
    Pass(2);
    auto cells = Find("PetListWidget/Slots")->GetComponentsInChildren<PetSlotBase>();
    EXPECT_LE(cells.size(), 8u);
    for (auto* cell : cells) EXPECT_TRUE(cell->controls->icon->texture);
    // Selects an elf before the filter empties the list, so there is a selection to clear away.
    // None of the added elves has an element, so Water leaves no cell.
    cells.at(0)->OnClickSelected();
    Pass(1);
    Find("PetListWidget/AttrGroup")
        ->GetComponent<MDropDown>()
        ->SetValue(static_cast<int>(Kivra::MasterElementType::Water));
    EXPECT_FALSE(FindCell(0));
    Pass(0.1);
    EXPECT_TRUE(IsWritten("has this element"));
    Touch("PetListWidget/Close");
    Pass(1);
    EXPECT_FALSE(Find("ElfPet Camera"));
  };
  // Finishes loading the town behind the list, because the objects that it loads would be counted as well.
  DelayLoaderManager::Instance().Flush();
  // An empty text means that nothing grew from one opening to the next. The look closes its own
  // list, so it can be repeated.
  EXPECT_EQ(GrowthOverOpenings(look), "");
}

}  // namespace
