#pragma once

#include "engine/math/Color.h"
#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"
#include "game/data/chat/ChatMessage.h"

#include <cstdint>
#include <string>

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

// A row of the chat: the sender, the text and its age.
class ChatSlot final : public engine::Component {
 public:
  static constexpr engine::Color DefaultColor{77 / 255.f, 45 / 255.f, 0, 1}, MineColor{0, 115 / 255.f, 15 / 255.f, 1},
      MegaphoneColor{1, 0, 1, 1}, SpecMegaphoneColor{1, 1, 0, 1}, SpecMegaphoneOutlineColor = DefaultColor;

  static bool IsNotice(ChatType type) { return type == ChatType::TOWN_SYSTEM || type == ChatType::GLOBAL_SYSTEM; }
  // Gives the label the colour and the outline for this line.
  static void SetStyle(engine::Label& label, const ChatMessage& line);

  void UpdateView(const ChatMessage& line, engine::ScrollView* scrollView);
  void OnClickInfo();
  void OnClickTranslate();
  void VisitTown();

  engine::Ref<engine::SceneObject> LevelFrame;  // a frame that the sender has won with their guild
  std::int64_t avatarID = 0;

 private:
  ChatType chatType = ChatType::GLOBAL;
  std::string chatMessage;  // the original text
  engine::DateTime chatTime;
  bool isTranslate = false;
  std::string translateLocale;
  engine::Subscription age_;
};
