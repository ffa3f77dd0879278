#pragma once

#include "engine/reactive/Stream.h"
#include "engine/widgets/scroll/DragScrollView.h"

class UIReuseScrollView;

// On a cell of a long list: lets the player scroll the list by dragging the cell, and reports clicks on it.
class UIReuseDragScrollView final : public engine::DragScrollView {
 public:
  void SetScrollView(UIReuseScrollView* scroll);
  const engine::Observable<engine::Unit>& OnClickAsObservable() const { return onClickSubject; }

  void OnClick();

 private:
  engine::Stream<> onClickSubject;
};
