#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace engine {
class InputField;
class Table;
class Template;
}  // namespace engine
class OneToOneChatSlot;

// A private chat between two players, in speech bubbles. It can still be read after the other player has left.
class OneToOneChatWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "OneToOneChat Widget";
  static constexpr std::size_t MaxSlotCount = 100;  // older lines are removed

  static void Open();

  void AddNewMessage(const Kivra::OneToOneChatMessage& line);
  void CloseOneToOneChat();
  // Adds the lines that have arrived since the last call.
  void RefreshChatData();
  void RepositionTable();
  void OnSubmit();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  engine::Ref<engine::Table> slotTable;
  engine::Ref<engine::InputField> inputBox;
  std::shared_ptr<engine::Template> chatSlot;

 private:
  void ShowOpen(bool isOpen);

  std::vector<engine::Ref<OneToOneChatSlot>> slots_;
  std::size_t linesSeen_ = 0;
};
