#pragma once

#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <string>

// A land's card in a list. Holding a finger on the card opens its picture at full size.
class LandSlot : public UIReuseScrollViewCell {
 public:
  void OnPressTexture();
  void OnReleaseSlot() { isPress = false; }
  void OnDragSlot() { isPress = false; }

  void Update() override;
  void OnDisable() override { isPress = false; }

 protected:
  // Returns an empty string if there is no picture to open.
  virtual std::string PictureUrl() const = 0;
  // Whether the last touch was held until the picture opened. Such a touch is no click.
  bool WasHeld() const;

 private:
  bool isPress = false;
  float time = 0;
};
