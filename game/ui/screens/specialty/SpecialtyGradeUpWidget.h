#pragma once

#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "schema/design/Forward.h"

struct StorageSpecialtyItemData;

// A specialty maker beside its next grade. That takes the top level of its own grade, tickets, and a second maker of
// the same group out of the player's storage.
class SpecialtyGradeUpWidget final : public SpecialtyScreen {
 public:
  static constexpr std::string_view kID = "Specialty GradeUp Widget";

  void OnClickUpgradeConfirm();
  void OnClickReqPlus() {}
  void OnClickExpandClose();

  void OnSetupView() override;

 private:
  // The humblest stored maker that will do; nothing when there is none.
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
