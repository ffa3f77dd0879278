#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

enum class UILetterType : std::int32_t { Letter = 0, Package = 1, Posy = 2, DailyGift = 3 };

// Shown when a letter, parcel or gift cannot be left where the player stands. Offers to walk to the nearest place where
// it can.
class LetterGuideWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Letter Guide Widget";

  static void Open(UILetterType type);

  void SetMode(UILetterType type) { letterType = type; }
  void OnClickGoToWrite();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

 private:
  UILetterType letterType = UILetterType::Letter;
};
