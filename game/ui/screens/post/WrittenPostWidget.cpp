/*
 * Lays out one popup for both writing and reading a post, with readMode deciding which parts are
 * visible and whether the text can be edited. readMode must therefore be settled before
 * ShowForWriting or ShowForReading runs, as both begin with LayOut. Text that is being sent is
 * held in a map that outlives the popup: KeepUnlessSent puts it there when a request fails, and
 * ShowForWriting loads it into the input field the next time.
 */
#include "game/ui/screens/post/WrittenPostWidget.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/DataManager.h"
#include "game/data/chat/ChatFilter.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/TranslatedText.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "game/world/grid/GridSystem.h"
#include "schema/design/Constant.h"
#include "schema/wire/Common.h"

#include <map>
#include <tuple>

static const engine::Declares<WrittenPostWidget, PostWidget> declaredWrittenPostWidget(
    "WrittenPostWidget", [](auto& type) {
      type.Operation("OnChangeMessage", &WrittenPostWidget::OnChangeMessage);
      type.Operation("OnClickOkay", &WrittenPostWidget::OnClickOkay);
      type.Operation("OnClickDelete", &WrittenPostWidget::OnClickDelete);
    });

engine::InputField& WrittenPostWidget::Message() const { return *viewTransform->At<engine::InputField>("Message"); }

void WrittenPostWidget::LayOut() {
  const auto& reader = DataManager::Instance().Resident;
  viewTransform->At<engine::Label>("To/Who")->text = StringUtil::GetUIString("To", reader ? reader->Nickname : "");
  for (const char* part : {"Time", "Delete"}) viewTransform->At(part)->SetActive(readMode);
  for (const char* part : {"OK", "Message/Written", "Message/Count", "Message/icon"}) {
    viewTransform->At(part)->SetActive(!readMode);
  }
  Message().SetEnabled(!readMode);
  viewTransform->At<engine::BoxCollider2D>("Message")->SetEnabled(!readMode);
}

void WrittenPostWidget::ShowForWriting() {
  LayOut();
  const MyAvatarData& me = Me();
  ShowSender(me.ID, me.Nickname.Value());
  viewTransform->At<TranslatedText>("Message")->Set("");
  Message().characterLimit = ConstantOf(Kivra::Blueprint::ConstantType::LetterTextLengthMax);
  Message().placeholder = StringUtil::GetUIString("HudParcel_Desc7");
  Message().text = Unsent();
  // Brings the counter in line with the restored text. The call is virtual, so an override in a
  // derived screen runs here too.
  OnChangeMessage();
}

void WrittenPostWidget::ShowForReading(const std::string& text, engine::DateTime sentAt, engine::DateTime removeAt) {
  LayOut();
  viewTransform->At<TranslatedText>("Message")->Set(text);
  ShowAge(viewTransform->At<engine::Label>("Time/WroteAt"), [sentAt] {
    return StringUtil::GetPastTimeSpanString(ServerNow(), sentAt);
  }).EndWith(whileShown);
  // Less than one second left gives an empty label. The countdown's end passes a zero time span
  // through the same function, so the label is cleared then as well.
  auto showLeft = [label = viewTransform->At<engine::Label>("Time/DeleteAt")](engine::TimeSpan left) {
    label->text = left.TotalSeconds() < 1
                      ? ""
                      : StringUtil::GetUIString("Letter_AutoDeleteAfter", StringUtil::GetShortTimeSpanString(left));
  };
  Countdown(removeAt, 1, showLeft, [showLeft] { showLeft({}); }).EndWith(whileShown);
}

void WrittenPostWidget::OnChangeMessage() {
  viewTransform->At<engine::Label>("Message/Count")->text = LengthOfText(Message());
  // Text that the player has deleted must not come back the next time. Text that is not empty is
  // not stored here; only a failed request does that.
  if (Message().text.empty()) Unsent().clear();
}

// The key is made of the screen, the player and the reader, so a text for one town is not offered
// in another. The first use adds an empty entry. References to entries of a std::map stay valid
// when others are added, and KeepUnlessSent relies on that.
std::string& WrittenPostWidget::Unsent() const {
  static std::map<std::tuple<std::string, std::int64_t, std::int64_t>, std::string> texts;
  const auto& reader = DataManager::Instance().Resident;
  return texts[{ID, Me().ID, reader ? reader->ID : 0}];
}

void WrittenPostWidget::KeepUnlessSent(const NetworkHelper::Context& request) const {
  Unsent().clear();
  // Holds the entry and a copy of the text, not the widget, so it still works when the screen has
  // closed or the player has moved to another town.
  auto keep = [&unsent = Unsent(), text = Message().text] { unsent = text; };
  request->OnFailure(keep);
  request->Releasing(NetworkHelper::Guard([request, keep] {
    // An answer without a payload counts as a failure. If both handlers run, the second writes the
    // same text again.
    if (!request->Payload) keep();
  }));
}

std::string WrittenPostWidget::CleanMessage() const {
  return DataHelper::ApplyFilter(Message().text, DataManager::Instance().GetChatFilter());
}

std::shared_ptr<Kivra::GrPos> WrittenPostWidget::PlaceUnderPlayer() {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player) return nullptr;
  GridPos place = player->CurrentGridPos();
  const Grid* cell = GridSystem::Instance().GetGrid(DataManager::Instance().IsOutdoor(), place);
  bool canLieThere = cell && cell->TestGridAttribute(GridAttributes::Droppable) && cell->IsWalkable();
  return canLieThere ? ToProtocolPos(place) : nullptr;
}
