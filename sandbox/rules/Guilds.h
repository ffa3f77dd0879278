#pragma once

#include "sandbox/Act.h"

#include <string>

// The guilds of Society.json and their members.
namespace sandbox {

// Called when a world begins. Gives its guilds their stores and fields. If Association.json names a guild, players
// without a guild become its members.
void SettleGuilds(World& world);
// Gives a new guild its stores, fields and rights.
void FurnishGuild(World& world, int id, Json& guild);

Json* FindGuild(World& world, int id);
// Returns nullptr if this person is in no guild.
Json* GuildOf(World& world, const std::string& key);
bool AreGuildMates(World& world, const std::string& key, const std::string& other);
// Returns 0 if the player is in no guild.
int GuildIdOf(World& world, const Player& player);
Json RightsOf(const Json& guild, const std::string& grade);
// Returns how many lands of the highest rarity (LR) the members have. Each helps the guild's fields, later ones a
// little less.
int HelpingLands(const Json& guild);
// Returns the AssociationBag for this player.
Json GuildBagOf(World& world, const Player& player);
// Returns how much of this crop each of the guild's plots yields. Clients calculate it in the same way, and show it
// before the answer arrives.
int YieldOfGuildPlot(World& world, const Json& guild, int crop);

// Refuses the act if the guild's store has no room for what a member brings. Harvests of the guild's fields always fit
// in.
void RequireRoomInGuild(Act& act, const Json& guild, int stuff, int count);
// Puts stuff into the guild's store, or takes it out if `delta` is negative, and adds the change to the lists of the
// notification `news`. Refuses to take out more than there is.
void ChangeGuildStore(Act& act, Json& guild, int stuff, int delta, Json& news);
// Records what the player did with the stuff: "Store", "Take" or "Collect". Their score rises by the stuff's price, or
// falls if they took it. Returns that change.
int RecordInGuild(Act& act, Json& guild, const char* access, int stuff, int count);

}  // namespace sandbox
