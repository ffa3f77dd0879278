/*
 * Sells decorations, places them in the town and takes them back into the player's store. Each one
 * moves between store and town together with its FieldPoint, so the charm rises on placing and
 * falls by the same amount on removal. The text of a sign waits in StoredSigns meanwhile, and is
 * put back when a sign of that ArtifactRef is placed again.
 */
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Placing.h"

namespace sandbox {
namespace {

// Puts decorations back into the player's store, and subtracts their points from the town's charm.
void PutAway(Act& act, int artifact, int count) {
  // Putting away 3 pieces of 20 points each gives 3 to the store and adds -60 to the charm.
  Give(act, Goods::Artifact, artifact, count);
  AddFieldPoints(act, -count * Number(act.Row("Artifact", artifact), "FieldPoint"));
}

// Removes the text of a stored sign from the account, and returns it. The store itself only counts signs.
Json TakeWriting(Act& act) {
  Json &signs = act.Me.Account["StoredSigns"], written = Json::object();
  // The text is copied before Erase, which ends the life of the entry that the pointer refers to.
  if (const Json* sign = Find(signs, "ArtifactRef", act.Asked("ArtifactRef"))) written["Text"] = sign->at("Text");
  Erase(signs, "ArtifactRef", act.Asked("ArtifactRef"));
  return written;
}

}  // namespace

void AddDecorationAnswers(Answers& answers) {
  answers.On("ArtifactItemBuyReq", [](Act& act) {
    const Json& row = act.Row("Artifact", act.Asked("ArtifactRef"));
    act.Require(row.value("Shop", false), "BadArtifactRef", "That is not for sale");
    act.RequireLevel(Number(row, "LevLimit"));
    PayPrice(act, row);
    for (const Json& ticket : List(row, "PriceTicket")) Take(act, Goods::Ticket, ticket["ItemRef"], ticket["Count"]);
    Give(act, Goods::Artifact, act.Asked("ArtifactRef"), 1);
  });

  for (std::string name : {"FieldDeco", "NamePlate"}) {
    const Sort& sort = SortNamed(name);
    answers.On(name + "AddReq", [&sort, name](Act& act) {
      const Json& row = act.Row("Artifact", act.Asked("ArtifactRef"));
      // NamePlateAddReq accepts only the type NamePlate, and FieldDecoAddReq only the other types.
      act.Require((row["Type"] == "NamePlate") == (name == "NamePlate"), "BadArtifactType", "That is something else");
      Take(act, Goods::Artifact, act.Asked("ArtifactRef"), 1);
      AddFieldPoints(act, Number(row, "FieldPoint"));
      Place(act, sort, TakeWriting(act));
    });
    answers.On(name + "RemoveReq", [&sort](Act& act) {
      const Json thing = Remove(act, sort, act.Asked(sort.No()));
      PutAway(act, thing["ArtifactRef"], 1);
      // Only things with a Text are kept here, and TakeWriting relies on that when it reads the
      // field.
      if (thing.contains("Text")) act.Me.Account["StoredSigns"].push_back(thing);
    });
  }
  answers.On("FieldDecoRemoveByRefReq", [](Act& act) {
    Json left = Json::array();
    for (Json& thing : act.Home()["FieldDecoList"]) {
      // A thing goes only if both the artifact and the town match.
      if (thing["ArtifactRef"] != act.Asked("ArtifactRef") || thing["TownRef"] != act.Asked("TownRef")) {
        left.push_back(thing);
      }
    }
    // The number removed is the difference in size, such as 10 - 7 = 3, so it must be taken before
    // the list is replaced.
    PutAway(act, act.Asked("ArtifactRef"), static_cast<int>(act.Town["FieldDecoList"].size() - left.size()));
    act.Town["FieldDecoList"] = left;
    act.Show("FieldDecoChangeRemoveByRef", act.Request);
  });
  answers.On("NamePlateTextChangeReq", [](Act& act) {
    Json& plate = AskedThing(act, SortNamed("NamePlate"));
    plate["Text"] = act.AskedText("Text", "NamePlateTextLengthMax", "BadUnicodeLength");
    act.Show("NamePlateChangeText", plate);
  });
}

}  // namespace sandbox
