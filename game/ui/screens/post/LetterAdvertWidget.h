#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// A letter that pays crystals for watching an advert. It lies in the player's town until the advert is watched or the
// letter is thrown away.
class LetterAdvertWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Letter Advert Widget";

  static void Open();

  void OnClickPlayAd();
  void OnClickRemove();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

 private:
  static void RemoveLetter();
};
