#include "sandbox/Answers.h"
#include "sandbox/Sandbox.h"

namespace sandbox {
namespace {

constexpr int kMinutesOnceOpened = 10, kCoinsOfAGift = 50;

// A letter or a parcel is opened, and will not lie there for much longer. They all come from the neighbour.
void OpenPost(Act& act, const std::string& kind, const std::string& text) {
  Json& post = act.Item(act.Home()[kind + "List"], kind + "No", act.Asked(kind + "No"));
  if (post["State"] != "Read") post.update({{"State", "Read"}, {"WillRemoveAt", Now().AddMinutes(kMinutesOnceOpened)}});
  act.Show(kind + "ChangeState", post);
  act.Answer[kind + "Detail"] = {
      {"SenderId", Sandbox::kNeighbour}, {"Nickname", "Marlow"}, {"SendAt", Now().AddMinutes(-60)}, {"Text", text}};
}

}  // namespace

void AddFindAnswers(Answers& answers) {
  answers.On("LetterReadReq", [](Act& act) { OpenPost(act, "Letter", "Your hens were in my garden again."); });
  answers.On("PackageReadReq", [](Act& act) { OpenPost(act, "Package", "I found this on the beach."); });
  answers.On("FriendGiftReadReq", [](Act& act) {
    act.Item(act.Home()["FriendGiftList"], "FriendGiftNo", act.Asked("FriendGiftNo"));
    act.Answer["FriendGiftDetail"] = {{"Nickname", "Marlow"}, {"Coin", kCoinsOfAGift}};
  });
}

}  // namespace sandbox
