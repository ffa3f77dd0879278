#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <memory>

// Shows a caught fish, and asks what to do with it.
class FishingResultWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Fishing Result Widget";

  static std::shared_ptr<const Kivra::Blueprint::FishGrade> FindFishGrade(std::int32_t fishID, std::int16_t grade);
  // Returns a text with the coins that such a fish earns per hour in the aquarium.
  static std::string DescribeFee(std::int32_t fishID, std::int16_t grade);

  void Start() override;
  void OnUpdateView() override;
  void OnClickFillet();
  void OnClickAquarium();
  void OnClickClose() { CloseView(); }

  std::int32_t fishRefID = 0;  // 0 for an empty net
  std::int16_t fishGrade = 0;
  std::int32_t fishSize = 0;  // grams
  bool pondMode = false;      // hides the buttons, because fish of the pond are not kept

 private:
  void ShowAsPondFish();
  void ShowRecord(const Kivra::Blueprint::Fish& fish);
  void ShowButtons(const Kivra::Blueprint::Fish& fish);
  void ShowAnglersGrade();
  std::int32_t CountFillets() const;
  void ShowPart(std::string_view path, bool shown);
  void Write(std::string_view path, std::string text);
};
