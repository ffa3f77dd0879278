/*
 * Writes two designs side by side into the rows of a scene object, and shows or hides the reward
 * rows to fit; the caller lays out the rows afterwards.
 */
#include "game/ui/screens/specialty/SpecialtyComparison.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "schema/design/Specialty.h"
#include "schema/wire/Common.h"

int CompareSpecialties(engine::SceneObject* rows, const Kivra::Blueprint::Specialty& current,
                       const Kivra::Blueprint::Specialty& next) {
  auto compare = [&](const std::string& row, auto textOf) {
    rows->At<engine::Label>(row + "/From")->text = textOf(current);
    rows->At<engine::Label>(row + "/To")->text = textOf(next);
  };
  compare("Time", [](auto& design) {
    return StringUtil::GetFullTimeSpanString(engine::TimeSpan::FromMinutes(design.ProcessTime()));
  });
  compare("Point", [](auto& design) { return ToNumberString(design.FieldPoint()); });

  int last = 0;
  for (int i = 0; i < 3; i++) {
    // The lists may be shorter than three, so a missing place counts as nullptr. Rewards are
    // matched by place, not by item.
    auto rewardOf = [i](auto& design) {
      return i < std::ssize(design.OwnerReward()) ? design.OwnerReward()[static_cast<std::size_t>(i)] : nullptr;
    };
    std::string row = std::to_string(i);
    auto reward = rewardOf(next) ? rewardOf(next) : rewardOf(current);
    rows->At(row)->SetActive(reward != nullptr);
    if (!reward) continue;
    last = i;
    rows->At<engine::TextureWidget>(row + "/Icon")->texture =
        ResourceHelper::GetTicketIconTextureById(reward->ItemRef());
    // A reward that only one design has shows 0 on the other side. With one reward now and two
    // next, row "1" goes from 0 to the new count, and 1 is returned.
    compare(row, [&](auto& design) { return std::to_string(rewardOf(design) ? rewardOf(design)->Count() : 0); });
  }
  return last;
}
