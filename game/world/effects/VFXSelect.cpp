/*
 * Highlights an object by giving its renderer a changed copy of its material. MakeSelected() picks
 * a look by the original shader's name, and SelectTargetFX() installs the copy and sets playing_.
 * DeselectTargetFX() brings back the shared material that Awake() kept; it runs on request, when
 * the component is disabled, or after one second through DeselectSoon().
 */
#include "game/world/effects/VFXSelect.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/core/config/GameSetting.h"
#include "game/world/effects/ShaderNames.h"

#include <algorithm>

static const engine::Declares<VFXSelect> declaredVFXSelect("VFXSelect");

namespace {

struct SelectedLook {
  std::string_view original;  // part of the original shader's name
  std::string_view shader;    // shader of the selected look; if empty, the original one is kept
  bool setsAlpha = false;
  std::string_view keywords[2] = {};
  bool isShown = true;
};

// The first entry whose `original` is part of the shader's name is used.
constexpr SelectedLook kSelectedLooks[] = {
    {"Tree", "", false, {"RIMLIGHT_ON", "SELECTVFX_ON"}},
    {"Window Frame", "Custom/Window Frame - Selected", true},
    {"Prop - (2Tex) Illum", "Custom/Prop - (2Tex) Illum Selected"},
    {ShaderNames::kToon, "Custom/Prop - Selected", true, {"NO_VERTEX_COLOR"}},
    {.original = "Prop - (2Tex, 3CH) Illum", .isShown = false},
    {.original = "Prop - Normal Rim", .isShown = false},
    {"", "Custom/Prop - Selected", true},
};

std::shared_ptr<engine::Material> MakeSelected(const engine::Material& original) {
  // The result is dereferenced without a check, so the table needs an entry that matches every
  // shader name. Order matters: a name with both Tree and a later entry's text gets the Tree look.
  const SelectedLook& look = *std::ranges::find_if(
      kSelectedLooks, [&](auto& each) { return original.Shader().find(each.original) != std::string::npos; });
  // Null makes SelectTargetFX() return before playing_ is set, so the object keeps its look.
  if (!look.isShown) return nullptr;

  // Works on a copy, because the original has to stay unchanged for DeselectTargetFX().
  auto selected = std::make_shared<engine::Material>(original);
  if (!look.shader.empty()) selected->SetShader(std::string(look.shader));
  if (look.setsAlpha) selected->Set("_Alpha", 1.0f);
  selected->Set("_RimColor", engine::Color::FromBytes(131, 131, 131));
  for (std::string_view keyword : look.keywords) {
    if (!keyword.empty()) selected->EnableKeyword(keyword);
  }
  return selected;
}

}  // namespace

void VFXSelect::Awake() {
  if (auto* renderer = GetComponent<engine::Renderer>()) originalMaterial_ = renderer->SharedMaterial();
}

void VFXSelect::SelectTargetFX(bool once) {
  auto* renderer = GetComponent<engine::Renderer>();
  // While a selection lasts, PlayOnce() ends here and so can't start the timer that would take the
  // selection away.
  if (!renderer || !originalMaterial_ || playing_) return;
  auto selected = MakeSelected(*originalMaterial_);
  if (!selected) return;
  renderer->SetMaterial(std::move(selected));
  playing_ = true;
  if (once) StartRoutine(DeselectSoon());
}

void VFXSelect::Play(bool /*once*/, int element) {
  auto* renderer = GetComponent<engine::Renderer>();
  const auto& colors = GameSetting::Instance().ElementColor;
  // With four colours, elements 0 to 3 are accepted. playing_ stays false, so SelectTargetFX() can
  // still replace this look.
  if (!renderer || !originalMaterial_ || playing_ || element < 0 || element >= std::ssize(colors)) return;
  if (auto material = renderer->Material()) material->Set("_RimColor", colors[static_cast<std::size_t>(element)]);
}

engine::Routine VFXSelect::DeselectSoon() {
  co_yield engine::WaitForSeconds(1);
  DeselectTargetFX();
}

void VFXSelect::DeselectTargetFX() {
  if (!originalMaterial_) return;
  playing_ = false;
  StopAllRoutines();
  if (auto* renderer = GetComponent<engine::Renderer>()) renderer->SetSharedMaterial(originalMaterial_);
}
