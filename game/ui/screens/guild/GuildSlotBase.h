#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>

struct GuildCellData final : IReuseCellData {
  explicit GuildCellData(std::shared_ptr<Kivra::AssociationInfo> guild) : data(std::move(guild)) {}

  std::shared_ptr<Kivra::AssociationInfo> data;
};

// A guild among those that were found: its emblem, its chairman and how many are in it.
class GuildSlotBase : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& newData) override;
  virtual void UpdateSlot();
  void OnEnable() override { UpdateSlot(); }

  std::shared_ptr<Kivra::AssociationInfo> data;
  std::shared_ptr<GuildCellData> cellData;

 protected:
  explicit GuildSlotBase(std::string_view nameLabel) : nameLabel_(nameLabel) {}

 private:
  std::string_view nameLabel_;
};

// One that only lets itself be looked at.
class GuildOtherItemSlot final : public GuildSlotBase {
 public:
  GuildOtherItemSlot() : GuildSlotBase("Child/guild") {}
};
