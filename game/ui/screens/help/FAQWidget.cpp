/*
 * Groups the questions that the player's level allows and shows one group at a time under its tab.
 * Start gathers the groups, and OnUpdateView turns them into tabs and activates one. A tap on a
 * tab also ends in ActivateTab, which moves the Activated flag, refreshes the tabs and rebuilds
 * the rows. Tabs are addressed by their place in the list, groups by their ID.
 */
#include "game/ui/screens/help/FAQWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/help/FAQContentSlot.h"
#include "game/ui/screens/help/FAQTabSlot.h"
#include "schema/design/Guide.h"
#include "schema/text/Interface.h"

#include <algorithm>

static const engine::Declares<FAQWidget, PopupBaseType1> declaredFAQWidget("FAQWidget", [](auto& type) {
  type.Operation("OnClickClose", &FAQWidget::OnClickClose);
  type.Operation("OnNavigateBack", &FAQWidget::OnClickClose);
  type.Operation("OnReturnBtnClick", &FAQWidget::OnClickClose);
});

// The group of questions whose tab comes last.
static constexpr std::int32_t kLastGroup = 9000;

void FAQWidget::Open(std::int32_t group) {
  // If the screen is already active, the call does nothing and `group` is ignored.
  if (WidgetManager::Instance().IsActive(kID)) return;
  UIManager::Instance().ChangeToGUIView<FAQWidget>([group](FAQWidget& help) { help.faqGroupID = group; });
}

void FAQWidget::Start() {
  UpdateDataSource();
  SetupViewTransform(object->At("DRT"));
}

void FAQWidget::OnSetupView() { tabs_ = viewTransform->At<UIReuseGrid>("Tabs/View/Rows"); }

void FAQWidget::UpdateDataSource() {
  faqGroups.clear();
  int level = Me().Level;
  for (const auto& [id, question] : Designs().FAQ->Records()) {
    // This comes before the lookup that creates the group, so a group whose questions are all
    // above the player's level gets no tab.
    if (question->Level() > level) continue;
    FAQGroup& group = faqGroups[question->GroupID()];
    // The first question let in gives the group its name.
    if (group.Contents.empty()) group.Name = BlueprintExtensions::L10N(question)->Title();
    group.Contents.push_back(question);
  }
}

FAQWidget::Tabs FAQWidget::MakeTabs() const {
  Tabs tabs;
  for (const auto& [id, group] : faqGroups) tabs.push_back(std::make_shared<FAQTabCellData>(id, group.Name));
  // The map is sorted by ID, so the highest group comes first after this, and then kLastGroup
  // moves to the end. Groups 1000, 2000 and 9000 end up as 2000, 1000, 9000.
  std::ranges::reverse(tabs);
  std::ranges::stable_partition(tabs, [](const auto& tab) { return tab->ID != kLastGroup; });
  for (std::size_t i = 0; i < tabs.size(); i++) tabs[i]->Index = static_cast<int>(i);
  return tabs;
}

void FAQWidget::OnUpdateView() {
  Tabs tabs = MakeTabs();
  tabs_->m_ReuseScrollView->DisableSpring();
  tabs_->Fill(tabs);
  // The new tabs all start inactive, so an index from the former list must not be used to switch
  // one off.
  currentTab = -1;
  // Asking for 3 finds a tab with ID 2003, as 2003 % 1000 is 3. With 0, or without a match, the
  // first tab opens.
  auto asked = std::ranges::find_if(
      tabs, [this](const auto& tab) { return faqGroupID >= 1 && tab->ID % 1000 == faqGroupID % 1000; });
  if (!tabs.empty()) ActivateTab(asked == tabs.end() ? 0 : (*asked)->Index);
}

void FAQWidget::OnClickTab(int index) { ActivateTab(index); }

void FAQWidget::ActivateTab(int index) {
  auto tabAt = [this](int place) { return std::dynamic_pointer_cast<FAQTabCellData>(tabs_->GetItem(place)); };
  auto chosen = tabAt(index);
  if (!chosen) return;
  // The former tab is switched off before the chosen one is switched on, so choosing the current
  // tab again leaves it active.
  if (auto former = currentTab >= 0 ? tabAt(currentTab) : nullptr) former->Activated = false;
  chosen->Activated = true;
  currentTab = index;
  tabs_->UpdateAll();
  // Tabs that all fit on the screen are not scrolled.
  if (tabs_->m_ReuseScrollView->IsContentLonger()) tabs_->MoveToPosition(index);
  UpdateContentView(faqGroups[chosen->ID]);
}

void FAQWidget::UpdateContentView(const FAQGroup& group) {
  auto slot = engine::Resources::Load<engine::Template>("Prefabs/Widgets/FAQ Content Slot");
  auto* table = viewTransform->At<engine::Table>("Contents/Table");
  // The former rows have to go before Reposition arranges the table for the new ones.
  for (engine::SceneObject* former : table->object->Children()) former->DestroyNow();
  for (const auto& question : group.Contents) {
    engine::SceneObject* row = engine::SceneObject::Instantiate(slot->Root(), table->object);
    row->GetComponent<FAQContentSlot>()->UpdateView(question);
  }
  table->Reposition();
  table->GetComponentInParent<engine::ScrollView>()->ResetPosition();
}

void FAQWidget::OnClickClose() { CloseOrBack(); }
