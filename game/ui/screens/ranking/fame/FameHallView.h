#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <vector>

class FameHallMember;
class FameHallWall;

// The halls of fame, as a page of the rankings: one for each grade, from the highest down. The most famous of that
// grade stand there, beside the wall on which others write for them.
class FameHallView final : public engine::Component {
 public:
  // Its page has been opened: the first hall.
  void RefreshFameHall();
  // The player turns to another page, or closes the rankings.
  void Leave();
  void OnClickFameHallCategoryTab(engine::SceneObject* tab);

  engine::Ref<engine::SceneObject> categoryFameHallTabs, labelEmpty;
  std::vector<engine::Ref<FameHallMember>> fameHallRankerInfo;
  engine::Ref<FameHallWall> wall;

 private:
  void SendFameHallRequest();
  void SetFameHallRecord();
  void ChangeFameHallTab(std::int32_t fameRef) const;
  void UpdateFameHallView(const Kivra::FameHall* hall) const;
  void Clear() const;

  std::int32_t currentFameHallIndex_ = 0;  // from 1; 0 while the page is closed
};
