/*
 * Shows one member of the hall of fame: a figure drawn by UIManager, and beside it the name,
 * points, grade and profile picture. SetFameRankerView fills everything from a record, and Hide
 * clears the figure again. The index given there selects both the figure and its picture in
 * UIManager, and RankerLookView remembers it for Hide, so members shown together need different
 * indexes.
 */
#include "game/ui/screens/ranking/fame/FameHallMember.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/ranking/board/RankerLookView.h"
#include "game/ui/screens/ranking/fame/FameSigns.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Fame.h"

static const engine::Declares<FameHallMember> declaredFameHallMember("FameHallMember", [](auto& type) {
  type.Field("look", &FameHallMember::look);
  type.Field("mask", &FameHallMember::mask);
  type.Field("userInfo", &FameHallMember::userInfo);
  type.Operation("OnClickPlayerInfo", &FameHallMember::OnClickPlayerInfo);
});

void FameHallMember::SetFameRankerView(const Kivra::FameHallRecord& record, std::int32_t fameRef, int index) {
  avatarId_ = record.AvatarId();
  object->SetActive(true);
  ShowFigure(record, index);
  userInfo->At<engine::Label>("Star/Label")->text = ToNumberString(record.LevelPoint());
  userInfo->At<engine::Label>("LabelPoint")->text = ToNumberString(record.Score());
  // A record without a nickname gets a text saying so in place of the name.
  userInfo->At<engine::Label>("UserName")->text =
      record.Nickname().empty() ? StringUtil::GetUIString("FameHall_NotFindMember") : record.Nickname();
  ShowGrade(fameRef);
  ShowProfilePicture(userInfo->At<engine::TextureWidget>("Icon"), avatarId_);
}

void FameHallMember::ShowFigure(const Kivra::FameHallRecord& record, int index) const {
  UIManager& ui = UIManager::Instance();
  // Any earlier figure at this index is stopped before the appearance is replaced. If the record
  // has no outfit, the appearance stays empty, and the call to show it below stores the index but
  // starts no figure.
  look->HideFameHallAppearence(index);
  look->avatarAppearence = nullptr;
  if (record.Outfit()) {
    look->avatarAppearence = std::make_shared<CharacterAppearenceData>();
    look->avatarAppearence->CopyFrom(record.Gender(), *record.Outfit());
  }
  look->ShowFameHallAppearence(index);
  auto picture = ui.fameHallRenderTexDic.find(index);
  // The picture is looked up only after the figure was started; without an entry for this index
  // the mask is left empty.
  mask->texture = picture == ui.fameHallRenderTexDic.end() ? nullptr : picture->second;
}

void FameHallMember::ShowGrade(std::int32_t fameRef) const {
  auto grade = Designs().Fame->Item(fameRef);
  auto* signs = userInfo->At<engine::Grid>("FameIcons");
  // The frame's name ends with the grade's FrameID, so "3" gives "Social_ProfBg003". A fameRef
  // without a grade falls back to "Social_ProfBg001" and a single sign.
  userInfo->At<engine::Sprite>("Icon/BG")->spriteName = "Social_ProfBg00" + (grade ? grade->FrameID() : "1");
  if (!grade) return ShowOneFameSign(*signs);
  ShowFameSigns(*signs, *grade, "_30");
  userInfo->At<engine::Sprite>("FameIcon50")->spriteName = grade->FameIcon() + "_50";
}

void FameHallMember::Hide() {
  // The index is 0 until a figure was shown, and 0 may belong to another member. Testing the
  // appearance first keeps a member that shows nobody from stopping that figure. The appearance
  // may only be cleared afterwards.
  if (look->avatarAppearence) look->HideFameHallAppearence(look->fameHallCamIndex);
  look->avatarAppearence = nullptr;
  mask->texture = nullptr;
  object->SetActive(false);
}

void FameHallMember::OnClickPlayerInfo() const {
  if (avatarId_ != 0) UIManager::Instance().ShowAvatarInfo(avatarId_);
}
