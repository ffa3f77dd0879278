#pragma once

#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "schema/design/Forward.h"

struct StorageSpecialtyItemData;

// Compares a specialty maker with its next grade and upgrades it. The upgrade needs the top level of the present grade,
// tickets, and a second maker of the same group from the player's storage.
class SpecialtyGradeUpWidget final : public SpecialtyScreen {
 public:
  static constexpr std::string_view kID = "Specialty GradeUp Widget";

  void OnClickUpgradeConfirm();
  void OnClickReqPlus() {}
  void OnClickExpandClose() { CloseView(); }

  void OnSetupView() override;

 private:
  // Returns the stored maker of the lowest grade and level that can be used up for the upgrade, or nullptr if there is
  // none.
  std::shared_ptr<StorageSpecialtyItemData> FindMaterial() const;
  void ShowGrades();
  void UpdateAvailability();
  void UpdateRequirement();
  void UpdateSpecialtyQty();
  void UpdateTicketQty();
  void CloseAndUpgrade(std::int32_t material);

  std::shared_ptr<Kivra::Blueprint::Specialty> currentRef, nextRef;
  bool possibleGrade = false, hasSpecialty = false, enoughTicket = false;
  std::int32_t materialRefID = 0;
};
