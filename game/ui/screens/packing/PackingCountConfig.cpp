/*
 * Keeps the number of pieces and the cost behind one size button, which PackingSelectTip fills,
 * marks and reads back.
 */
#include "game/ui/screens/packing/PackingCountConfig.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "schema/design/Stuff.h"

static const engine::Declares<PackingCountConfig> declaredPackingCountConfig("PackingCountConfig", [](auto& type) {
  type.Field("label", &PackingCountConfig::label);
  type.Field("selected", &PackingCountConfig::selected);
});

void PackingCountConfig::Set(std::int32_t count, std::int32_t wood) {
  packingCount = count;
  needItemCount = wood;
  label->text = std::to_string(count);
}

// The box's level serves as the number of pieces: level 10 with cost 2 gives a button for 10
// pieces.
void PackingCountConfig::SetDefaultCount(const Kivra::Blueprint::WrapBox& box) { Set(box.Level(), box.Cost()); }

void PackingCountConfig::SetSelected(bool isSelected) { selected->SetActive(isSelected); }
