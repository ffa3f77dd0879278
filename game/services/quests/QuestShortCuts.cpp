/*
 * Turns a shortcut type and its parameter into a call of the matching guide function. The table
 * pairs each supported type with a small function, and DoShortCut searches it from the top and
 * returns what that function reports. Nothing is stored between calls, so a new shortcut needs
 * only a new row.
 */
#include "game/services/quests/QuestShortCuts.h"

#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/interaction/guidance/ShortCutHelper.h"
#include "schema/design/Guide.h"

namespace ShortCutHelper {
namespace {

using Way = Kivra::Blueprint::QuestShortCutType;

// Types that are missing here have no shortcut.
constexpr struct {
  // The search stops at the first match, so a second row with the same type would never be
  // reached.
  Way way;
  // A plain function pointer is enough because the lambdas capture nothing, and it lets the whole
  // table be constexpr. Rows whose target needs no id leave the argument unnamed and ignore it.
  bool (*take)(int id);
} kWays[] = {
    {Way::NPC, [](int id) { return Npc(id); }},
    {Way::Factory, [](int id) { return Factory(id); }},
    {Way::UI_Factory, [](int id) { return UiFactory(id, false); }},
    {Way::UI_Social, [](int) { return UiSocial(); }},
    {Way::Site, [](int) { return Site(); }},
    {Way::Tree, [](int id) { return Tree(id, false); }},
    {Way::UI_Tree, [](int id) { return UiTree(id, false); }},
    {Way::Pond, [](int) { return Pond(); }},
    {Way::WildObject, [](int) { return WildObject(); }},
    {Way::Farm, [](int) { return Farm(false); }},
    {Way::Crop, [](int id) { return Crop(id, false); }},
    {Way::Animal, [](int id) { return Animal(id, false); }},
    {Way::Ranch, [](int id) { return Ranch(id); }},
    {Way::UI_Ranch, [](int id) { return UiRanch(id); }},
    {Way::Livestock, [](int id) { return Livestock(id, false); }},
    {Way::UI_Livestock, [](int id) { return UiLivestock(id, false); }},
    {Way::FurnitureShop, [](int) { return FurnitureShop(); }},
    {Way::BoardOrder, [](int) { return BoardOrder(); }},
    {Way::RoadShop, [](int) { return RoadShop(); }},
    {Way::Fishing, [](int) { return Fishing(false); }},
    {Way::House, [](int) { return House(); }},
    {Way::UI_SocialHelp, [](int) { return UiSocialHelp(); }},
    {Way::BoatOrder, [](int) { return BoatOrder(); }},
    {Way::UI_Artifact, [](int id) { return UiArtifact(id); }},
    {Way::BuildFacility, [](int id) { return BuildFacility(id); }},
    {Way::UseFacility, [](int id) { return UseFacility(id); }},
    {Way::Facility, [](int id) { return Facility(id); }},
    {Way::UI_Facility, [](int id) { return UiFacility(id); }},
    {Way::MoveFacility, [](int id) { return MoveFacility(id); }},
    {Way::RoadShop_PostBox, [](int) { return UiSocialHand(); }},
    {Way::EquipmentShop, [](int) { return EquipmentShop(); }},
    {Way::BeautyShop, [](int) { return BeautyShop(); }},
    {Way::Stuff, [](int id) { return Stuff(id, false); }},
    {Way::UI_Farm, [](int) { return UiFarm(false); }},
    {Way::UI_Pond, [](int) { return UiPond(); }},
    {Way::UI_Chat, [](int) { return UiChat(); }},
    {Way::UI_SocialHand, [](int) { return UiSocialHand(); }},
    {Way::UI_Quest, [](int) { return UiQuest(false); }},
    {Way::UI_TimeQuest, [](int) { return UiQuest(false); }},
    {Way::UI_Event, [](int) { return UiEvent(); }},
    {Way::Aquarium, [](int) { return Aquarium(); }},
    {Way::UI_Aquarium, [](int) { return UiAquarium(); }},
    {Way::DailyMission, [](int) { return DailyMission(); }},
    {Way::ClothBook, [](int) { return ClothBook(); }},
    {Way::Achievement, [](int) { return Achievement(); }},
    {Way::FurnitureBook, [](int) { return FurnitureBook(); }},
    {Way::MissionInviteFriends, [](int) { return MissionInviteFriend(); }},
    {Way::UI_AD, [](int) { return ShowAD(); }},
};

}  // namespace

// What the parameter means depends on the type: with 7, Tree calls Tree(7, false), while Pond
// calls Pond() and drops the 7.
bool DoShortCut(Way type, std::int32_t parameter) {
  for (auto [way, take] : kWays) {
    // The guide's own result is passed on, so false can also mean that the type has a row but its
    // guide did not succeed.
    if (way == type) return take(parameter);
  }
  // Reached only by types without a row, so a type newly added to the enum ends here until it gets
  // one.
  return false;
}

}  // namespace ShortCutHelper
