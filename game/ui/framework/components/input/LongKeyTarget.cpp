/*
 * Keeps a number and, if there is a label, writes it there as text whenever the number is set;
 * without a label the number still counts.
 */
#include "game/ui/framework/components/input/LongKeyTarget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/NumberExtensions.h"

static const engine::Declares<LongKeyTarget> declaredLongKeyTarget("LongKeyTarget", [](auto& type) {
  type.Field("targetLabel", &LongKeyTarget::targetLabel);
});

void LongKeyTarget::Awake() {
  if (!targetLabel) targetLabel = GetComponent<engine::Label>();
}

void LongKeyTarget::UpdateTargetValue(std::int32_t value) {
  fixedValue = value;
  if (targetLabel) targetLabel->text = ToNumberString(value);
}
