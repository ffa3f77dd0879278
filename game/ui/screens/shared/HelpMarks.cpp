/*
 * Tests the bits of one combined value to decide which of the numbered marks are active, then lays
 * out the grid once all of them have their final state.
 */
#include "game/ui/screens/shared/HelpMarks.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Grid.h"
#include "schema/wire/Friend.h"

#include <utility>

using Kivra::FriendState;

void ShowHelpMarks(engine::SceneObject& marks, FriendState wanted) {
  constexpr std::pair<const char*, FriendState> kMarks[] = {
      {"1", FriendState::BoatHelp}, {"2", FriendState::RaftHelp}, {"3", FriendState::SpecialtyMakerHand}};
  // One value can hold several kinds of help, so each is tested by its bits and not by equality.
  auto isWanted = [wanted](FriendState help) { return (static_cast<int>(wanted) & static_cast<int>(help)) != 0; };
  int count = 0;
  for (auto [mark, help] : kMarks) {
    marks.At(mark)->SetActive(isWanted(help));
    count += isWanted(help);
  }
  marks.At("4")->SetActive(false);
  // Only marks 1 to 3 are counted. With boat and raft help wished for, the count is 2 and this
  // mark stays hidden; with one of them it can still appear.
  marks.At("5")->SetActive(isWanted(FriendState::FieldPetCare) && count < 2);
  marks.GetComponent<engine::Grid>()->Reposition();
}
