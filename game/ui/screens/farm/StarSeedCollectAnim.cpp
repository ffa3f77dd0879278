#include "game/ui/screens/farm/StarSeedCollectAnim.h"

#include "engine/animation/Animation.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/farm/StarSeedCollectWidget.h"

static const engine::Declares<StarSeedCollectAnim> declaredStarSeedCollectAnim("StarSeedCollectAnim", [](auto& type) {
  type.Field("Step1Cam", &StarSeedCollectAnim::Step1Cam);
  type.Field("Step2Cam", &StarSeedCollectAnim::Step2Cam);
  type.Field("Step1Node", &StarSeedCollectAnim::Step1Node);
  type.Field("Step2Node", &StarSeedCollectAnim::Step2Node);
  type.Operation("OnStep1CamEnable", &StarSeedCollectAnim::OnStep1CamEnable);
  type.Operation("OnStep2CamEnable", &StarSeedCollectAnim::OnStep2CamEnable);
  type.Operation("OnAnimStop", &StarSeedCollectAnim::OnAnimStop);
});

namespace {

// Names of the trails, in the order of EffectRarity.
constexpr std::string_view kStarTrails[] = {"bai_tuowei", "cai_tuowei", "niji_tuowei"};

std::string_view TrailOf(std::int32_t productID) {
  using enum StarSeedCollectAnim::EffectRarity;
  int quality = StarSeedCollectSlot::QualityOf(productID);
  return kStarTrails[static_cast<int>(quality > 3 ? SuperRare : quality == 3 ? Rare : Normal)];
}

void ShowTrails(const engine::SceneObject& node, const std::vector<std::int32_t>& products) {
  std::size_t index = 0;
  for (engine::SceneObject* star : node.Children()) {
    for (std::string_view name : kStarTrails) {
      if (auto* trail = star->Find(name)) trail->SetActive(index < products.size() && name == TrailOf(products[index]));
    }
    ++index;
  }
}

}  // namespace

void StarSeedCollectAnim::SetViewData(const std::vector<std::int32_t>& products) {
  WidgetManager& widgets = WidgetManager::Instance();
  widget = widgets.Get<StarSeedCollectWidget>();
  if (!widget) return End();
  renderTexture = std::make_shared<engine::RenderTexture>(widgets.GetWidth(), widgets.GetHeight());
  widget->anim->texture = renderTexture;
  // Both cameras get their target now, so that neither draws over the town.
  Step1Cam->target = Step2Cam->target = renderTexture;
  ShowTrails(*Step1Node, products);
  ShowTrails(*Step2Node, products);
  GetComponent<engine::Animation>()->Play("collect");
}

void StarSeedCollectAnim::Update() {
  if (renderTexture && !widget) End();
}

void StarSeedCollectAnim::OnStep1CamEnable() {
  if (widget) widget->SetStatus(StarSeedCollectStatus::PlayEffect);
}

void StarSeedCollectAnim::OnStep2CamEnable() { Step2Cam->target = renderTexture; }

void StarSeedCollectAnim::OnAnimStop() {
  if (widget) {
    widget->SetStatus(StarSeedCollectStatus::Stop);
    widget->anim->texture = nullptr;
  }
  End();
}

void StarSeedCollectAnim::End() { (object->Parent() ? object->Parent() : object)->Destroy(); }
