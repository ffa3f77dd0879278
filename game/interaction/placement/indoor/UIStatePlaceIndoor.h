#pragma once

#include "game/interaction/placement/indoor/UIStateHoldFurniture.h"

class RecommendGrid;

// The player has dragged a piece of furniture out of the catalogue.
class UIStatePlaceIndoor final : public UIStateHoldFurniture {
 public:
  UIStatePlaceIndoor(IdentifierType targetIdType, std::int32_t targetRefId, const Vector3& touchScreenPos);

  void Enter() override;
  void Leave() override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

  void OkPlace() override;
  void CancelPlace() override;

  // A tutorial shows where the piece is wanted.
  void SetRecommendPos(GridPos gridPos, const Kivra::GrSize& size, engine::Vector2 pivotOffset);
  bool HasRecommandPos() const { return static_cast<bool>(recommedGrid); }
  void DestroyRecommend();

 private:
  void OnDragged() override;
  void SetArrowLowered(bool lowered);

  IdentifierType targetIdType;
  std::int32_t targetRefId;
  engine::Ref<RecommendGrid> recommedGrid;
  engine::Ref<engine::SceneObject> recommedArrow;
  int tweenArrowID = 0;
  bool isHideArrow = false;
};
