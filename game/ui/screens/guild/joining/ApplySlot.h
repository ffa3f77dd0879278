/*
 * Declares a row of the applicants' list and the data that fills it. The list hands the data over
 * as IReuseCellData, and the row casts it back to ApplySlotData.
 */
#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

struct ApplySlotData final : IReuseCellData {
  std::string Name;
  std::int32_t Lv = 0;
  std::int32_t BoomPoint = 0;
  // Identifies the applicant, both for the picture and for the player's details.
  std::int64_t AvatarId = 0;
};

// A player who wants to join the guild.
class ApplySlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickYes();
  void OnClickNo();
  void OnCLickHead();

  engine::Ref<engine::Label> Name, Lv, BoomPoint;
  engine::Ref<engine::TextureWidget> headPic;
  // Null until UpdateData has received an ApplySlotData.
  std::shared_ptr<ApplySlotData> CellData;

 private:
  void Decide(Kivra::AuditStatus verdict);
};
