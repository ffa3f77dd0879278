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

// A guild in the search results: its emblem, its chairman and its number of members.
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

// A guild that is only shown, without buttons.
class GuildOtherItemSlot final : public GuildSlotBase {
 public:
  GuildOtherItemSlot() : GuildSlotBase("Child/guild") {}
};
