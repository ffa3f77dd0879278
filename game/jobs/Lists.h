#pragma once

#include "game/foundation/containers/FindBy.h"

#include <functional>
#include <memory>
#include <vector>

// Functions with which the jobs edit the player's lists. A key is a record's getter or a data object's field.
namespace Jobs {

// Returns the first entry whose key has this value. If there is none, adds one in which only the key is set:
//
//   FindOrAdd(me.AvatarSkills, &AvatarSkill::SkillType, &AvatarSkill::SetSkillType, type)->SetSkillExp(exp);
template <class T, class Key, class SetKey, class Value>
std::shared_ptr<T> FindOrAdd(std::vector<std::shared_ptr<T>>& list, Key key, SetKey setKey, const Value& value) {
  if (auto found = FindBy(list, key, value)) return found;
  list.push_back(std::make_shared<T>());
  std::invoke(setKey, *list.back(), value);
  return list.back();
}

// Removes all entries whose key has this value.
template <class T, class Key, class Value>
void RemoveBy(std::vector<std::shared_ptr<T>>& list, Key key, const Value& value) {
  std::erase_if(list, [&](const auto& entry) { return std::invoke(key, *entry) == value; });
}

// Returns the record. Creates it first if it is nullptr.
template <class T>
T& Ensure(std::shared_ptr<T>& record) {
  if (!record) record = std::make_shared<T>();
  return *record;
}

}  // namespace Jobs
