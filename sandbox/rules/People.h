#pragma once

#include "sandbox/Act.h"

#include <string>

// The two players and the folk of Society.json, each by their key.
namespace sandbox {

std::string KeyOf(const World& world, const Player& player);
// Empty when nobody has that number.
std::string KeyOf(World& world, std::int64_t avatarId);
// Null for one of the folk.
Player* PlayerOf(World& world, const std::string& key);
// The other of the two players. While a person plays them, nobody acts or speaks in their name.
Player& NeighbourOf(Act& act);
bool IsNeighbourPlayed(Act& act);
// The same for whose town it is. Nobody plays the folk.
bool IsOwnerPlayed(Act& act);
// Whether a person has ever played them, who decides for themselves and may be back tomorrow.
bool HasPerson(const Player& player);
// Who helps unasked: the neighbour, or one of the folk once he has a person, who would be thanked for it.
std::int64_t HelperOf(Act& act);
// Also the crowd of followers that Society.json may count, who have no towns.
std::vector<std::string> Everybody(World& world);
// The number that the request has in that field; refused when it is nobody's.
std::string AskedPerson(Act& act, const std::string& field, const std::string& results);

// The Status and RewardType of the frame around what a player writes, once they have won one.
Json FrameOf(const Player& player);

// Gender and Outfit: what somebody looks like wherever they are seen.
Json LookOf(World& world, const std::string& key);
// What their profile shows: Greeting, GameFriendCount, and the Elf at their side. The folk have none.
Json ProfileOf(World& world, const std::string& key);

// For comparing names and codes, which people type in capitals or not.
std::u32string WithoutCase(const std::string& text);

// AvatarId, Nickname, LevelPoint and FameRef.
Json Person(World& world, const std::string& key);
// All that any kind of line in a chat tells of who has written it.
Json SpeakerOf(World& world, const std::string& key);
// Whether the first has added the second as a friend.
bool HasAdded(const World& world, const std::string& who, const std::string& whom);
int CountFollowers(World& world, const std::string& key);
// An AvatarRelation as the first sees the second: a bit for each who has added the other.
int RelationOf(const World& world, const std::string& key, const std::string& other);

// What others could do for them: the FriendState, with a bit for each wish, and the SpecialtyGrade of lists of people.
constexpr int kHandWish = 4, kBoatWish = 16, kPetWish = 32;
Json WishesOf(Act& act, const Player& player);

// Those who come by themselves when a town is shown, as many as Operators.json says.
constexpr std::int64_t kFirstVisitor = 1000000000077770000;
std::string VisitorNamed(int place);
// Whether others come when they leave, and how many there are in all.
bool HasCompany(const World& world);
int CountVisitors(const World& world);
bool IsVisitor(const World& world, std::int64_t avatarId);

// The fields that such a record has.
Json As(const std::string& record, const Json& values);

}  // namespace sandbox
