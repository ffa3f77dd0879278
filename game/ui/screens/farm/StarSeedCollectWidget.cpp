#include "game/ui/screens/farm/StarSeedCollectWidget.h"

#include "engine/math/Random.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/native/ScreenCapture.h"
#include "game/services/native/TNativeCalls.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/wheels/RouletteChallengeWidget.h"
#include "schema/design/Gacha.h"
#include "schema/design/Guide.h"

#include <algorithm>
#include <cmath>
#include <numbers>

static const engine::Declares<StarSeedCollectSlot> declaredStarSeedCollectSlot("StarSeedCollectSlot", [](auto& type) {
  type.Field("bg", &StarSeedCollectSlot::bg);
  type.Field("itemIcon", &StarSeedCollectSlot::itemIcon);
  type.Field("count", &StarSeedCollectSlot::count);
  type.Field("effect", &StarSeedCollectSlot::effect);
});
static const engine::Declares<StarSeedCollectWidget, PopupBaseType1> declaredStarSeedCollectWidget(
    "StarSeedCollectWidget", [](auto& type) {
      type.Field("anim", &StarSeedCollectWidget::anim);
      type.Field("uiEffect", &StarSeedCollectWidget::uiEffect);
      type.Field("settlement", &StarSeedCollectWidget::settlement);
      type.Field("itemGrid", &StarSeedCollectWidget::itemGrid);
      type.Field("uiEffectObj", &StarSeedCollectWidget::uiEffectObj);
      type.Field("maxUIEffectCount", &StarSeedCollectWidget::maxUIEffectCount);
      type.Field("radius", &StarSeedCollectWidget::radius);
      type.Operation("OnClickClose", &StarSeedCollectWidget::OnClickClose);
      type.Operation("OnClickShare", &StarSeedCollectWidget::OnClickShare);
    });

int StarSeedCollectSlot::QualityOf(std::int32_t productID) {
  static constexpr std::pair<std::int32_t, int> kQualities[] = {{50200, 3}, {50201, 4}, {50203, 5}, {50204, 6},
                                                                {50205, 5}, {50206, 4}, {50207, 3}};
  auto found = std::ranges::find(kQualities, productID, [](const auto& row) { return row.first; });
  return found != std::end(kQualities) ? found->second : 1;
}

void StarSeedCollectSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  constexpr std::int32_t kCrystals = -10, kHearts = -11;
  auto data = std::dynamic_pointer_cast<StarSeedCollectSlotCell>(cellData);
  if (!data) return;
  bool isStuff = data->ID >= 1;
  const char* money = data->ID == kHearts ? "AD_Heart" : data->ID == kCrystals ? "AD_Dia" : "AD_Coin";
  bg->spriteName = GUIUtil::GetEquipmentQualitySpriteName(QualityOf(data->ID));
  effect->SetActive(isStuff);
  itemIcon->texture =
      isStuff ? ResourceHelper::GetStuffIconTextureById(data->ID) : ResourceHelper::GetItemIconTextureByName(money);
  count->text = "x" + std::to_string(data->ItemCount);
}

void StarSeedCollectWidget::SetData(const Products& harvested, const std::vector<std::int32_t>& money,
                                    Core::Action<> action) {
  products.insert(products.end(), harvested.begin(), harvested.end());
  coins.insert(coins.end(), money.begin(), money.end());
  if (action) hideActions_.push_back(std::move(action));
  if (PlayStatus == StarSeedCollectStatus::Stop) UpdateAllRewardView();
}

void StarSeedCollectWidget::Start() {
  WidgetManager& widgets = WidgetManager::Instance();
  anim->SetSize({static_cast<float>(widgets.GetWidth()), static_cast<float>(widgets.GetHeight())});
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void StarSeedCollectWidget::OnEndExpand() {
  if (PlayStatus != StarSeedCollectStatus::None) return;
  std::vector<std::int32_t> ids;
  for (const auto& [id, count] : products) ids.push_back(id);
  UIManager::Instance().StartStarSeedCollectAnim(anim.Get(), ids);
  StartRoutine(AwaitAnimation());
}

// Shows the list if the animation has not begun after three seconds, for example because it cannot be loaded. Only the
// list has a button to close the screen.
engine::Routine StarSeedCollectWidget::AwaitAnimation() {
  co_yield engine::WaitForSeconds(3);
  if (PlayStatus == StarSeedCollectStatus::None) SetStatus(StarSeedCollectStatus::Stop);
}

void StarSeedCollectWidget::ShowPhase() {
  anim->object->SetActive(PlayStatus == StarSeedCollectStatus::PlayEffect);
  uiEffect->SetActive(PlayStatus == StarSeedCollectStatus::PlaySettlement);
  settlement->SetActive(PlayStatus == StarSeedCollectStatus::Stop);
}

void StarSeedCollectWidget::SetStatus(StarSeedCollectStatus status) {
  if (std::exchange(PlayStatus, status) == status) return;
  ShowPhase();
  if (status == StarSeedCollectStatus::PlaySettlement) StartRoutine(GeneratePoints());
  if (status != StarSeedCollectStatus::Stop) return;
  UpdateAllRewardView();
  ShowDropStartTips();
}

engine::Routine StarSeedCollectWidget::GeneratePoints() {
  for (std::size_t i = 0; i < products.size(); ++i) {
    AddPoint(products[i].first);
    co_yield engine::WaitForSeconds(0.1f);
  }
  co_yield engine::WaitForSeconds(0.5f);
  SetStatus(StarSeedCollectStatus::Stop);
}

void StarSeedCollectWidget::AddPoint(std::int32_t productID) {
  if (!points.empty() && std::ssize(points) >= maxUIEffectCount) {
    if (points.front()) points.front()->DestroyNow();
    points.erase(points.begin());
  }
  engine::SceneObject* point = engine::SceneObject::Instantiate(*uiEffectObj, uiEffect.Get());
  float angle = engine::RandomValue() * 2 * std::numbers::pi_v<float>;
  float distance = products.size() == 1 ? 0 : radius * std::cbrt(engine::RandomValue());
  point->SetLocalScale({30, 30, 30});
  point->SetLocalPosition({std::cos(angle) * distance, std::sin(angle) * distance, 0});
  point->SetActive(true);
  if (productID > 0) {
    point->At<engine::TextureWidget>("lizhibao/UI")->texture = ResourceHelper::GetStuffIconTextureById(productID);
  }
  points.push_back(point);
}

void StarSeedCollectWidget::UpdateAllRewardView() {
  _isMovingToRouletteChallengeView = false;
  for (const auto& [id, bag] : Designs().CardBag->Records()) {
    for (const auto& product : products) _isMovingToRouletteChallengeView |= product.first == bag->ConsumableItemID();
  }

  std::ranges::stable_sort(products, std::greater(), [](const auto& product) { return product.first; });
  std::vector<UIReuseGrid::Item> cells;
  for (const auto& [id, count] : products) {
    cells.push_back(std::make_shared<StarSeedCollectSlotCell>(static_cast<int>(cells.size()), id, count));
  }
  settlement->At("OneItem")->SetActive(cells.size() == 1);
  if (cells.size() == 1) {
    settlement->At<StarSeedCollectSlot>("OneItem/StarSeedCollectSlot")->UpdateData(cells.front());
    cells.clear();
  }
  itemGrid->InitData();
  itemGrid->ChangeItem(std::move(cells));
  itemGrid->UpdateAll();
  itemGrid->ResetPosition();
  settlement->At("BtnGrid/ShareBtn")->SetActive(false);
  if (uiEffect->ChildCount() > 0) StartRoutine(ShowUIEffect());
}

engine::Routine StarSeedCollectWidget::ShowUIEffect() {
  for (engine::SceneObject* point : uiEffect->Children()) point->SetActive(false);
  uiEffect->SetActive(true);
  for (int i = 0; i < uiEffect->ChildCount(); ++i) {
    uiEffect->Child(i)->SetActive(true);
    co_yield engine::WaitForSeconds(0.1f);
  }
}

void StarSeedCollectWidget::ShowDropStartTips() {
  auto heldBack = std::exchange(Me().DropStarInfo, nullptr);
  if (heldBack) UIManager::Instance().LineNotiDropStar(heldBack);
}

void StarSeedCollectWidget::RunHideActions() {
  for (const auto& action : std::exchange(hideActions_, {})) action();
}

void StarSeedCollectWidget::OnClickClose() {
  if (PlayStatus != StarSeedCollectStatus::Stop) return;  // the back key was pressed during the animation
  Hide();
  products.clear();
  RunHideActions();
  ShowDropStartTips();  // a notice that has come while the list was open
  if (std::exchange(_isMovingToRouletteChallengeView, false)) ShowProcessRouletteChallengeWidget::TryShow();
}

void StarSeedCollectWidget::OnClickShare() {
  if (!GameManager::Tools || !GameManager::Tools->screenCapture) return;
  auto share = [](std::string path, std::shared_ptr<engine::Texture>) {
    if (path.empty()) return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_TryAgain");
    TNativeCalls::SharePhoto(path, BlueprintStorage::Instance().GetUrl(Kivra::Blueprint::UrlType::Community));
    ScreenCapture::RefreshGallery(path);
  };
  GameManager::Tools->screenCapture->CaptureFullScreen(ScreenCapture::Handler::New(object)->OnLive(share));
}
