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

// Shows the contents of the player's wallet: the amounts of two currencies, and the number of tokens of each kind.
class PackingWalletTip final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "PackingWalletTip";
  using Counts = engine::OrderedMap<Kivra::ItemType, std::int32_t>;

  void RefreshView();
  // Sets the numbers of tokens that the servers have counted. They are needed because perhaps not all tokens have been
  // loaded.
  void ReFreshGetNum(const Counts& counts);
  // Opens the list of tokens of this kind.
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
