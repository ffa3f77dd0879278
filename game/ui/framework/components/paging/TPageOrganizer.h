#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <vector>

class TPageView;

// A book whose sheets lie on a left and a right stack and are turned from one to the other. At rest, only the top sheet
// of each stack is visible. The sheets are named by their numbers.
class TPageOrganizer final : public engine::Component {
 public:
  int topDepth = 10;                       // depth of the turning sheet; the others lie below it
  Core::Action<TPageView*> onTurningPage;  // called when a sheet begins to turn, moves or comes to rest

  void Clear();
  // Opens the book with `index` sheets on the left.
  void OpenPage(int index);
  // Call this after adding or removing sheets.
  void ResetPageDepth();
  void UpdatePageDepth();
  void UpdatePageActivation();
  int GetTopFrontPageIndex() const;
  // Returns nullptr if no sheet is turning.
  TPageView* GetTurningPage() const;
  void OnTurningPage(TPageView* page);
  void TurnNextPage();

 private:
  using Pages = std::vector<engine::Ref<TPageView>>;
  void CollectPages();
  void StackPages(const Pages& side) const;
  void ActivatePages(const Pages& side) const;

  Pages pages;
  Pages frontSides, backSides;  // the right stack and the left one, each from the top
};
