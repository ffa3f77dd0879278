#include "game/ui/screens/ranking/DeliverRewardWidget.h"
#include "game/ui/screens/ranking/DeliverWidget.h"
#include "game/ui/screens/ranking/IndividualRankingMatchWidget.h"
#include "schema/wire/IndividualRanking.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

void OpenMatch(std::string_view) {
  auto answer = std::make_shared<Kivra::IndividualRankingBagAck>();
  answer->SetIndividualRanking(DataManager::Instance().CurrentIndividualRanking.Value());
  IndividualRankingMatchWidget::Open(answer);
}

const ScreenOpener kRanking[] = {
    {IndividualRankingMatchWidget::kID, OpenMatch},
    {DeliverWidget::kID, [](auto) { DeliverWidget::Open(); }},
    {DeliverRewardWidget::kID,
     [](auto) {
       DeliverRewardWidget::Open({2, 20120, 4});
     }},
};
const ScreenOpeners kRankingScreens(OpenedIn::Village, kRanking);

}  // namespace
