/*
 * Answers what scripts ask about the scene, the town, the signed-in player and the characters. A
 * lookup enters through the member functions at the end, which pass the name to a constexpr table,
 * and the matching entry's function computes the result. Where a property needs a town, player
 * data or a character, GetProperty checks for it first, so the table functions use it unchecked.
 * Functions that index their parameters rely on the smallest and largest counts in the method
 * tables. Town, house and quest data are read from the singletons at each lookup, so these answers
 * follow the state of the game.
 */
#include "game/npc/variables/WorldVariables.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/FriendCharacter.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/CharacterStateNames.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/events/IndividualRankingTime.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/npc/NPCManager.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/variables/GameObjectVariable.h"
#include "game/npc/variables/PosVariable.h"
#include "game/npc/variables/TownsfolkVariables.h"
#include "game/npc/variables/ValueVariables.h"
#include "game/services/quests/QuestManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Building.h"
#include "schema/design/Level.h"
#include "schema/design/Npc.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Town.h"

#include <fmt/format.h>

namespace places {
namespace {

using BehaviorTree::MakeBool;
using BehaviorTree::MakeFloat;
using BehaviorTree::MakeInt;
using BehaviorTree::MakeLong;
using BehaviorTree::MakeString;
using BehaviorTree::Parameters;
using BehaviorTree::ValuePtr;
using BehaviorTree::Const::Null;
using engine::Vector2;
using engine::Vector3;
using Kivra::Blueprint::PermitActionType;
using Base = BlackboardVariableBase;

template <class Enum>
ValuePtr NameValue(Enum member) {
  return MakeString(std::string(NameOf(member)));
}

// Scripts get a point as text with a comma and no space: (3.5, 7.25) becomes "3.5,7.25".
ValuePtr PointValue(Vector2 point) { return MakeString(fmt::format("{},{}", point.x, point.y)); }

// Returns the object that the parameter refers to. If there is none, or it is of another type, the call ends with
// InvalidParameter.
template <class Variable, class Thing>
Thing& Held(const ValuePtr& parameter, const engine::Ref<Thing> Variable::* thing) {
  // The cast gives an empty pointer for a variable of another type, so both kinds of bad parameter
  // end in the check below.
  auto variable = std::dynamic_pointer_cast<Variable>(parameter->GetReference());
  // The variable is tested before its Ref is read. RefuseParameters must not return, or the next
  // line would dereference nothing.
  if (!variable || !((*variable).*thing)) Base::RefuseParameters();
  return *((*variable).*thing);
}

// Returns a free point 1.5 away from the character, in the direction in which the second parameter's object looks or up
// to 45 degrees to one side. Returns the null value if five attempts have failed.
ValuePtr FindAdjacentMovablePosition(WorldSceneVariable&, Parameters p) {
  // The position comes from the first parameter and the direction from the second, so a character
  // can be placed relative to where another object looks. Each attempt draws a new direction,
  // since a blocked one would stay blocked.
  constexpr float kChestHeight = 1.2f, kRadius = 0.5f, kReach = 1.5f;
  const CharacterBase& character = Held(p[0], &CharacterVariable::Character);
  auto orientation = engine::Quaternion::LookRotation(Held(p[1], &GameObjectVariable::GameObject).Forward());
  // The cast starts at chest height. With a radius of 0.5 the sphere spans 0.7 to 1.7 above the
  // character's position there, so it does not start in contact with the ground underfoot.
  Vector3 origin = character.object->Position() + character.object->Up() * kChestHeight;
  for (int attempt = 0; attempt < 5; attempt++) {
    Vector3 side = engine::RandomRange(0, 2) == 1 ? Vector3::Right() : -Vector3::Right();
    // A blend of 0 is straight ahead. At 0.5, forward and side weigh the same, which makes 45
    // degrees; at 0.25 the angle is about 18 degrees. The blend is shorter than 1, but only its
    // direction counts, because the step is normalized below.
    Vector3 ahead = origin + orientation * engine::Lerp(Vector3::Forward(), side, engine::RandomRange(0.f, 0.5f));
    // The point ahead is in physics coordinates and currentPosition in logic ones, so it is
    // converted before the subtraction.
    Vector2 step = (MathFunctions::GetLogicPosByPhysicPos(ahead) - character.currentPosition).Normalized();
    Vector3 target = MathFunctions::GetWorldPhysicPosByLogicPos(character.currentPosition + step,
                                                                character.currentHeight + kChestHeight);
    Vector3 direction = (target - origin).Normalized();
    // The sphere's centre travels 1.5, so with its radius the sweep checks up to 2 from the
    // origin. The point returned is where the centre ends, which leaves the radius as clearance.
    if (!engine::Physics::SphereCast({origin, direction}, kRadius, kReach, LayerDef::maskForMoveCollision)) {
      return PointValue(MathFunctions::GetLogicPosByPhysicPos(origin + direction * kReach));
    }
  }
  return Null();
}

// Returns the first point over water two cells away from the character, trying south, east, north
// and west in this order, or the null value if none of the four is water. The character must
// exist, or the call is refused.
ValuePtr FindAdjacentWaterPosition(WorldSceneVariable&, Parameters p) {
  using enum Kivra::Blueprint::Direction;
  GridPos here = Held(p[0], &CharacterVariable::Character).CurrentGridPos();
  for (auto direction : {South, East, North, West}) {
    GridPos step = MathFunctions::GetGridOffsetFromDirection(direction);
    // The step is doubled, so the adjacent cell is passed over: from cell (10, 7), a step of (0,
    // -1) leads to (10, 5).
    Vector2 point = MathFunctions::GetLogicPosByGridPos({here.gridX + 2 * step.gridX, here.gridY + 2 * step.gridY});
    // The ray runs straight down from height 39 for a length of 40. Ground is in the mask as well
    // as water, so that land or a floor above the water stops the ray first; with water alone,
    // covered water would count as a match.
    auto hit = engine::Physics::Raycast({MathFunctions::GetWorldPhysicPosByLogicPos(point, 39), -Vector3::Up()}, 40,
                                        LayerDef::maskForWater | LayerDef::maskForGround);
    if (hit && hit.collider->object->Layer() == LayerDef::water) return PointValue(point);
  }
  return Null();
}

// The type of the interior's ID tells which kind of room the scene is, so no room data is needed.
bool IsIn(const WorldSceneVariable& world, IdentifierType room) { return world.Scene().InteriorID.Type() == room; }

// These getters go through Scene(), so a variable made without a scene answers for the current one
// at each lookup. The names are what scripts write, so renaming an entry breaks the scripts that
// use it.
constexpr Base::Property<WorldSceneVariable> kWorldProperties[] = {
    {"IsMyTown",
     [](auto& world) {
       // Without player data, no town counts as the player's own.
       auto& me = DataManager::Instance().MyAvatar;
       return MakeBool(me && world.Scene().TownID == me->HomeTownID);
     }},
    {"IsInHouse", [](auto& world) { return MakeBool(IsIn(world, IdentifierType::HouseInterior)); }},
    {"IsInBuilding", [](auto& world) { return MakeBool(IsIn(world, IdentifierType::ShopInterior)); }},
    {"IsOutdoor", [](auto& world) { return MakeBool(world.Scene().IsOutdoor()); }},
    {"TownID", [](auto& world) { return MakeLong(world.Scene().TownID); }},
    {"BuildingID", [](auto& world) { return MakeLong(world.Scene().BuildingID.No()); }},
    {"InteriorID", [](auto& world) { return MakeLong(world.Scene().InteriorID.No()); }},
    {"BuildingRefID", [](auto& world) { return MakeInt(world.Scene().BuildingRefID); }},
};

constexpr Base::Method<WorldSceneVariable> kWorldMethods[] = {
    {"GetInterior", 0, Base::kAny,
     [](auto& world, Parameters) -> ValuePtr {
       // Outside a house or shop there is no interior to return. The lambda states its return type
       // because its two returns differ in type, and one could not be deduced.
       if (!IsIn(world, IdentifierType::HouseInterior) && !IsIn(world, IdentifierType::ShopInterior)) return Null();
       return std::make_shared<InteriorDataVariable>();
     }},
    {"FindAdjacentMovablePosition", 2, 2, FindAdjacentMovablePosition},
    {"FindAdjacentWaterPosition", 1, 1, FindAdjacentWaterPosition},
};

// The order decides when several cases apply: the player's own town wins over the NPC town, and
// both win over friendship. The first test does not look at the parameter, so pass only the
// current town.
const char* RelationOf(const TownData& town) {
  if (DataManager::Instance().IsInMyTown()) return "MyTown";
  if (town.ID == GameConfig::Contents::NpcTownID) return "NpcTown";
  int relation = static_cast<int>(town.AvatarRelation.Value());
  // The relation is a set of bits, so a friend is still recognized when other bits are set too.
  return relation & static_cast<int>(Kivra::AvatarRelation::Friend) ? "FriendTown" : "OtherTown";
}

// Returns empty text if the town is not NFT land, has no land data or has no such entry, so
// scripts get text in each case.
std::string UniqueItemOf(const TownData& town) {
  auto land = town.IsNftLand() ? town.GetTownLandData() : nullptr;
  const std::string* item = land ? land->MetaData().Find("Uniqueitem") : nullptr;
  return item ? *item : "";
}

// The town must exist. TownVariable::GetProperty checks this before it uses the table whose
// getters call this function.
const TownData& Town() { return *DataManager::Instance().Town; }

constexpr Base::Property<TownVariable> kTownProperties[] = {
    {"TownRelation", [](auto&) { return MakeString(RelationOf(Town())); }},
    {"Type", [](auto&) { return MakeString(std::to_string(Town().MapType)); }},
    {"Uniqueitem", [](auto&) { return MakeString(UniqueItemOf(Town())); }},
};

// Returns the first active NPC in the manager's list that follows the player, even if several do.
// Without one the result is false, not the null value.
ValuePtr GetFollower(AvatarDataVariable&, Parameters) {
  const PhysicalObject* player = AvatarManager::Instance().GetPlayerCharacter();
  for (auto& npc : NPCManager::Instance().GetNPCList()) {
    if (!npc || !npc->object->IsActive() || npc->moveType != CharacterBase::MoveType::Follow) continue;
    if (npc->followTarget == player) return std::make_shared<CharacterVariable>(*npc);
  }
  return MakeBool(false);
}

// The required level itself is enough: if it is 10, level 10 passes and level 9 does not.
bool IsPermitted(const AvatarDataVariable& me, PermitActionType action) {
  return me.avatarData->Level >= BlueprintStorage::Instance().GetActionPermitLevel(action);
}

// The first parameter names the action, and an unknown name ends the call. Alone, it is checked
// against the action's general level; a second parameter selects one permit of that action, whose
// own level then counts.
ValuePtr HasActionPermission(AvatarDataVariable& me, Parameters p) {
  PermitActionType action{};
  if (!Parse(p[0]->ToString(), action)) Base::RefuseParameters();
  if (p.size() == 1) return MakeBool(IsPermitted(me, action));
  auto permit = BlueprintStorage::Instance().GetActionPermit(action, Base::GetInt(p[1]));
  // A permit that does not exist gives false, so a wrong second parameter looks to the script like
  // a level that is too low.
  return MakeBool(permit && me.avatarData->Level >= permit->Level());
}

ValuePtr HasStuffItem(AvatarDataVariable& me, Parameters p) {
  // Each storage is asked separately with the same two numbers, and one positive answer is enough;
  // their contents are not added up. A storage that is not there counts as a no.
  auto has = [&](auto& storage) { return storage && storage->HasItem(Base::GetInt(p[0]), Base::GetInt(p[1])); };
  return MakeBool(has(me.avatarData->Stuff) || has(me.avatarData->Seed));
}

constexpr Base::Property<AvatarDataVariable> kAvatarProperties[] = {
    {"Name", [](auto& me) { return MakeString(me.avatarData->Nickname.Value()); }},
    {"NameInDialog", [](auto& me) { return MakeString("[00B080]" + me.avatarData->Nickname.Value() + "[-]"); }},
    {"Level", [](auto& me) { return MakeInt(me.avatarData->Level); }},
    {"ID", [](auto& me) { return MakeLong(me.avatarData->ID); }},
    {"Gender", [](auto& me) { return NameValue(me.avatarData->Appearence->Gender); }},
    {"Exp", [](auto& me) { return MakeInt(me.avatarData->Stat->Exp()); }},
    {"MaxExp", [](auto& me) { return MakeInt(me.avatarData->Stat->MaxExp); }},
    {"HouseID",
     [](auto&) {
       auto& house = DataManager::Instance().MyHouse;
       return house ? MakeLong(house->BuildingId.No()) : Null();
     }},
    {"HouseInteriorID",
     [](auto&) {
       // The house can be there without its interior data, so both are checked; the null value
       // stands for either one missing.
       auto& house = DataManager::Instance().MyHouse;
       return house && house->InteriorData ? MakeLong(house->InteriorData->InteriorId.No()) : Null();
     }},
};

constexpr Base::Method<AvatarDataVariable> kAvatarMethods[] = {
    {"GetFollower", 0, Base::kAny, GetFollower},
    {"HasActionPermission", 1, 2, HasActionPermission},
    {"HasStuffItem", 2, 2, HasStuffItem},
    {"MainQuest", 1, 1,
     [](auto&, Parameters p) {
       auto& quest = QuestManager::Instance().MainQuestData;
       // True from the given quest onwards, not just during it: with refId 105, asking for 100 or
       // 105 gives true and 106 gives false. Without a main quest the answer is false.
       return MakeBool(quest && quest->refId >= Base::GetInt(p[0]));
     }},
    {"IsIndividualRankingActive", 0, Base::kAny,
     [](auto&, Parameters) {
       return MakeBool(IndividualRankingMatch::IsRunning() && DataManager::Instance().IsInMyTown());
     }},
    {"IsIndividualRankingPermitLevel", 0, Base::kAny,
     [](auto& me, Parameters) { return MakeBool(IsPermitted(me, PermitActionType::IndividualRanking)); }},
};

// The identity can be missing, which counts as no type. Callers rely on this check when they use
// the identity after a true result.
bool IsA(const CharacterVariable& who, IdentifierType type) {
  return who.identity && who.identity->ID().Type() == type;
}

// GetProperty has already checked Character, so these getters use it directly. The identity has no
// such guarantee and is read only after IsA has confirmed it.
constexpr Base::Property<CharacterVariable> kCharacterProperties[] = {
    {"ObjectName", [](auto& who) { return MakeString(who.Character->object->Name()); }},
    {"State", [](auto& who) { return MakeString(ToString(who.Character->GetCurrentCharacterState())); }},
    {"Gender", [](auto& who) { return NameValue(who.Character->Gender); }},
    {"CurrentPos",
     [](auto& who) -> ValuePtr {
       return std::make_shared<PosVariable>(who.Character->currentPosition, who.Character->currentHeight);
     }},
    {"CurrentGrid",
     [](auto& who) -> ValuePtr { return std::make_shared<GridVariable>(who.Character->CurrentGridPos()); }},
    {"DistanceToTarget", [](auto& who) { return MakeFloat(who.Character->DistanceToTarget()); }},
    {"Level",
     [](auto& who) {
       auto& avatars = AvatarManager::Instance().Avatars;
       // Other characters, and avatars not found in the manager, get level 0.
       auto avatar = IsA(who, IdentifierType::Avatar) ? GetOrNull(avatars, who.identity->ID().No()) : nullptr;
       return MakeInt(avatar ? avatar->Level : 0);
     }},
    {"RefID", [](auto& who) { return MakeInt(IsA(who, IdentifierType::Npc) ? who.identity->refID : 0); }},
    {"ID", [](auto& who) { return MakeLong(IsA(who, IdentifierType::Avatar) ? who.identity->ID().No() : 0); }},
    {"Data",
     [](auto& who) -> ValuePtr {
       // Only an NPC that has its data yields a variable; other characters give the null value.
       auto* npc = dynamic_cast<NPC*>(who.Character.Get());
       return npc && npc->npcData ? std::make_shared<NpcDataVariable>(npc->npcData) : Null();
     }},
    {"GameObject", [](auto& who) -> ValuePtr { return std::make_shared<GameObjectVariable>(who.Character->object); }},
};

constexpr Base::Method<CharacterVariable> kCharacterMethods[] = {
    {"GetAgentState", 0, Base::kAny,
     [](auto& who, Parameters) -> ValuePtr {
       // The agent is found through the identity alone, so this does not need the character
       // object.
       auto agent = who.identity ? AgentManager::Instance().GetData(who.identity->ID()) : nullptr;
       return agent ? std::make_shared<AgentStateVariable>(*agent) : Null();
     }},
    {"IsFollowPlayer", 0, Base::kAny,
     [](auto& who, Parameters) {
       // The cast gives nullptr both for a missing character and for one that is not a
       // FriendCharacter, so both answer false.
       auto* visitor = dynamic_cast<FriendCharacter*>(who.Character.Get());
       return MakeBool(visitor && visitor->moveType == CharacterBase::MoveType::Follow);
     }},
};

}  // namespace
}  // namespace places

// A scene given at construction is kept and stays the same. Otherwise the current scene is fetched
// at each call, so two calls can return different scenes.
const WorldSceneData& WorldSceneVariable::Scene() const {
  return worldSceneData ? *worldSceneData : DataManager::Instance().GetWorldScene();
}

BehaviorTree::ValuePtr WorldSceneVariable::GetProperty(std::string_view name) {
  return GetFrom(places::kWorldProperties, name);
}

bool WorldSceneVariable::Knows(std::string_view member) const {
  // This is the inherited IsIn, which searches tables, not the room check of the same name in
  // namespace places.
  return IsIn(member, places::kWorldProperties, places::kWorldMethods);
}

BehaviorTree::ValuePtr WorldSceneVariable::Call(std::string_view method, Parameters parameters) {
  return CallFrom(places::kWorldMethods, method, parameters);
}

BehaviorTree::ValuePtr TownVariable::GetProperty(std::string_view name) {
  // The check protects Town(), which dereferences the pointer. Without a town, even the known
  // names give the null value.
  return DataManager::Instance().Town ? GetFrom(places::kTownProperties, name) : BehaviorTree::Const::Null();
}

// Does not depend on whether a town is loaded, unlike GetProperty.
bool TownVariable::Knows(std::string_view member) const { return IsIn(member, places::kTownProperties); }

BehaviorTree::ValuePtr AvatarDataVariable::GetProperty(std::string_view name) {
  return avatarData ? GetFrom(places::kAvatarProperties, name) : BehaviorTree::Const::Null();
}

bool AvatarDataVariable::Knows(std::string_view member) const {
  return IsIn(member, places::kAvatarProperties, places::kAvatarMethods);
}

BehaviorTree::ValuePtr AvatarDataVariable::Call(std::string_view method, Parameters parameters) {
  // Without player data, a call gives nullptr rather than the null value that GetProperty returns.
  return avatarData ? CallFrom(places::kAvatarMethods, method, parameters) : nullptr;
}

CharacterVariable::CharacterVariable(CharacterBase& character) : CharacterVariable(character.identity(), &character) {}

BehaviorTree::ValuePtr CharacterVariable::GetProperty(std::string_view name) {
  // The name comes from the identity, so it is handled before the check of Character and stays
  // available without it.
  if (name == "Name") return BehaviorTree::MakeString(identity ? identity->GetUIName() : "");
  return Character ? GetFrom(places::kCharacterProperties, name) : BehaviorTree::Const::Null();
}

bool CharacterVariable::Knows(std::string_view member) const {
  // "Name" is not in the table, so it must be listed here as well.
  return member == "Name" || IsIn(member, places::kCharacterProperties, places::kCharacterMethods);
}

BehaviorTree::ValuePtr CharacterVariable::Call(std::string_view method, Parameters parameters) {
  // Character needs no check here because the methods in the table cope with a missing one. A new
  // method that uses Character must do so too.
  return CallFrom(places::kCharacterMethods, method, parameters);
}
