#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

class MyAvatarData;
class StorageStuffData;

// Shows how full the silo or the barn is, and counts up while goods fly into it. Shows one of the two at a time.
class StorageInfoWidget final : public PopupBaseTooltip {
 public:
  enum class State : std::int32_t { None, Seed, Stuff };
  static constexpr std::string_view kID = "Storage Info Widget";
  static constexpr float HideDelay = 0.4f;

  // Keeps the display open until this effect has ended.
  void AddFX(bool isSeed, std::int64_t fxID);

  void Start() override;
  void OnUpdateView() override { UpdateQtys(); }
  void OnUpdateState() override;

  State state = State::None;
  std::int64_t capacity = 0;
  float progressValue = 0;

 private:
  void UpdateSeedCount();
  void UpdateStuffCount();
  void UpdateQtys();
  void Count();
  void TurnOrHide();
  const StorageStuffData& Counted() const;
  static bool IsInProgress(const std::vector<std::int64_t>& fxIDs);

  std::vector<std::int64_t> seedIDs, stuffIDs;
  std::shared_ptr<MyAvatarData> avatarData;
  bool wasWaiting_ = false;
  double hideAt = 0;  // real time in seconds; 0 if no hiding is planned
};
