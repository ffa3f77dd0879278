#pragma once

namespace style {

class Sheet;

// The rings round the faces in the list of quests, and the kinds of things that the willow offers.
void AddQuestPictures(Sheet& sheet);

}  // namespace style
