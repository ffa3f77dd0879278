#pragma once

#include "sandbox/Act.h"

#include <string>

// The two players, and the townsfolk of Society.json, whom nobody plays. Each of them has a key.
namespace sandbox {

std::string KeyOf(const World& world, const Player& player);
// Returns an empty string if nobody has that number.
std::string KeyOf(World& world, std::int64_t avatarId);
// Returns nullptr if the person is not one of the two players.
Player* PlayerOf(World& world, const std::string& key);
// Returns the other of the two players. While a person plays them, the servers do not act or speak in their name.
Player& NeighbourOf(Act& act);
bool IsNeighbourPlayed(Act& act);
// Whether a person plays the owner of this town at the moment. Nobody plays townsfolk.
bool IsOwnerPlayed(Act& act);
// Whether a person has ever played this player. That person decides for themselves, and may be back tomorrow.
bool HasPerson(const Player& player);
// Returns the neighbour's number, because the servers help the player in his name. If a person has ever played him,
// returns the number of one of the townsfolk instead, because that person would be thanked for it.
std::int64_t HelperOf(Act& act);
// Returns the keys of all people, also of the crowd of followers, if Society.json has one.
std::vector<std::string> Everybody(World& world);
// Returns the key of the person whose number is in this field of the request. Refuses the act if nobody has that
// number.
std::string AskedPerson(Act& act, const std::string& field, const std::string& results);

// Returns Status and RewardType of the frame around what the player writes, or an empty object if they have not won
// one.
Json FrameOf(const Player& player);

// Returns Gender and Outfit, which are this person's look wherever they are seen.
Json LookOf(World& world, const std::string& key);
// Returns what this person's profile shows: Greeting, GameFriendCount, and the Elf at their side. Townsfolk have no
// elf.
Json ProfileOf(World& world, const std::string& key);

// Returns the text without capitals, for comparing names and codes that people have typed.
std::u32string WithoutCase(const std::string& text);

// Returns at least AvatarId, Nickname, LevelPoint and FameRef.
Json Person(World& world, const std::string& key);
// Returns all that any kind of chat message tells of its sender.
Json SpeakerOf(World& world, const std::string& key);
// Whether `who` has added `whom` as a friend.
bool HasAdded(const World& world, const std::string& who, const std::string& whom);
int CountFollowers(World& world, const std::string& key);
// Returns an AvatarRelation: one bit if `key` has added `other` as a friend, and another if `other` has added `key`.
int RelationOf(const World& world, const std::string& key, const std::string& other);

// Returns what others could do for this player: State, a FriendState with a bit for each wish, and SpecialtyGrade, the
// grade of the best maker that needs a hand.
constexpr int kHandWish = 4, kBoatWish = 16, kPetWish = 32;
Json WishesOf(Act& act, const Player& player);

// The first visitor's number. Visitors come by themselves when a town is shown, as many as Operators.json says.
constexpr std::int64_t kFirstVisitor = 1000000000077770000;
std::string VisitorNamed(int place);
// HasCompany() returns whether new visitors come when others leave. CountVisitors() returns how many different ones
// there are.
bool HasCompany(const World& world);
int CountVisitors(const World& world);
bool IsVisitor(const World& world, std::int64_t avatarId);

// Returns those of the values for which this kind of record has fields.
Json As(const std::string& record, const Json& values);

}  // namespace sandbox
