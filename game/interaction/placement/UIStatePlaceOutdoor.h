#pragma once

#include "game/interaction/placement/RecommendedArea.h"
#include "game/interaction/placement/UIStatePlaceOutdoorBase.h"

#include <optional>

// The player places an object that is not on this land yet, for example one from the catalogue or the storage. A
// preview is shown until the player confirms the place. After a plot, tile or animal, the next one is usually offered
// at once.
class UIStatePlaceOutdoor final : public UIStatePlaceOutdoorBase {
 public:
  // `movingId` is the number of an object that comes from another land.
  UIStatePlaceOutdoor(std::int32_t targetRefId, IdentifierType targetType, Vector3 touchScreenPos, std::int32_t coin,
                      std::int32_t crystal, std::int32_t heart, std::int64_t movingId, std::int32_t petID);

  void Enter() override;
  void Leave() override;
  void Update() override;
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

  void UpdateDir() override;
  void OkPlace() override;
  // Cancels the placement and usually returns to the catalogue.
  void CancelPlace() override;
  // Cancels the placement without returning to the catalogue.
  void CancelPlace1();
  void SucceedPlace();

  // For tutorials: marks the cells where the player should place the object.
  void SetRecommendPos(GridPos cell, const Kivra::GrSize& areaSize, engine::Vector2 pivotOffset);
  bool HasRecommandPos() const { return recommended_.IsShown(); }
  void DestroyRecommend() { recommended_.Destroy(); }
  std::optional<GridPos> QiuQianProperties;  // the only cell where the object may be placed, if set

 private:
  using Payment = std::shared_ptr<Kivra::AvatarMoneyPay>;
  using Sequel = void (UIStatePlaceOutdoor::*)();

  // These functions handle the preview. They are defined in UIStatePlaceOutdoor.cpp.
  void CreatePlaceTarget(GridPos cell);
  void ReadDesign();
  void ShowRanches();
  bool Fits(const GridRect& rect) override;
  void Settle() override;
  void Drop();
  void SetForcePlaceablePos();
  void ShowButtons() const;
  void ClearObjects();

  // These functions handle the payment and the request. They are defined in UIStatePlaceOutdoorPaying.cpp.
  bool HasPrice();
  Payment CoinPayment() const;
  void SetAutoPlace();
  void SetPlaceProp(Sequel sequel, Payment payment);
  // Sets the held object down at its present cell.
  void SetDown();
  // Sets the object down and sends the request for its kind.
  void ChooseType(Sequel sequel, Payment payment);
  void SetAutoNextPlace();
  GridPos FindAutoDirGrid() const;
  void PlayPlaceOkaySound() const;
  void GiveUp(bool toCatalogue);

  // The callback of a request that has not been answered yet. If the player cancels and takes another object meanwhile,
  // the new object gets no preview until the answer comes: the answer would turn that preview into the first object.
  static inline std::weak_ptr<GOAction<bool>> unanswered;
  bool isHeldBack_ = false;

  IdentifierType targetType;
  std::int32_t propPriceCoin, propPriceCrystal, propPriceHeart;
  std::int64_t movingId;
  std::int32_t petID;

  bool isFloorTile = false;
  bool isUnusedDeco = false;      // whether a decoration or specialty maker comes from the storage
  bool isAutoPlace = false;       // whether another object of this kind is offered afterwards
  bool isAutoPlaceState = false;  // whether the offered object has not been dragged yet
  bool isWaiting_ = false;        // while a question to the player or a request waits for its answer
  bool playDropSound = false;     // whether an object was dropped before; only the first drop has a sound
  GridPos lastGridPos;            // where the last object was set down
  Facing autoPlaceDir{};

  Kivra::Blueprint::RanchType livestockType{};
  std::int64_t selectedRanchId = 0;
  std::vector<engine::Ref<engine::SceneObject>> ranchGrids;
  RecommendedArea recommended_;
};
