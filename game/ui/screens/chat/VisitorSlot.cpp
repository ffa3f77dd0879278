/*
 * Shows one player of the visitor list and passes a touch on the row back to the list. UpdateData
 * stores the cell data that SetIsNew and OnClickInfo use later, so both act on the player last put
 * in the row.
 */
#include "game/ui/screens/chat/VisitorSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/screens/shared/ProfilePicture.h"

static const engine::Declares<VisitorSlot> declaredVisitorSlot("VisitorSlot", [](auto& type) {
  type.Field("friendView", &VisitorSlot::friendView);
  type.Field("userTexture", &VisitorSlot::userTexture);
  type.Field("userNameLabel", &VisitorSlot::userNameLabel);
  type.Field("userLevelLabel", &VisitorSlot::userLevelLabel);
  type.Operation("OnClickInfo", &VisitorSlot::OnClickInfo);
});

void VisitorSlot::UpdateData(const std::shared_ptr<IReuseCellData>& data) {
  // Null data, or data of another type, gives a null pointer here, and the row then shows no
  // player.
  cellData = std::dynamic_pointer_cast<VisitorCellData>(data);
  std::shared_ptr<AvatarData> avatar = cellData ? cellData->Data : nullptr;
  bool isMe = avatar && avatar->ID == DataManager::Instance().MyAvatarID;
  friendView->SetActive(true);
  friendView->At("Me")->SetActive(isMe);
  friendView->At("Master")->SetActive(false);
  friendView->At("Star")->SetActive(avatar != nullptr);
  friendView->At("New")->SetActive(avatar && avatar->IsNew);
  userNameLabel->object->SetActive(avatar && !isMe);
  ShowProfilePicture(userTexture.Get(), avatar ? avatar->ID : 0);
  if (!avatar) return;

  userNameLabel->text = avatar->Nickname.Value();
  userLevelLabel->text = ToNumberString(std::int64_t{avatar->Level});
}

void VisitorSlot::SetIsNew(bool isNew) {
  // Also changes the avatar data, so that the mark stays as set when the row is filled again.
  if (cellData && cellData->Data) cellData->Data->IsNew = isNew;
  friendView->At("New")->SetActive(isNew);
}

void VisitorSlot::OnClickInfo() {
  // The local copy keeps the cell data alive while its action runs, even if the action refills
  // this row.
  if (auto data = cellData; data && data->OnClickInfo) data->OnClickInfo(object);
}
