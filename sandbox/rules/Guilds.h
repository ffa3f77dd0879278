#pragma once

#include "sandbox/Act.h"

#include <string>

// The guilds of Society.json, and who is in them.
namespace sandbox {

// When a world begins: gives its guilds their stores and fields, and the players their places.
void SettleGuilds(World& world);
// Gives a guild that is new its stores, fields and rights.
void FurnishGuild(World& world, int id, Json& guild);

Json* FindGuild(World& world, int id);
// Null for somebody who is in none.
Json* GuildOf(World& world, const std::string& key);
bool AreGuildMates(World& world, const std::string& key, const std::string& other);
// 0 then.
int GuildIdOf(World& world, const Player& player);
Json RightsOf(const Json& guild, const std::string& grade);
// The members' rarest lands, which help the guild's fields. Each further one helps a little less.
int HelpingLands(const Json& guild);
// The AssociationBag that this player is given.
Json GuildBagOf(World& world, const Player& player);
// What each of the guild's plots bears of that crop. Clients reckon it alike, and show it before they are told.
int YieldOfGuildPlot(World& world, const Json& guild, int crop);

// For what members bring. What the guild's fields bear always fits in.
void RequireRoomInGuild(Act& act, const Json& guild, int stuff, int count);
// Puts stuff into the guild's store for it, or takes it out, and adds the change to the lists of a notification.
// Refuses what is not there.
void ChangeGuildStore(Act& act, Json& guild, int stuff, int delta, Json& news);
// Notes down what the player did with it: "Store", "Take" or "Collect". They score what it is worth, or lose that;
// gives the score.
int RecordInGuild(Act& act, Json& guild, const char* access, int stuff, int count);

}  // namespace sandbox
