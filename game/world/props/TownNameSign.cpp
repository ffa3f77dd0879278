/*
 * Keeps the letters on the pier's sign in step with the town's name. Loading the town sets watches
 * on the name and on the UI state, and each check of the action mark rewrites the text and then
 * its size. While the name is empty, a text made from the resident's nickname stands in for it.
 */
#include "game/world/props/TownNameSign.h"

#include "engine/render/text/TextMesh.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"

#include <algorithm>

static const engine::Declares<TownNameSign> declaredTownNameSign("TownNameSign");

void TownNameSign::OnTownLoaded() {
  Watch(DataManager::Instance().Town->Name);
  Watch(UIManager::Instance().State);  // the name is hidden during lessons
}

float TownNameSign::CharacterSize(std::string_view text) {
  auto breaks = std::ranges::count(text, '\n');
  // Counts characters rather than bytes: UTF-8 continuation bytes have the form 10xxxxxx and are
  // skipped, so "é" counts once. One line of 7 characters gets 0.2, and one of 8 gets 0.1.
  auto firstLine = std::ranges::count_if(text.substr(0, text.find('\n')), [](char c) { return (c & 0xC0) != 0x80; });
  if (breaks == 0) return firstLine > 7 ? 0.1f : 0.2f;
  return breaks == 1 && firstLine < 15 ? 0.1f : 0.09f;
}

void TownNameSign::UpdateTownName() {
  auto* letters = object->At<engine::TextMesh>("TownName");
  if (UIManager::Instance().HasTutorial()) return letters->text.clear();
  const DataManager& data = DataManager::Instance();
  const std::string& name = data.Town->Name.Value();
  letters->text = name.empty() && data.Resident ? StringUtil::GetUIString("Town", data.Resident->Nickname) : name;
  letters->size = CharacterSize(letters->text);
}
