#pragma once

#include "game/interaction/placement/RecommendedArea.h"
#include "game/interaction/placement/indoor/UIStateHoldFurniture.h"

// The player places a piece of furniture that was dragged out of the catalogue.
class UIStatePlaceIndoor final : public UIStateHoldFurniture {
 public:
  UIStatePlaceIndoor(IdentifierType targetIdType, std::int32_t targetRefId, const Vector3& touchScreenPos);

  void Enter() override;
  void Leave() override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

  void OkPlace() override;
  void CancelPlace() override;

  // Marks the place where a tutorial wants the piece.
  void SetRecommendPos(GridPos gridPos, const Kivra::GrSize& size, engine::Vector2 pivotOffset);
  bool HasRecommandPos() const { return recommended_.IsShown(); }
  void DestroyRecommend() { recommended_.Destroy(); }

 private:
  void OnDragged() override;

  IdentifierType targetIdType;
  std::int32_t targetRefId;
  RecommendedArea recommended_;
};
