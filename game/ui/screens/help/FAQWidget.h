#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

class UIReuseGrid;
struct FAQTabCellData;

// Answers to frequent questions, with a tab for each group of them.
class FAQWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "FAQ Widget";

  struct FAQGroup {
    std::string Name;
    std::vector<std::shared_ptr<Kivra::Blueprint::FAQ>> Contents;
  };

  // Opens the screen with this group of questions. Only the last three digits of `group` count.
  static void Open(std::int32_t group = 0);

  void ActivateTab(int index);
  void OnClickTab(int index);
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  std::map<std::int32_t, FAQGroup> faqGroups;
  int currentTab = -1;
  std::int32_t faqGroupID = 0;

 private:
  using Tabs = std::vector<std::shared_ptr<FAQTabCellData>>;

  void UpdateDataSource();
  Tabs MakeTabs() const;
  void UpdateContentView(const FAQGroup& group);

  engine::Ref<UIReuseGrid> tabs_;
};
