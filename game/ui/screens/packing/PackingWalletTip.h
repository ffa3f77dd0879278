#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <string_view>

namespace engine {
class Button;
class Label;
}  // namespace engine

// What is in the player's wallet: two currencies, and so many tokens of each kind.
class PackingWalletTip final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "PackingWalletTip";
  using Counts = engine::OrderedMap<Kivra::ItemType, std::int32_t>;

  void RefreshView();
  // What the servers have counted: perhaps only some pages of a kind are here, or none.
  void ReFreshGetNum(const Counts& counts);
  // To the tokens of that kind.
  void OnClickTypeItem(engine::SceneObject* row);
  void OnClickCopy();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> gridView;
  engine::Ref<engine::Label> walletAddressLabel;
  engine::Ref<engine::Button> copyButton;

 private:
  Counts counts_;
};
