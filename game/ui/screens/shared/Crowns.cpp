/*
 * Picks the crown for a rank, either by building the name of its picture or by choosing among
 * ready-made children.
 */
#include "game/ui/screens/shared/Crowns.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"

#include <fmt/format.h>

static bool HasCrown(int rank) { return rank >= 1 && rank <= 3; }

void ShowCrown(engine::TextureWidget& crown, int rank) {
  crown.object->SetActive(HasCrown(rank));
  // Without a crown the old picture stays set but hidden, so no name is built for a rank such as
  // 4.
  if (HasCrown(rank))
    crown.texture = ResourceHelper::GetItemIconTextureByName(fmt::format("Leaderboard_Ranking_0{}", rank));
}

void ShowCrown(engine::Sprite& smallCrown, int rank) {
  smallCrown.object->SetActive(HasCrown(rank));
  if (HasCrown(rank)) smallCrown.spriteName = fmt::format("CrownNo{}S", rank);
}

void ShowCrown(const engine::SceneObject& crowns, int rank) {
  // Children are counted from 1 in their order: rank 2 shows only the second, and rank 0 hides
  // them all.
  for (int place = 1; engine::SceneObject * crown : crowns.Children()) crown->SetActive(place++ == rank);
}
