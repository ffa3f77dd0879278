/*
 * Looks up a design by type and id and collects its texts for display. PropTexts::Of() picks the
 * table, and the templates above it read the design: TextsOfProp() takes name and description, and
 * TextsOfOrnament() adds prosperity and size.
 */
#include "game/ui/screens/placing/PropTexts.h"

#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Activity.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Fish.h"
#include "schema/design/Livestock.h"
#include "schema/design/Specialty.h"
#include "schema/text/Event.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"
#include "schema/wire/Common.h"

namespace {

// Relies on L10N() to return an object even for a null design, because the result is used
// unchecked.
template <class Design>
PropTexts TextsOfProp(const std::shared_ptr<Design>& design) {
  auto texts = BlueprintExtensions::L10N(design);
  return {texts->ExtName(), texts->Desc()};
}

void TakePropArea(PropTexts& texts, const Kivra::GrSize& area) {
  texts.Width = area.Width();
  texts.Height = area.Height();
}

// For designs that store their size as a vector. X and Y are cut to whole numbers, so 2.9 becomes
// 2, and Z is ignored.
void TakePropArea(PropTexts& texts, const Kivra::Vector3f& area) {
  texts.Width = static_cast<int>(area.X());
  texts.Height = static_cast<int>(area.Y());
}

// Works for designs with FieldPoint() and Area(). The type of the area selects the TakePropArea()
// overload, and a missing area leaves the size at 0.
template <class Design>
PropTexts TextsOfOrnament(const std::shared_ptr<Design>& design) {
  PropTexts texts = TextsOfProp(design);
  if (design) texts.FieldPoint = design->FieldPoint();
  if (design && design->Area()) TakePropArea(texts, *design->Area());
  return texts;
}

}  // namespace

PropTexts PropTexts::Of(IdentifierType type, std::int32_t refID) {
  const auto& tables = Designs();
  switch (type) {
    case IdentifierType::Tree:
      return TextsOfProp(tables.Tree->Item(refID));
    // Houses cannot use TextsOfProp(), because their texts offer Description() instead of Desc().
    case IdentifierType::House: {
      auto texts = BlueprintExtensions::L10N(tables.House->Item(refID));
      return {texts->ExtName(), texts->Description()};
    }
    case IdentifierType::Shop:
      return TextsOfProp(tables.Shop->Item(refID));
    case IdentifierType::Aquarium:
      return TextsOfProp(tables.Aquarium->Item(refID));
    case IdentifierType::Farm:
      return TextsOfProp(tables.Farm->Item(refID));
    case IdentifierType::Ranch:
      return TextsOfProp(tables.Ranch->Item(refID));
    case IdentifierType::Factory:
      return TextsOfProp(tables.Factory->Item(refID));
    case IdentifierType::Livestock:
      return TextsOfProp(tables.Livestock->Item(refID));
    case IdentifierType::FieldDeco:
    // Name plates share the Artifact table with the field decorations.
    case IdentifierType::NamePlate:
      return TextsOfOrnament(tables.Artifact->Item(refID));
    case IdentifierType::SpecialtyMaker:
      return TextsOfOrnament(tables.Specialty->Item(refID));
    case IdentifierType::Facility:
      return TextsOfOrnament(tables.Facility->Item(refID));
    case IdentifierType::WorShipStatue:
      return TextsOfOrnament(tables.ActivityBuilding->Item(refID));
    default:
      return {};
  }
}
