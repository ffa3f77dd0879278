/*
 * Implements the L10N() overloads, which lead from a design record to its texts. Each overload
 * comes from one TEXTS_OF line and passes its text table and the record's key getter to Find(),
 * which does the lookup and replaces a missing result with an empty text object. Adding a kind
 * takes a line here, a declaration in the header and a text table of the same name in
 * Designs().L10N.
 */
#include "game/design/BlueprintExtensions.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Achievement.h"
#include "schema/design/Activity.h"
#include "schema/design/Animal.h"
#include "schema/design/Artifact.h"
#include "schema/design/Attendance.h"
#include "schema/design/Avatar.h"
#include "schema/design/Building.h"
#include "schema/design/ChanceShop.h"
#include "schema/design/Clothing.h"
#include "schema/design/Crop.h"
#include "schema/design/DailyMission.h"
#include "schema/design/Factory.h"
#include "schema/design/Fish.h"
#include "schema/design/Furniture.h"
#include "schema/design/Gacha.h"
#include "schema/design/Guide.h"
#include "schema/design/Level.h"
#include "schema/design/Livestock.h"
#include "schema/design/Mail.h"
#include "schema/design/Npc.h"
#include "schema/design/Order.h"
#include "schema/design/Ranking.h"
#include "schema/design/Skill.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/design/Town.h"
#include "schema/text/Event.h"
#include "schema/text/Interface.h"
#include "schema/text/Item.h"
#include "schema/text/Quest.h"
#include "schema/text/World.h"

namespace BlueprintExtensions {

// Text appears only in the return type and so has to be named by the caller. Record is deduced
// from both the pointer and the getter, so the getter must be declared in the record's own class,
// not in a base class. The getter's return type is left open because keys may differ in type.
template <class Text, class Record, class Table>
static std::shared_ptr<Text> Find(const std::shared_ptr<Record>& record, const std::shared_ptr<Table>& texts,
                                  auto (Record::*key)() const) {
  auto text = record ? texts->Item((record.get()->*key)()) : nullptr;
  // A new empty object is made on each miss, so callers can read from the result without a null
  // check.
  return text ? text : std::make_shared<Text>();
}

// Kind names the record type, the text type and the table alike. TEXTS_OF(Crop, ID) defines L10N()
// for a Crop, which looks up record->ID() in Designs().L10N.Crop.
#define TEXTS_OF(Kind, Key)                                                                                   \
  std::shared_ptr<Kivra::Blueprint::L10N::Kind> L10N(const std::shared_ptr<Kivra::Blueprint::Kind>& record) { \
    return Find<Kivra::Blueprint::L10N::Kind>(record, Designs().L10N.Kind, &Kivra::Blueprint::Kind::Key);     \
  }
TEXTS_OF(Achievement, ID)
TEXTS_OF(Animal, ID)
TEXTS_OF(Aquarium, ID)
TEXTS_OF(Artifact, ID)
TEXTS_OF(BeautyShop, ID)
TEXTS_OF(ChanceShop, ChanceShopID)
TEXTS_OF(ChatChannel, ID)
TEXTS_OF(ClothCollection, ID)
TEXTS_OF(Crop, ID)
TEXTS_OF(Emotion, ID)
TEXTS_OF(Equipment, ID)
TEXTS_OF(Facility, ID)
TEXTS_OF(Factory, ID)
TEXTS_OF(FactorySkin, ID)
TEXTS_OF(Fame, ID)
TEXTS_OF(FAQ, ID)
TEXTS_OF(Farm, ID)
TEXTS_OF(Fish, ID)
TEXTS_OF(Furniture, ID)
TEXTS_OF(FurnitureCollection, ID)
TEXTS_OF(GameInfoImage, ID)
TEXTS_OF(House, ID)
TEXTS_OF(Laboratory, ID)
TEXTS_OF(Landmark, ID)
TEXTS_OF(LevelChanceShop, LevelChanceShopLv)
TEXTS_OF(Livestock, ID)
TEXTS_OF(Mail, ID)
TEXTS_OF(Npc, ID)
TEXTS_OF(Ranch, ID)
TEXTS_OF(Shellfish, ID)
TEXTS_OF(Shop, ID)
TEXTS_OF(Site, ID)
TEXTS_OF(SlotBuilding, ID)
TEXTS_OF(SocialMail, ID)
TEXTS_OF(Specialty, ID)
TEXTS_OF(Stuff, ID)
TEXTS_OF(TargetAction, ID)
TEXTS_OF(Ticket, ID)
TEXTS_OF(TimeOrder, ID)
TEXTS_OF(Tree, ID)
TEXTS_OF(WareHouse, ID)
TEXTS_OF(WillowOrder, ID)
TEXTS_OF(DailyMissionLine, ID)
TEXTS_OF(ContentShortCut, ID)
TEXTS_OF(CraftShop, ID)
TEXTS_OF(Town, ID)
TEXTS_OF(AttendanceStarter, ID)
TEXTS_OF(SkillV2, ID)
TEXTS_OF(EquipmentFragment, ID)
TEXTS_OF(UserEnergy, ID)
TEXTS_OF(CardBag, ID)
TEXTS_OF(Deck, ID)
TEXTS_OF(ActivityBuilding, Id)

}  // namespace BlueprintExtensions
