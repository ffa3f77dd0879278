#include "game/ui/screens/chat/CommentSlot.h"

#include "engine/math/Random.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<CommentSlot, WidgetBase> declaredCommentSlot("CommentSlot", [](auto& type) {
  type.Operation("OnClickInfo", &CommentSlot::OnClickInfo);
  type.Operation("OnClickTranslate", &CommentSlot::OnClickTranslate);
});

void CommentSlot::Start() {
  commentBG = object->At<engine::Sprite>("BG");
  labelComment = object->At<engine::Label>("BG/Comment");
  commentBG->depth = depth;
  labelComment->depth = depth + 1;
  object->At<engine::Sprite>("BG/Translate")->depth = depth + 1;
  ShowText(false);
}

void CommentSlot::ShowText(bool translated) {
  isTranslate = translated;
  labelComment->text = translated ? strTranslate : strComment;
  UpdateLayout();
}

void CommentSlot::UpdateLayout() {
  constexpr int LeftMin = -270, RightMin = 430, kLowest = -30, kHighest = 170, kButtonWidth = 40;
  engine::Vector2 size = labelComment->PrintedSize() + engine::Vector2(20, 40);
  int width = static_cast<int>(size.x) + kButtonWidth, height = static_cast<int>(size.y);
  commentBG->SetSize({static_cast<float>(width), static_cast<float>(height)});
  commentBG->GetComponent<engine::BoxCollider2D>()->SetSize(size);
  if (std::exchange(staticPos, true)) return;
  int x = engine::RandomRange(LeftMin + width / 2, RightMin - width / 2), y = engine::RandomRange(kLowest, kHighest);
  object->SetLocalPosition({static_cast<float>(x), static_cast<float>(y), 0});
}

void CommentSlot::OnClickInfo() {
  if (avatarId != 0 && avatarId != DataManager::Instance().MyAvatarID) UIManager::Instance().ShowAvatarInfo(avatarId);
}

void CommentSlot::OnClickTranslate() {
  if (isTranslate || !strTranslate.empty()) return ShowText(!isTranslate);
  StartRoutine(StringUtil::GetTranslateString(strComment, [self = engine::Ref<CommentSlot>(this)](std::string text) {
    if (!self) return;
    self->strTranslate = std::move(text);
    self->ShowText(true);
  }));
}
