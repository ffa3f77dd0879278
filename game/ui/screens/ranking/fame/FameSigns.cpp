/*
 * Switches the signs of a grade on or off by their place and, for a known grade, gives them its
 * picture in the size asked for.
 */
#include "game/ui/screens/ranking/fame/FameSigns.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"
#include "game/design/ParseNumber.h"
#include "schema/design/Ranking.h"

#include <fmt/format.h>

#include <string>

constexpr int kSigns = 5;

static void ShowSigns(engine::Grid& signs, int count, const std::string& sprite) {
  for (int place = 1; place <= kSigns; place++) {
    engine::SceneObject* sign = signs.object->Find(fmt::format("FameIcon{}", place));
    if (!sign) continue;
    // A count of 3 shows places 1 to 3. With 0 all are hidden, and a count above 5 shows just the
    // five.
    sign->SetActive(place <= count);
    if (!sprite.empty()) sign->GetComponent<engine::Sprite>()->spriteName = sprite;
  }
  signs.Reposition();
}

void ShowFameSigns(engine::Grid& signs, const Kivra::Blueprint::Fame& grade, std::string_view size) {
  int count = 0;
  // The count comes as text. If it cannot be read, no sign is shown.
  if (!TryParseNumber(grade.IconCount(), count)) count = 0;
  ShowSigns(signs, count, grade.FameIcon() + std::string(size));
}

void ShowOneFameSign(engine::Grid& signs) { ShowSigns(signs, 1, {}); }
