/*
 * Looks up the localized name and description of an item. Of picks the design table by the kind of
 * item, and the Find template reads the texts from it, so that one function serves tables with
 * different text types.
 */
#include "game/ui/framework/views/items/ItemTexts.h"

#include "game/data/player/TItemType.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"

template <class Table>
static ItemTexts Find(const Table& table, std::int32_t itemRef) {
  auto texts = BlueprintExtensions::L10N(table->Item(itemRef));
  // Decided at compile time for each table: text types without Desc() get an empty description,
  // where a plain call would not compile.
  if constexpr (requires { texts->Desc(); }) {
    return {texts->ExtName(), texts->Desc()};
  } else {
    return {texts->ExtName(), ""};
  }
}

ItemTexts ItemTexts::Of(TItemType kind, std::int32_t itemRef) {
  const BlueprintTables& tables = Designs();
  switch (kind) {
    case TItemType::Stuff:
      return Find(tables.Stuff, itemRef);
    case TItemType::Equipment:
      return Find(tables.Equipment, itemRef);
    case TItemType::Furniture:
      return Find(tables.Furniture, itemRef);
    case TItemType::Ticket:
      return Find(tables.Ticket, itemRef);
    case TItemType::Artifact:
      return Find(tables.Artifact, itemRef);
    case TItemType::Specialty:
      return Find(tables.Specialty, itemRef);
    default:
      // Kinds without a case above get an ItemTexts with its default values.
      return {};
  }
}
