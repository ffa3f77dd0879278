#pragma once

#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <string>

// A land's card in a list. A finger that rests on it is shown the picture at its full size.
class LandSlot : public UIReuseScrollViewCell {
 public:
  void OnPressTexture();
  void OnReleaseSlot() { isPress = false; }
  void OnDragSlot() { isPress = false; }

  void Update() override;
  void OnDisable() override { isPress = false; }

 protected:
  // Empty when there is none to be shown.
  virtual std::string PictureUrl() const = 0;
  // The last touch has opened the picture, and means nothing else.
  bool WasHeld() const;

 private:
  bool isPress = false;
  float time = 0;
};
