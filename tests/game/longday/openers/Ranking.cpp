#include "game/net/requests/IndividualRankingRequests.h"
#include "game/ui/screens/ranking/DeliverRewardWidget.h"
#include "game/ui/screens/ranking/DeliverWidget.h"
#include "game/ui/screens/ranking/IndividualRankingMatchWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

void OpenMatch(std::string_view) {
  IndividualRankingMatch::NetworkHelper::SendIndividualRanking(IndividualRankingMatchWidget::Open);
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
