#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/ListPages.h"
#include "schema/wire/Forward.h"

#include <string_view>

struct ApplySlotData;

// Lists the players who want to join the guild.
class ApplyAssociationWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/ApplyAssociationWidget";

  // If `returnsToGuild`, closing this screen opens the guild's screen.
  static void Open(bool returnsToGuild = true);

  void RefreshList();
  void ReqNext() { pages_.AskNext(); }
  // Sends the decision. The applicant leaves the list at once, and comes back if the request fails.
  void Decide(const ApplySlotData& applicant, Kivra::AuditStatus verdict);
  void OnClickSet();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;
  void OnEndShrink() override;

  bool IsReturnGuildInfoWidget = true;

 private:
  void AskForApplicants();
  void OnFailed();
  void ShowWhetherEmpty();
  void OnClickOperate();

  ListPages pages_;
  bool wasClosed_ = false;
};
