/*
 * Shows a comment as a bubble that fits its text, at a random place, and opens the writer's info
 * on a click. Start reads depth and strComment, so they must be set before it runs.
 */
#include "game/ui/screens/chat/CommentSlot.h"

#include "engine/math/Random.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/shared/TranslatedText.h"

#include <utility>

static const engine::Declares<CommentSlot, WidgetBase> declaredCommentSlot("CommentSlot", [](auto& type) {
  type.Operation("OnClickInfo", &CommentSlot::OnClickInfo);
});

void CommentSlot::Start() {
  commentBG = object->At<engine::Sprite>("BG");
  labelComment = object->At<engine::Label>("BG/Comment");
  commentBG->depth = depth;
  labelComment->depth = depth + 1;
  object->At<engine::Sprite>("BG/Translate")->depth = depth + 1;
  auto* text = GetComponent<TranslatedText>();
  // Set before the text, so that UpdateLayout also runs if Set shows the text at once.
  text->onShown = [this] { UpdateLayout(); };
  text->Set(strComment);
}

void CommentSlot::UpdateLayout() {
  constexpr int LeftMin = -270, RightMin = 430, kLowest = -30, kHighest = 170, kButtonWidth = 40;
  engine::Vector2 size = labelComment->PrintedSize() + engine::Vector2(20, 40);
  int width = static_cast<int>(size.x) + kButtonWidth, height = static_cast<int>(size.y);
  commentBG->SetSize({static_cast<float>(width), static_cast<float>(height)});
  commentBG->GetComponent<engine::BoxCollider2D>()->SetSize(size);
  // Only the first layout picks a place. Later ones, such as after a translation, just resize the
  // bubble.
  if (std::exchange(staticPos, true)) return;
  // Half the width is kept free on both sides: a width of 200 gives x from -170 to 330.
  int x = engine::RandomRange(LeftMin + width / 2, RightMin - width / 2), y = engine::RandomRange(kLowest, kHighest);
  object->SetLocalPosition({static_cast<float>(x), static_cast<float>(y), 0});
}

void CommentSlot::OnClickInfo() {
  if (avatarId != 0 && avatarId != DataManager::Instance().MyAvatarID) UIManager::Instance().ShowAvatarInfo(avatarId);
}
