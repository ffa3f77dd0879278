/*
 * Lets the player pick one of six options for a member and sends the choice as a grade.
 * ChangeChoose() sets the member and the current grade, OnClikCheck() moves the choice, and
 * OnClickGetItem() sends it. The choice is kept as an index into kGradeOptions, one below the
 * grade.
 */
#include "game/ui/screens/guild/GuildTip.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "schema/wire/Association.h"

#include <array>
#include <string_view>

static const engine::Declares<GuildTip> declaredGuildTip("GuildTip", [](auto& type) {
  type.Operation("OnClikCheck", &GuildTip::OnClikCheck);
  type.Operation("OnClickGetItem", &GuildTip::OnClickGetItem);
  type.Operation("OnClikHide", &GuildTip::OnClikHide);
});

using Kivra::AssociationGrade;

// Names of the options, from the grade of the chairman down to expulsion.
static constexpr std::array<std::string_view, 6> kGradeOptions = {"1", "2", "3", "4", "5", "6"};

void GuildTip::ChangeChoose(int grade, std::int64_t avatarId) {
  // Grade 3 becomes index 2, which is the option named "3"; OnClickGetItem() adds the one again.
  _chooseIndex = grade - 1;
  _avatarId = avatarId;
  engine::SceneObject* options = object->At("Child/Grid");
  bool isLedByMe = Guild().AssociationGrade() == AssociationGrade::Chairman;
  // Only the chairman is offered the two highest grades. Reposition() must follow, so that the
  // grid is laid out for the options that are left.
  for (const char* high : {"1", "2"}) options->At(high)->SetActive(isLedByMe);
  options->GetComponent<engine::Grid>()->Reposition();
  ShowChoice();
}

void GuildTip::ShowChoice() {
  engine::SceneObject* options = object->At("Child/Grid");
  for (int index = 0; std::string_view name : kGradeOptions) {
    bool isChosen = index++ == _chooseIndex;
    engine::SceneObject* option = options->At(name);
    option->At("Check")->SetActive(isChosen);
    option->At<engine::Toggle>("Box")->Set(isChosen, false);
  }
}

void GuildTip::OnClikCheck(engine::SceneObject* option) {
  auto chosen = std::ranges::find(kGradeOptions, option->Name());
  // An option whose box is off is ignored, so a touch can move the choice but not clear it.
  if (chosen == kGradeOptions.end() || !option->At<engine::Toggle>("Box")->Value()) return;
  _chooseIndex = static_cast<int>(chosen - kGradeOptions.begin());
  ShowChoice();
}

void GuildTip::OnClickGetItem() {
  // A grade of 0 gives index -1: no option is ticked, and confirming only closes the tip.
  if (_chooseIndex < 0) return OnClikHide();
  const AssoicationData& guild = Guild();
  auto grade = static_cast<AssociationGrade>(_chooseIndex + 1);
  // Copies the guild, member and grade, because the question below may be answered after the tip
  // has closed or been set to another member.
  auto give = [id = guild.AssociationId(), member = _avatarId, grade] {
    NetworkHelper::SendAssociationMemberGradeReq(id, member, grade);
  };
  if (grade == AssociationGrade::Chairman) {
    AskPlayer::YesOrNo(StringUtil::GetUIString("Alliance_Desc_36"), give);
  } else if (grade == AssociationGrade::CoChairman && guild.HasCoChairman()) {
    // Nothing is sent in this case, but the tip still closes.
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Alliance_Desc_39");
  } else {
    give();
  }
  OnClikHide();
}

void GuildTip::OnClikHide() { object->SetActive(false); }
