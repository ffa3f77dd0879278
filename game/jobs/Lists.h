#pragma once

#include <functional>
#include <memory>
#include <vector>

// The player's lists, as the jobs edit them. A key is a record's getter or a data object's field.
namespace Jobs {

// The first entry with that key, or nothing.
template <class T, class Key, class Value>
std::shared_ptr<T> FindBy(const std::vector<std::shared_ptr<T>>& list, Key key, const Value& value) {
  for (const auto& entry : list) {
    if (std::invoke(key, *entry) == value) return entry;
  }
  return nullptr;
}

// The same, or else a new one at the end that has nothing but its key:
//
//   FindOrAdd(me.AvatarSkills, &AvatarSkill::SkillType, &AvatarSkill::SetSkillType, type)->SetSkillExp(exp);
template <class T, class Key, class SetKey, class Value>
std::shared_ptr<T> FindOrAdd(std::vector<std::shared_ptr<T>>& list, Key key, SetKey setKey, const Value& value) {
  if (auto found = FindBy(list, key, value)) return found;
  list.push_back(std::make_shared<T>());
  std::invoke(setKey, *list.back(), value);
  return list.back();
}

// All entries with that key.
template <class T, class Key, class Value>
void RemoveBy(std::vector<std::shared_ptr<T>>& list, Key key, const Value& value) {
  std::erase_if(list, [&](const auto& entry) { return std::invoke(key, *entry) == value; });
}

// A record that the player need not have yet.
template <class T>
T& Ensure(std::shared_ptr<T>& record) {
  if (!record) record = std::make_shared<T>();
  return *record;
}

}  // namespace Jobs
