#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <memory>

struct GuildMemberCellData final : IReuseCellData {
  explicit GuildMemberCellData(std::shared_ptr<Kivra::CommonAvatar> member) : data(std::move(member)) {}

  std::shared_ptr<Kivra::CommonAvatar> data;
};

// A member of the player's guild. Members who are offline are shown in grey, with a "ZZZ".
class GuildMemberSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateSlot();
  void OnClickSet();
  void OnCLickHead();
  void OnEnable() override { UpdateSlot(); }

  std::shared_ptr<GuildMemberCellData> CellData;
  std::shared_ptr<Kivra::CommonAvatar> Data;

 private:
  // Returns whether the player may change this member's grade.
  bool CanBeManaged() const;
};
