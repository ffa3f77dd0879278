#include "sandbox/rules/People.h"

#include "engine/thrift/RecordType.h"

#include <algorithm>

namespace sandbox {

std::string KeyOf(const World& world, const Player& player) {
  return &player == &world.Players[0] ? "Player" : "Neighbour";
}

std::string KeyOf(World& world, std::int64_t avatarId) {
  for (const std::string& key : Everybody(world)) {
    if (Person(world, key)["AvatarId"] == avatarId) return key;
  }
  return "";
}

Player* PlayerOf(World& world, const std::string& key) {
  return key == "Player" ? &world.Players[0] : key == "Neighbour" ? &world.Players[1] : nullptr;
}

std::vector<std::string> Everybody(World& world) {
  std::vector<std::string> keys{"Player", "Neighbour"};
  for (auto& [key, person] : world.State["Society"]["Folk"].items()) keys.push_back(key);
  return keys;
}

std::string AskedPerson(Act& act, const std::string& field, const std::string& results) {
  std::string key = KeyOf(act.World, act.Request.value(field, std::int64_t{0}));
  if (key.empty()) act.Refuse(results);
  return key;
}

Json Person(World& world, const std::string& key) {
  Player* player = PlayerOf(world, key);
  if (!player) return world.State["Society"]["Folk"].at(key);
  return {{"AvatarId", player->Id()},
          {"Nickname", player->Bag.value("Nickname", "")},
          {"LevelPoint", Number(player->Bag["AvatarLevel"], "Level")},
          {"FameRef", Number(player->Bag["AvatarFame"], "FameRef")}};
}

const char* RelationOf(World& world, const std::string& key, const std::string& other) {
  auto hasAdded = [&](const std::string& who, const std::string& whom) {
    return std::ranges::count(List(world.State["Society"]["Friends"], who), Json(whom)) > 0;
  };
  return hasAdded(key, other) ? "Friend" : hasAdded(other, key) ? "Follower" : "None";
}

Json As(const std::string& record, const Json& values) {
  Json taken = Json::object();
  for (const auto& field : TypeNamed(record).fields) {
    if (values.contains(field.name)) taken[field.name] = values[field.name];
  }
  return taken;
}

}  // namespace sandbox
