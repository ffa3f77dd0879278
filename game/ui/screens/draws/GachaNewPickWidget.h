#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/draws/OpeningBox.h"
#include "schema/design/Forward.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Button;
class Label;
class TextureWidget;
}  // namespace engine
class MyGacha;

// Shows the result of a draw: a box opens, and one prize or ten fly out of it. Then offers the next draw. Ten cards
// right after ten others cost less.
class GachaNewPickWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Gacha/GachaNewPickWidget";
  using MyGachas = std::vector<std::shared_ptr<MyGacha>>;

  // Shows the drawn prizes, unless the player is busy with something else. Run this as a job.
  static engine::Routine ApplyGachaNewPickList(std::int32_t cardID, std::int32_t count,
                                               std::vector<std::int32_t> contents, MyGachas adGachaList);

  // Returns the price of one card or of ten. `isContinuous` means that ten cards follow ten others, which costs less.
  static std::int32_t GetPrice(const MyGacha& bag, int num, bool isContinuous);
  // Returns the price of ten cards that don't follow ten others.
  static std::int32_t GetUnTwiceDiscount(const MyGacha& bag);
  static double GetBatchCount(const Kivra::Blueprint::CardBag& bag, bool isContinuous);
  // Returns the id of the bag after `cardID`, for the next draw that an advert pays for. The first bag follows the
  // last. Returns 0 if `bags` lacks `cardID`.
  static std::int32_t GetNextAdVertGachaId(const MyGachas& bags, std::int32_t cardID);

  void UpdateView();
  void SetPrice();
  void SetPriceActiveAmt(bool isShown);
  // Lets the prizes fly out of the box.
  void SetItemActiveAmt();
  // Shows the news of another player's prize. If the box is still opening, the news is shown after that.
  void ShowLineNoti();

  void OnClickOne() { OnClickRaffle(1); }
  void OnClickBatch() { OnClickRaffle(10); }
  void OnClickAdvertOne();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnBeginShrink() override;

  std::int32_t cardID = 0, count = 0;
  std::vector<std::int32_t> contents;
  MyGachas adGachaList;

  engine::Ref<engine::SceneObject> onePanle, bacthPanle;
  engine::Ref<engine::Button> oneButton, batchButton, advertButton;
  engine::Ref<engine::TextureWidget> advertTexture;
  engine::Ref<engine::Label> advertCountLabel, nextAdvertLabel;
  engine::Color color1 = engine::Color::FromBytes(98, 251, 75, 255), color2 = engine::Color::FromBytes(255, 0, 0, 255);

 private:
  // Place 0 is for the prize of a single card, places 1 to 10 are for the prizes of ten.
  engine::SceneObject* ItemAt(int place) const;
  std::vector<int> ShownPlaces() const;
  void ShowPrize(int place, std::int32_t content);
  bool IsContinuous() const { return contents.size() > 1; }
  void ShowPrices(const MyGacha& bag);
  void SetNextAdvert();
  void OnClickRaffle(std::int16_t order);

  std::array<engine::Vector3, 11> pos;
  bool isQreaterThanOne = false, isQreaterThanBatch = false;
  engine::Subscription updateRemainingTimeDisposable;
};

// The box in GachaNewPickWidget.
class GachaBox final : public OpeningBox {
 public:
  engine::Ref<::GachaNewPickWidget> GachaNewPickWidget;

 private:
  engine::Routine Play() override;
};
