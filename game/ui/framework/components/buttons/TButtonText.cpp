/*
 * Copies one of three looks into a label, according to the state of the button. The hover, press,
 * enable and disable callbacks work out a state and pass it to SetState, which initialises on
 * demand, skips a state that is already applied and hands the matching look to SetTextEffect.
 * Whether the button counts as enabled is not stored here but read from this component and its
 * collider.
 */
#include "game/ui/framework/components/buttons/TButtonText.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Collider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/touch/InterfaceInput.h"

using engine::Color;
using TextEffect = TButtonText::TextEffect;

const TextEffect TButtonText::PresetNormal{
    .effectStyle = engine::Label::Effect::Outline8,
    .effectColor = {0.3019608f, 0.1764706f, 0, 1},
};
// Has to follow PresetNormal, because it copies it and the statics of one file are initialised in
// the order of their definitions.
const TextEffect TButtonText::PresetPressed = PresetNormal;
const TextEffect TButtonText::PresetDisabled{
    .effectStyle = engine::Label::Effect::Outline8,
    .effectColor = {0.32156864f, 0.32156864f, 0.32156864f, 1},
};

static const engine::DeclaresRecord<TextEffect> declaredEffect("TextEffect", [](auto& type) {
  type.Field("color", &TextEffect::color);
  type.Field("effectStyle", &TextEffect::effectStyle);
  type.Field("effectColor", &TextEffect::effectColor);
  type.Field("effectDistance", &TextEffect::effectDistance);
  type.Field("applyGradient", &TextEffect::applyGradient);
  type.Field("gradientTop", &TextEffect::gradientTop);
  type.Field("gradientBottom", &TextEffect::gradientBottom);
});

static const engine::Declares<TButtonText> declaredTButtonText("TButtonText", [](auto& type) {
  type.Field("target", &TButtonText::target);
  type.Field("normal", &TButtonText::normal);
  type.Field("pressed", &TButtonText::pressed);
  type.Field("disabled", &TButtonText::disabled);
  type.Field("fontSize", &TButtonText::fontSize);
  type.Field("anchorToButton", &TButtonText::anchorToButton);
  type.Field("applyPreset", &TButtonText::applyPreset);
  type.Operation("OnHover", &TButtonText::OnHover);
  type.Operation("OnPress", &TButtonText::OnPress);
});

// Returns the 3D collider if there is one, otherwise the 2D collider.
static engine::Component* FindCollider(const engine::SceneObject& object) {
  if (auto* collider = object.GetComponent<engine::Collider>()) return collider;
  return object.GetComponent<engine::Collider2D>();
}

void TButtonText::Awake() { OnInit(); }

void TButtonText::OnInit() {
  // The flag is set only once a label has been found, so SetState tries again until then. After
  // that, changes to `applyPreset` and `anchorToButton` have no effect.
  if (initDone) return;
  if (!target) target = GetComponent<engine::Label>();
  if (!target) return;
  initDone = true;
  if (applyPreset) UsePreset();
  if (anchorToButton) UpdateAnchor();
}

void TButtonText::UsePreset() {
  normal = PresetNormal;
  pressed = PresetPressed;
  disabled = PresetDisabled;
  fontSize = PresetFontSize;
}

void TButtonText::UpdateAnchor() {
  if (target->object != object) target->AnchorTo(object);
}

bool TButtonText::isEnabled() const {
  const engine::Component* collider = FindCollider(*object);
  return IsEnabled() && collider && collider->IsEnabled();
}

void TButtonText::SetIsEnabled(bool enabled) {
  engine::Component* collider = FindCollider(*object);
  // Without a collider, this component itself is the only thing left to switch.
  if (!collider) return SetEnabled(enabled);
  collider->SetEnabled(enabled);
  SetState(enabled ? State::Normal : State::Disabled);
}

void TButtonText::SetState(State state, bool /*instant*/) {
  OnInit();
  // Because of this check, new values in the three looks or in `fontSize` show only at the next
  // change of state.
  if (!initDone || state == currentState) return;
  currentState = state;
  // Hover has no look of its own and falls back to `normal`.
  SetTextEffect(state == State::Disabled ? disabled : state == State::Pressed ? pressed : normal);
}

void TButtonText::SetTextEffect(const TextEffect& look) {
  if (!target) return;
  target->fontSize = fontSize;
  target->color = look.color;
  target->effect = look.effectStyle;
  target->effectColor = look.effectColor;
  target->effectDistance = look.effectDistance;
  target->hasGradient = look.applyGradient;
  target->gradientTop = look.gradientTop;
  target->gradientBottom = look.gradientBottom;
}

void TButtonText::Start() { SetState(isEnabled() ? State::Normal : State::Disabled); }

void TButtonText::OnEnable() {
  if (!isEnabled()) return SetState(State::Disabled);
  // A button that is held down while it is enabled comes back with the pressed look. If no label
  // has been found yet, the first state is left to Start.
  if (initDone) SetState(engine::InterfaceInput::IsPressed(*object) ? State::Pressed : State::Normal);
}

void TButtonText::OnDisable() {
  // Switching off this component leaves the normal look. The disabled look comes from
  // SetIsEnabled(false), which switches the collider and keeps this component running.
  if (initDone) SetState(State::Normal);
}

void TButtonText::OnHover(bool /*isOver*/) {
  if (isEnabled()) SetState(State::Normal);
}

void TButtonText::OnPress(bool isPressed) {
  if (isEnabled() && engine::InterfaceInput::Current()) SetState(isPressed ? State::Pressed : State::Normal);
}
