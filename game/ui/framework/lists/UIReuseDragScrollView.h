#pragma once

#include "engine/reactive/Stream.h"
#include "engine/widgets/scroll/DragScrollView.h"

class UIReuseScrollView;

// Lets the player scroll a long list by its cells, and tells when one is clicked.
class UIReuseDragScrollView final : public engine::DragScrollView {
 public:
  void SetScrollView(UIReuseScrollView* scroll);
  const engine::Observable<engine::Unit>& OnClickAsObservable() const { return onClickSubject; }

  void OnClick();

 private:
  engine::Stream<> onClickSubject;
};
