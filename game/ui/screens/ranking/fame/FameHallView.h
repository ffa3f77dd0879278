#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <vector>

class FameHallMember;
class FameHallWall;

// The page with the halls of fame, the one of the highest grade first. A hall shows the most famous players of its
// grade, beside the wall on which others write to them.
class FameHallView final : public engine::Component {
 public:
  // Called when the page is opened. Shows the first hall.
  void RefreshFameHall();
  // Called when the player opens another page or closes the rankings.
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

  std::int32_t currentFameHallIndex_ = 0;  // counted from 1; 0 while the page is closed
};
