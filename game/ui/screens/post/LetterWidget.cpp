/*
 * Lets the player write a letter of one line and leave it in the town, or read a found one and
 * remove it. Awake() prepares reading from PickedUpPost::Last, while OpenToWrite() asks for
 * writing. OnSetupView() then shows the view for the chosen mode.
 */
#include "game/ui/screens/post/LetterWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/LetterData.h"
#include "game/data/social/PickedUpPost.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/net/requests/MailRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/post/LetterGuideWidget.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "schema/wire/Letter.h"

#include <utility>

static const engine::Declares<LetterWidget, WrittenPostWidget> declaredLetterWidget("LetterWidget", [](auto&) {});

void LetterWidget::OpenToWrite() {
  UIManager::Instance().ChangeToGUIView<LetterWidget>([](LetterWidget& letter) { letter.SetWriteMode(); });
}

void LetterWidget::Awake() {
  const PickedUpPost& post = PickedUpPost::Last;
  // PickedUpPost also carries gifts, whose IDs have 64 bits, but letters are numbered with 32.
  SetReadMode(static_cast<std::int32_t>(post.number), post.letter);
}

void LetterWidget::SetReadMode(std::int32_t newLetterNo, std::shared_ptr<Kivra::LetterDetail> newLetterDetail) {
  readMode = true;
  letterNo = newLetterNo;
  letterDetail = std::move(newLetterDetail);
}

void LetterWidget::OnSetupView() {
  if (!readMode) return ShowForWriting();
  auto letter = DataManager::Instance().Letters.Find(letterNo);
  // A letter that has left the list can still be read, because its text comes from letterDetail.
  // It then gets a default date.
  ShowForReading(*letterDetail, letter ? (*letter)->RemoveAt : engine::DateTime());
}

void LetterWidget::OnChangeMessage() {
  // Comes first, so that the base class works on the text as it will stay.
  KeepToOneLine(Message());
  WrittenPostWidget::OnChangeMessage();
}

void LetterWidget::OnClickOkay() {
  if (!IsExpanded()) return;
  auto place = PlaceUnderPlayer();
  if (!place) {  // the player has walked on while writing
    // Keeps the draft before the guide replaces this screen.
    Unsent() = Message().text;
    return LetterGuideWidget::Open(UILetterType::Letter);
  }
  Me().UpdateLetterPaper();
  std::string text = CleanMessage();
  if (text.empty()) {
    // Nothing is left to send after cleaning, so the view stays open with the field selected.
    Message().isSelected = true;
  } else if (LockStorage::Letter->TryLock()) {
    // The view closes without waiting for the answer, so KeepUnlessSent() is given the request.
    // Removing a letter differs: it closes the view on success.
    KeepUnlessSent(NetworkHelper::SendLetterAdd(text, place)->Unlock(LockStorage::Letter));
    UIManager::Instance().ChangeToBasicState();
  }
}

void LetterWidget::OnClickDelete() {
  if (!IsExpanded() || !LockStorage::Letter->TryLock()) return;
  NetworkHelper::SendLetterRemove(letterNo)->Unlock(LockStorage::Letter)->OnSuccess(object, [] {
    UIManager::Instance().ChangeToBasicState();
  });
}
