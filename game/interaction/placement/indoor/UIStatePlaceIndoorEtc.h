#pragma once

#include "game/interaction/placement/indoor/UIStateHoldCovering.h"

// The player places a floor covering, wallpaper or a partition from the catalogue. After each piece the next one is
// offered beside it, so that a row is laid with one button.
class UIStatePlaceIndoorEtc final : public UIStateHoldCovering {
 public:
  UIStatePlaceIndoorEtc(std::int32_t targetRefId, const Vector3& touchScreenPos);

  void Enter() override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

  void OkPlace() override;
  void CancelPlace() override;
  void UpdateDir() override;
  void FillLinoleum() override;
  void FillWallPaper() override;

 private:
  void Settle() override;
  void LearnDirection();
  void SetAutoNextPlace();
  GridPos NextCell() const;

  GridPos lastGridPos;  // cell of the previous piece
  Direction autoPlaceDir;
};
