/*
 * Turns a list of skill IDs into rows with icons, tags and a description. Show() first filters the
 * IDs with IsKnownSkill(), then creates one row for each that is left and fills it with
 * ShowSkillRow(). The filter matters for more than looks, since ShowSkillRow() uses the table
 * entries without testing them.
 */
#include "game/ui/screens/shared/SkillRows.h"

#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/GUIUtil.h"
#include "schema/design/Skill.h"

#include <algorithm>

// One effect missing from the tables is enough to drop the whole skill.
static bool IsKnownSkill(std::int32_t skillID) {
  const auto& tables = Designs();
  auto skill = tables.SkillV2->Item(skillID);
  return skill &&
         std::ranges::all_of(skill->Effects(), [&](int id) { return tables.SkillV2Effect->Item(id) != nullptr; });
}

// Call this only for skills that passed IsKnownSkill().
static void ShowSkillRow(engine::SceneObject& row, std::int32_t skillID, int levelsRisen) {
  const auto& tables = Designs();
  const auto& effects = tables.SkillV2->Item(skillID)->Effects();
  // Icons and tags are created in equal number, one per effect, so index i means the same effect
  // in both strips.
  auto icons = GUIUtil::CreateItem<engine::TextureWidget>(row.At("Icons"), static_cast<int>(effects.size()), true);
  auto tags = GUIUtil::CreateItem<engine::Sprite>(row.At("Tags"), static_cast<int>(effects.size()), true);
  for (std::size_t i = 0; i < effects.size(); i++) {
    auto effect = tables.SkillV2Effect->Item(effects[i]);
    icons[i]->texture = ResourceHelper::GetItemIconTextureByName(effect->Icon());
    tags[i]->spriteName = GUIUtil::GetSkillEffectTypeSpriteName(effect->EffectType());
  }
  for (const char* strip : {"Icons", "Tags"}) row.At<engine::Grid>(strip)->Reposition();
  row.At<engine::Label>("Desc")->text = GUIUtil::GetSkillDesc(skillID, levelsRisen);
}

void SkillRows::Show(engine::Grid& grid, const std::vector<std::int32_t>& skillIDs, int levelsRisen) {
  std::vector<std::int32_t> known;
  std::ranges::copy_if(skillIDs, std::back_inserter(known), IsKnownSkill);
  auto rows = GUIUtil::CreateItem(grid.object, static_cast<int>(known.size()), true);
  for (std::size_t i = 0; i < rows.size(); i++) ShowSkillRow(*rows[i], known[i], levelsRisen);
  grid.Reposition();
  // Tests the filtered list, so the notice also appears when IDs were given but the tables know
  // none of them.
  grid.object->Parent()->At("None")->SetActive(known.empty());
  // Comes last, when the rows are filled and laid out. A grid outside a scroll view is allowed.
  if (auto* view = grid.GetComponentInParent<engine::ScrollView>(true)) view->ResetPosition();
}
