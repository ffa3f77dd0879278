#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/ListPages.h"
#include "schema/wire/Forward.h"

#include <string_view>

struct ApplySlotData;

// Who wants to join the player's guild.
class ApplyAssociationWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/ApplyAssociationWidget";

  // Closing it leads to the guild's screen, unless the player has come from elsewhere.
  static void Open(bool returnsToGuild = true);

  void RefreshList();
  void ReqNext() { pages_.AskNext(); }
  // Tells the guild. The applicant is off the list at once, and on it again when the guild does not follow.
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
