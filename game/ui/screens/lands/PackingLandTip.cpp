/*
 * Fills a popup with the details of one land token and can load them again. RefreshView draws
 * everything from the given data and keeps only the token's ID. OnclickUpdateBtn sends that ID to
 * the server and passes the land in the answer back to RefreshView, so the first view and later
 * ones are drawn in the same way.
 */
#include "game/ui/screens/lands/PackingLandTip.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/net/requests/TokenRequests.h"
#include "game/services/PackingBoxItemData.h"
#include "game/text/DateFormat.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/content/URLTexture.h"
#include "schema/wire/Nft.h"
#include "schema/wire/Town.h"

#include <fmt/format.h>

static const engine::Declares<PackingLandTip, PopupBaseType1> declaredPackingLandTip("PackingLandTip", [](auto& type) {
  type.Field("itemView", &PackingLandTip::itemView);
  type.Field("grid", &PackingLandTip::grid);
  type.Operation("OnclickUpdateBtn", &PackingLandTip::OnclickUpdateBtn);
  type.Operation("OnClickClose", &PackingLandTip::OnClickClose);
});

static std::string EndOfTermText(std::int64_t seconds) {
  // No text for a term that is unset or practically endless. The margin of a day also leaves room
  // to add the time zone below without passing the largest date.
  if (seconds <= 0 || seconds >= engine::DateTime::MaxValue().AddDays(-1).ToUnixSeconds()) return "";
  engine::TimeSpan zone = engine::Clock::TimeZone();
  // The plus sign in the format prints the sign for positive offsets too. With a zone of +9 hours,
  // 86400 seconds read as 1970-01-02 09:00:00 (UTC +9).
  return fmt::format("{}:{} (UTC {:+})", StringUtil::GetUIString("Expiry_Date"),
                     FormatDate(engine::DateTime::FromUnixSeconds(seconds) + zone, "yyyy-MM-dd HH:mm:ss"),
                     zone.Hours());
}

void PackingLandTip::Start() {
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), [this] { Hide(); }, true);
}

void PackingLandTip::RefreshView(const PackingBoxItemData& token) {
  tokenID_ = token.tokenID;
  // Without an ID there is nothing to ask the server for, so the update button is hidden.
  itemView->At("Update")->SetActive(!tokenID_.empty());
  itemView->At<engine::Label>("Name")->text = token.name;
  itemView->At<engine::Label>("Count")->text = std::to_string(token.count);
  itemView->At<engine::Label>("Desc")->text = token.desc;
  itemView->At<engine::Label>("Desctime")->text = EndOfTermText(token.ExpirationDate);
  itemView->At<URLTexture>("BG/Icon")->Load(token.imgUrl, token.imgUrl, true, false);
  auto rows = GUIUtil::CreateItem(grid->object, static_cast<int>(token.detail.size()), true);
  // A row's index is also the index of its detail, so there must not be more rows than details.
  for (std::size_t row = 0; row < rows.size(); row++) {
    rows[row]->At<engine::Label>("Key")->text = token.detail[row].first;
    rows[row]->At<engine::Label>("Value")->text = token.detail[row].second;
  }
  grid->Reposition();
}

void PackingLandTip::OnclickUpdateBtn() {
  NetworkHelper::SendRefreshLandReq(tokenID_)->OnSuccess<Kivra::RefreshLandAck>(object, [this](auto& ack) {
    // An answer without land information leaves the current details on view.
    if (ack.landInfo()) RefreshView(PackingBoxItemData(*ack.landInfo()));
  });
}
