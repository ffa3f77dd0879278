#include "game/ui/screens/help/TFaqLink.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "game/core/timers/TimerManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "schema/design/Guide.h"
#include "schema/text/Interface.h"

static const engine::Declares<TFaqLink> declaredTFaqLink("TFaqLink", [](auto& type) {
  type.Field("faqGroupID", &TFaqLink::faqGroupID);
  type.Operation("OnClick", &TFaqLink::OnClick);
});

// Returns the first record of the group, or nullptr. Only the last three digits of a record's group number count.
template <class Table>
static auto FindGroup(const Table& table, std::int32_t group) {
  for (auto& [id, record] : table->Records()) {
    if (record->GroupID() % 1000 == group) return record;
  }
  return decltype(table->Item(0))();
}

bool TFaqLink::HasHelp() const {
  const BlueprintTables& tables = Designs();
  auto group = FindGroup(tables.L10N.FAQGroup, faqGroupID);
  return (group && !group->Url().empty()) || FindGroup(tables.FAQ, faqGroupID);
}

void TFaqLink::Start() {
  if (!HasHelp()) object->SetActive(false);
}

void TFaqLink::SetTouchable(bool touchable) const {
  if (auto* collider = GetComponent<engine::BoxCollider2D>()) collider->SetEnabled(touchable);
}

void TFaqLink::OnClick() {
  SetTouchable(false);  // so that a double tap opens the help only once
  WidgetManager::Instance().Hide("Storage Widget");
  engine::Ref<TFaqLink> self = this;
  auto open = [self, group = faqGroupID] {
    if (self) self->SetTouchable(true);
    FAQWidget::Open(group);
  };
  // If the timer was refused, no help opens. The question mark then reacts to touches again.
  if (TimerManager::Instance().RunAfter(0, open).IsDisposed()) SetTouchable(true);
}
