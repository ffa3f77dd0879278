#include "game/data/town/LessonBoat.h"

#include "game/data/DataManager.h"

static LessonBoat* shownLessonBoat = nullptr;

LessonBoat::LessonBoat(std::shared_ptr<BoatData> boat) : boat_(std::move(boat)) {
  DataManager& data = DataManager::Instance();
  own_ = data.Boats;
  data.NewBoats({{kNumber, boat_}});
  shownLessonBoat = this;
  data.BoatUpdatedAt.Touch();
}

LessonBoat::~LessonBoat() {
  DataManager& data = DataManager::Instance();
  if (IsShown()) data.NewBoats(std::move(own_));
  shownLessonBoat = nullptr;
  data.BoatUpdatedAt.Touch();
}

// False if the town was left before the lesson ended, because the boat is then gone as well.
bool LessonBoat::IsShown() {
  auto* first = DataManager::Instance().Boats.Find(kNumber);
  return shownLessonBoat && first && *first == shownLessonBoat->boat_;
}

LessonBoat::Boats& LessonBoat::Own() { return IsShown() ? shownLessonBoat->own_ : DataManager::Instance().Boats; }
