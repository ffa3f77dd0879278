#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/ListPages.h"
#include "schema/wire/Forward.h"

#include <cstddef>
#include <cstdint>
#include <deque>
#include <memory>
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
  // Tells the guild. The applicant is off the list at once, and on it again when the guild has not followed.
  void Decide(const ApplySlotData& applicant, Kivra::AuditStatus verdict);
  void OnClickSet();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;
  void OnEndShrink() override;

  bool IsReturnGuildInfoWidget = true;

 private:
  struct Decided {
    std::shared_ptr<Kivra::CommonAvatar> applicant;
    std::ptrdiff_t place;
  };

  void AskForApplicants();
  void OnClickOperate(std::int64_t avatarId);
  void PutBack(const Decided& decided);
  void OnJudged(Kivra::AuditStatus verdict);

  ListPages pages_;
  std::deque<Decided> decided_;  // and not yet confirmed, in the order in which the guild will answer
  bool wasClosed_ = false;
};
