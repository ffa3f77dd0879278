/*
 * Answers who the people of the world are, how they look and how they relate to each other. People
 * are known by a key: "Player", "Neighbour", a name among the Folk, or "Crowd " with a number.
 * Everybody lists the keys, KeyOf turns an ID into a key, and Person turns a key into a record, on
 * which looks and speakers are built. Players are read from their bags, so changes show at once.
 * Visitors are apart from this: they are told by their range of IDs and have no key.
 */
#include "sandbox/rules/People.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/thrift/RecordType.h"
#include "sandbox/Servers.h"

#include <fmt/format.h>

#include <algorithm>

namespace sandbox {

// Person reads the number behind this prefix, and HasAdded recognises the crowd by it, so no key
// among the Folk may start with it.
static const std::string kCrowd = "Crowd ";

std::string KeyOf(const World& world, const Player& player) {
  // The address is compared, so this must be the world's own player and not a copy.
  return &player == &world.Players[0] ? "Player" : "Neighbour";
}

// Builds the record of one person after another until the ID fits, so the cost grows with the
// crowd. Returns an empty key if nobody has the ID.
std::string KeyOf(World& world, std::int64_t avatarId) {
  for (const std::string& key : Everybody(world)) {
    if (Person(world, key)["AvatarId"] == avatarId) return key;
  }
  return "";
}

// Returns nullptr for townsfolk and the crowd. Other functions here use that to tell them from the
// two players.
Player* PlayerOf(World& world, const std::string& key) {
  return key == "Player" ? &world.Players[0] : key == "Neighbour" ? &world.Players[1] : nullptr;
}

Player& NeighbourOf(Act& act) { return act.World.Players[&act.Me == &act.World.Players[0] ? 1 : 0]; }

bool IsNeighbourPlayed(Act& act) { return act.Servers.Sessions.IsOnline(NeighbourOf(act)); }

// A town whose ID belongs to no player has no owner who could be online.
bool IsOwnerPlayed(Act& act) {
  const Player* owner = act.World.FindPlayer(act.TownId);
  return owner && act.Servers.Sessions.IsOnline(*owner);
}

bool HasPerson(const Player& player) { return player.Account.value("HasPerson", false); }

// Once a person has the neighbour's role, Tansy helps instead, so that no help comes in that
// person's name.
std::int64_t HelperOf(Act& act) {
  const Player& neighbour = NeighbourOf(act);
  return Person(act.World, HasPerson(neighbour) ? "Tansy" : KeyOf(act.World, neighbour))["AvatarId"];
}

std::u32string WithoutCase(const std::string& text) {
  // Decoding first makes each element a whole code point, so letters beyond ASCII are folded as
  // well.
  std::u32string letters = engine::Unicode::Decode(text);
  std::ranges::transform(letters, letters.begin(), engine::Unicode::FoldCase);
  return letters;
}

// The frame is what GrantHonours in the mails has written into the account. Without one the result
// is an empty object.
Json FrameOf(const Player& player) {
  std::string frame = player.Account.value("Frame", "");
  return frame.empty() ? Json::object() : Json{{"Status", "On"}, {"RewardType", frame}};
}

std::vector<std::string> Everybody(World& world) {
  // KeyOf takes the first match, so the players come before everybody else.
  std::vector<std::string> keys{"Player", "Neighbour"};
  for (auto& [key, person] : world.State["Society"]["Folk"].items()) keys.push_back(key);
  for (int i = 1; i <= Number(world.State["Society"], "Crowd"); i++) keys.push_back(kCrowd + std::to_string(i));
  return keys;
}

std::string AskedPerson(Act& act, const std::string& field, const std::string& results) {
  // A missing field is looked up as ID 0.
  std::string key = KeyOf(act.World, act.Request.value(field, std::int64_t{0}));
  if (key.empty()) act.Refuse(results);
  return key;
}

// Nothing about the crowd is stored, as all of it follows from the number. Number 31 is "Fan 31"
// with level 1 + 31 % 30 = 2, and levels run from 1 to 30.
static Json OneOfCrowd(int number) {
  constexpr std::int64_t kFirst = 2000000000000000000;
  constexpr int kLevels = 30;
  return {{"AvatarId", kFirst + number},
          {"Nickname", "Fan " + std::to_string(number)},
          {"LevelPoint", 1 + number % kLevels},
          {"FameRef", 1}};
}

Json LookOf(World& world, const std::string& key) {
  const Json person = Person(world, key);
  const Player* player = PlayerOf(world, key);
  const Json& look = player ? player->Bag : person;
  if (look.contains("Outfit")) return {{"Gender", look.value("Gender", Json("Male"))}, {"Outfit", look["Outfit"]}};
  // The many people without a look of their own share these. The women stand at the even places.
  constexpr const char* kLookalikes[] = {"Tansy", "Burr", "Sorrel", "Pike"};
  auto id = person["AvatarId"].get<std::int64_t>();
  // The place depends only on the ID, so a person looks the same each time. Fan 31 has the ID
  // 2000000000000000031, which gives 3 and so Pike.
  auto place = static_cast<std::size_t>((id / 10'000 + id) % 4);
  // The place is rounded down to an even one, and men get the one after it: 3 becomes 2, Sorrel,
  // for a woman and 3, Pike, for a man.
  if (person.contains("Gender")) place = place / 2 * 2 + (person["Gender"] == "Male");
  // Each of the four needs an Outfit of its own, or this call would not come to an end.
  return LookOf(world, kLookalikes[place]);
}

Json ProfileOf(World& world, const std::string& key) {
  if (Player* player = PlayerOf(world, key)) {
    // The elf that follows the player is shown. If none does, the field is null.
    Json* elf = Find(player->Bag["ElfList"], "FollowLead", true);
    return {{"Greeting", player->Bag.value("Greeting", "")},
            {"GameFriendCount", Number(player->Bag, "GameFriendCount")},
            {"Elf", elf ? *elf : Json()}};
  }
  // Townsfolk have the greeting with which the neighbour began, whatever a person who plays him has written since.
  return {{"Greeting", world.Read("Neighbour")["Greeting"]},
          {"GameFriendCount", List(world.State["Society"]["Friends"], key).size()}};
}

Json Person(World& world, const std::string& key) {
  // The crowd must be handled first, because `at` below throws for a key that is not among the
  // Folk.
  if (key.starts_with(kCrowd)) return OneOfCrowd(std::stoi(key.substr(kCrowd.size())));
  Player* player = PlayerOf(world, key);
  if (!player) return world.State["Society"]["Folk"].at(key);
  return {{"AvatarId", player->Id()},
          {"Nickname", player->Bag.value("Nickname", "")},
          {"LevelPoint", Number(player->Bag["AvatarLevel"], "Level")},
          {"FameRef", Number(player->Bag["AvatarFame"], "FameRef")}};
}

Json SpeakerOf(World& world, const std::string& key) {
  Json speaker = Person(world, key);
  speaker["SenderId"] = speaker["AvatarId"];
  // The outfit's fields are put beside those of the person, and replace any of the same name.
  speaker.update(LookOf(world, key)["Outfit"]);
  return speaker;
}

// Everyone in the crowd has added the player and nobody else. For the others, the list of friends
// decides.
bool HasAdded(const World& world, const std::string& who, const std::string& whom) {
  if (who.starts_with(kCrowd)) return whom == "Player";
  const Json& friends = world.State.at("Society").at("Friends");
  // The list is constant here, so `contains` must come first: reading a missing key would not
  // create it.
  return friends.contains(who) && std::ranges::count(friends[who], Json(whom)) > 0;
}

// The crowd is asked too, so the player's count includes all of it.
int CountFollowers(World& world, const std::string& key) {
  return static_cast<int>(
      std::ranges::count_if(Everybody(world), [&](auto& one) { return HasAdded(world, one, key); }));
}

// The two values are bits: 1 if `key` has added `other`, 2 for the reverse, and 3 if both have.
int RelationOf(const World& world, const std::string& key, const std::string& other) {
  constexpr int kFriend = 1, kFollower = 2;
  return (HasAdded(world, key, other) ? kFriend : 0) | (HasAdded(world, other, key) ? kFollower : 0);
}

static bool WantsHelpWithABoat(const Player& player) {
  return std::ranges::any_of(List(player.Town, "BoatList"), [](const Json& boat) {
    return std::ranges::any_of(List(boat, "BoxList"),
                               [](auto& box) { return box.value("HelpState", "") == "NeedHelp"; });
  });
}

// Returns the grade of the best maker at which a helping hand is wanted, or 0 if there is none.
static int GradeOfWantedHand(Act& act, const Player& player) {
  int grade = 0;
  for (const Json& maker : List(player.Town, "SpecialtyMakerList")) {
    // A hand is wanted while the maker is still running and nobody has lent one yet.
    bool isWanted = maker.value("HanderId", std::int64_t{0}) == 0 && Date(maker, "FinishAt") > Now();
    if (isWanted) grade = std::max(grade, Number(act.Design.Row("Specialty", maker.at("SpecialtyRef")), "Grade"));
  }
  return grade;
}

static bool HasPetToCareFor(const Player& player) {
  // The town is constant, so the field must be known to exist before it is read.
  return player.Town.contains("FieldPet") &&
         std::ranges::any_of(List(player.Town["FieldPet"], "FieldPetList"),
                             [](const Json& pet) { return pet.value("HelperId", std::int64_t{0}) == 0; });
}

Json WishesOf(Act& act, const Player& player) {
  int grade = GradeOfWantedHand(act, player);
  // Each wish has a bit of its own, so one number can carry several at once.
  int state = (grade > 0 ? kHandWish : 0) | (WantsHelpWithABoat(player) ? kBoatWish : 0) |
              (HasPetToCareFor(player) ? kPetWish : 0);
  return {{"State", state}, {"SpecialtyGrade", grade}};
}

// Copies only the fields that the record type knows. Those missing in `values` are left out and
// get no default.
Json As(const std::string& record, const Json& values) {
  Json taken = Json::object();
  for (const auto& field : TypeNamed(record).fields) {
    if (values.contains(field.name)) taken[field.name] = values[field.name];
  }
  return taken;
}

// The visitors' names, short enough to fit on the signs at the screen's edge.
static constexpr const char* kVisitors[] = {"Tansy", "Fern",  "Basil", "Iris",  "Moss", "Hazel", "Rowan", "Clove",
                                            "Holly", "Ash",   "Poppy", "Elder", "Sage", "Briar", "Olive", "Dill",
                                            "Maple", "Rue",   "Daisy", "Alder", "Ivy",  "Lily",  "Heath", "Viola",
                                            "Thyme", "Senna", "Birch", "Lilac", "Rose", "Flax",  "Anise", "Yew",
                                            "Cress", "Peony", "Malva", "Larch", "Mint", "Aspen", "Erica", "Cumin"};

std::string VisitorNamed(int place) {
  int count = static_cast<int>(std::size(kVisitors));
  // After the 40 names they start again with a number: place 41 is "Fern2", and place 85 is
  // "Hazel3". `place` must not be negative.
  return place < count ? kVisitors[place] : fmt::format("{}{}", kVisitors[place % count], place / count + 1);
}

bool HasCompany(const World& world) { return world.Operators.value("HasCompany", false); }

int CountVisitors(const World& world) {
  constexpr int kFewest = 20;
  int visitors = Number(world.Operators, "Visitors");
  // With company, the number is multiplied by a whole factor of at least two: 4 visitors become
  // 20, and 30 become 60. The check for more than 0 also keeps the division from failing.
  return HasCompany(world) && visitors > 0 ? visitors * std::max(2, kFewest / visitors) : visitors;
}

bool IsVisitor(const World& world, std::int64_t avatarId) {
  // The IDs are consecutive, so the range follows CountVisitors and changes with the operators'
  // settings.
  return avatarId >= kFirstVisitor && avatarId < kFirstVisitor + CountVisitors(world);
}

}  // namespace sandbox
