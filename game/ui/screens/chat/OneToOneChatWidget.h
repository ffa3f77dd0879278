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

// A talk between two players, in bubbles. It can still be read when the other one has left.
class OneToOneChatWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "OneToOneChat Widget";
  static constexpr std::size_t MaxSlotCount = 100;  // the latest lines

  static void Open();

  void AddNewMessage(const Kivra::OneToOneChatMessage& line);
  void CloseOneToOneChat();
  // Shows what has been said since the last time.
  void RefreshChatData();
  void RepositionTable();
  void OnChangeInput();
  void OnSubmit();
  void OnClickClose();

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
