#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace engine {
class Button;
class Label;
class TextureWidget;
}  // namespace engine
class GachaWidget;
class MyGacha;

struct GachaSlotData final : IReuseCellData {
  GachaSlotData(std::int32_t id, GachaWidget* screen);

  std::shared_ptr<MyGacha> gacha;
  engine::Ref<GachaWidget> screen;
  bool isDrawing = false;  // true while a draw waits for its answer
};

// A card bag on offer: what it is, when it ends, and the prices of one card and of ten.
class GachaSlot final : public UIReuseScrollViewCell {
 public:
  // Returns the price of one card or of ten, at least 1. Ten together are cheaper.
  static std::int32_t GetPrice(const MyGacha& bag, int num);

  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateSlot();

  void OnClickOne() { Draw(1); }
  void OnClickBatch() { Draw(10); }
  void OnClickAdvertOne();
  void OnClickItem();

  engine::Ref<engine::Button> oneButton, batchButton, advertButton, infoButton;
  engine::Ref<engine::TextureWidget> advertTexture, texture;
  engine::Ref<engine::Label> advertLabel;
  engine::Ref<engine::SceneObject> detailIconObj;

 private:
  bool IsAdvert() const;
  bool IsOpen() const;  // whether the screen is fully open
  void ShowArt();
  void ShowLimit();
  void SetPrice();
  void SetAdvert();
  void EnableDraws();
  void SetFreeEndTiem();
  void SetBagEndTime();
  void CountDown(engine::DateTime endAt, std::string_view label, std::string_view textKey);
  void Draw(std::int16_t count);

  std::shared_ptr<GachaSlotData> item;
  bool isQreaterThanOne = true, isQreaterThanBatch = true;
  engine::SubscriptionSet disposables;  // the countdowns of the bag that is shown
};
