#pragma once

#include "game/interaction/placement/RecommendedArea.h"
#include "game/interaction/placement/UIStatePlaceOutdoorBase.h"

#include <optional>

// The player puts something new into the town: bought from the catalogue, out of the storage, or brought from another
// page. A preview stands in for it until the server has agreed. Of plots, tiles and animals the next one is offered at
// once.
class UIStatePlaceOutdoor final : public UIStatePlaceOutdoorBase {
 public:
  // movingId is the number of one that comes from another page.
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
  // Gives up, and leads back to the catalogue.
  void CancelPlace() override;
  // The same, but the player walks on.
  void CancelPlace1();
  void SucceedPlace();

  // For tutorials.
  void SetRecommendPos(GridPos cell, const Kivra::GrSize& areaSize, engine::Vector2 pivotOffset);
  bool HasRecommandPos() const { return recommended_.IsShown(); }
  void DestroyRecommend() { recommended_.Destroy(); }
  std::optional<GridPos> QiuQianProperties;  // the only cell that will do

 private:
  using Payment = std::shared_ptr<Kivra::AvatarMoneyPay>;
  using Sequel = void (UIStatePlaceOutdoor::*)();

  // The preview (UIStatePlaceOutdoor.cpp).
  void CreatePlaceTarget(GridPos cell);
  void ReadDesign();
  void ShowRanches();
  bool Fits(const GridRect& rect) override;
  void Settle() override;
  void Drop();
  void SetForcePlaceablePos();
  void ShowButtons() const;
  void ClearObjects();

  // Paying and sending (UIStatePlaceOutdoorPaying.cpp).
  bool HasPrice();
  Payment CoinPayment() const;
  void SetAutoPlace();
  void SetPlaceProp(Sequel sequel, Payment payment);
  // What is held comes to rest where it is.
  void SetDown();
  // Asks the servers in the way of the thing's kind.
  void ChooseType(Sequel sequel, Payment payment);
  void SetAutoNextPlace();
  GridPos FindAutoDirGrid() const;
  void PlayPlaceOkaySound() const;
  void GiveUp(bool toCatalogue);

  // The sequel of a request that is on its way. The player may have given up waiting for it and taken the next thing:
  // that gets no preview until then, or the answer would make it the real one.
  static inline std::weak_ptr<GOAction<bool>> unanswered;
  bool isHeldBack_ = false;

  IdentifierType targetType;
  std::int32_t propPriceCoin, propPriceCrystal, propPriceHeart;
  std::int64_t movingId;
  std::int32_t petID;

  bool isFloorTile = false;
  bool isUnusedDeco = false;      // it comes out of the storage
  bool isAutoPlace = false;       // the next one is offered beside it
  bool isAutoPlaceState = false;  // and has not been dragged yet
  bool isWaiting_ = false;        // for the player's "yes", or for the server's
  bool playDropSound = false;     // the first drop is over
  GridPos lastGridPos;            // where the last one was set down
  Facing autoPlaceDir{};

  Kivra::Blueprint::RanchType livestockType{};
  std::int64_t selectedRanchId = 0;
  std::vector<engine::Ref<engine::SceneObject>> ranchGrids;
  RecommendedArea recommended_;
};
