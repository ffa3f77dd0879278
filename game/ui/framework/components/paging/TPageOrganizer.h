#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <vector>

class TPageView;

// A book whose sheets lie on two stacks, left and right, and are turned from one to the other. Only the top sheet of
// each stack is seen. The sheets are named by their numbers.
class TPageOrganizer final : public engine::Component {
 public:
  int topDepth = 10;                       // of the sheet that turns; the others lie below it
  Core::Action<TPageView*> onTurningPage;  // a sheet begins to turn, moves, or comes to rest

  void Clear();
  // With so many sheets on the left.
  void OpenPage(int index);
  // To be called when sheets have been added or taken out.
  void ResetPageDepth();
  void UpdatePageDepth();
  void UpdatePageActivation();
  int GetTopFrontPageIndex() const;
  // Nothing while all lie still.
  TPageView* GetTurningPage() const;
  void OnTurningPage(TPageView* page);
  void TurnNextPage();

 private:
  using Pages = std::vector<engine::Ref<TPageView>>;
  void CollectPages();
  void StackPages(const Pages& side) const;
  void ActivatePages(const Pages& side) const;

  Pages pages;
  Pages frontSides, backSides;  // the right stack and the left one, from the top
};
