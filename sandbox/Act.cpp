/*
 * Carries out one piece of work on the world as a whole and then delivers its results. Run copies
 * the state and lets the work change it and collect notifications, plans and debts; a refusal or
 * another exception puts the copy back and empties those lists. Announce comes after Run, so that
 * nobody hears of a change that was undone. Changes are told by name, and the record types decide
 * whether one goes into a conclusion, the answer or a notification.
 */
#include "sandbox/Act.h"

#include "engine/thrift/RecordType.h"
#include "sandbox/Servers.h"
#include "schema/Registry.h"

#include <fmt/format.h>

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace sandbox {
namespace {

using engine::thrift::Field;
using engine::thrift::Kind;
using engine::thrift::RecordType;

const Field* FindField(const RecordType& type, std::string_view name) {
  for (const Field& field : type.fields) {
    if (field.name == name) return &field;
  }
  return nullptr;
}

// Returns the list for changes of this kind in an answer or a notification, or nullptr if it has none.
const Field* FindListOf(const RecordType* type, const std::string& change) {
  if (!type) return nullptr;
  for (const Field& field : type->fields) {
    // Each entry of such a list is a record with a field named after the change, for example
    // TicketItemChangeCount.
    bool holdsRecords = field.type.kind == Kind::List && field.type.element == Kind::Record;
    if (holdsRecords && FindField(field.type.Record(), change)) return &field;
  }
  return nullptr;
}

// Returns the notification that can carry changes of this kind, or nullptr. Changes of goods have no notification of
// their own and use FarmMasterAutoWorkNoti, even if no master has worked.
const RecordType* FindNotificationOf(const std::string& change) {
  for (const RecordType* type : Kivra::AllRecordTypes()) {
    bool isOfChanges = (type->name.ends_with("ChangeNoti") && !type->ShortName().starts_with("Association")) ||
                       type->ShortName() == "PondFishingNoti" || type->ShortName() == "FarmMasterAutoWorkNoti";
    if (isOfChanges && FindListOf(type, change)) return type;
  }
  return nullptr;
}

void Append(Json& fields, const Field& list, const std::string& change, const Json& values) {
  // The list must come from FindListOf for the same change, because the field is used here without
  // a test.
  const RecordType& type = FindField(list.type.Record(), change)->type.Record();
  Json taken = Json::object();
  for (const Field& field : type.fields) {
    if (values.contains(field.name)) taken[field.name] = values[field.name];
  }
  // The short form: if the only field were Count, the plain value 5 would be stored as Count 5.
  if (taken.empty() && type.fields.size() == 1) taken[type.fields[0].name] = values;
  fields[list.name].push_back(Json::object({{change, taken}}));
}

}  // namespace

// Members are initialised in the order of their declaration, so World is ready before Design and
// Town are taken from it. If the world does not know the town, Town refers to the player's own.
Act::Act(sandbox::Servers& servers, Player& player, std::int64_t townId)
    : Servers(servers),
      World(servers.World),
      Design(World.Design),
      Me(player),
      Bag(player.Bag),
      TownId(townId),
      Town(World.FindTown(townId) ? *World.FindTown(townId) : player.Town) {}

std::shared_ptr<Act::Record> Act::Run(const Work& work, const RecordType* answer) {
  answer_ = answer;
  auto before = World.State;
  auto undo = [&] {
    for (auto& [name, state] : World.State) state = std::move(before[name]);
    news_.clear();
    plans_.clear();
    debts_.clear();
  };
  try {
    // Set before the work runs, so that the work can still overwrite it.
    if (answer && FindField(*answer, "Result")) Answer["Result"] = 0;
    work(*this);
    // The records are built before World.Keep(), so an exception from a wrong name or field still
    // undoes the whole act.
    for (News& news : news_) news.Made = MakeRecord(TypeNamed(news.Name), news.Fields);
    auto made = answer ? MakeRecord(*answer, Answer) : nullptr;
    World.Keep();
    return made;
  } catch (const Refusal& refusal) {
    undo();
    // An act without an answer has nothing to carry the refusal, so it ends silently with its
    // changes taken back.
    if (!answer) return nullptr;
    if (!refusal.Complaint.empty()) {
      std::string_view name = answer->ShortName();
      // Turns the answer's name into that of the request: HarvestAck would be noted as HarvestReq.
      Servers.Journal.Complain(fmt::format("{}Req: {}", name.substr(0, name.rfind("Ack")), refusal.Complaint));
    }
    const std::string word = WordFor(refusal.Results);
    if (word.empty()) {
      // Leaves Run directly, because the catch below does not cover this handler. The state has
      // already been restored.
      throw std::logic_error(fmt::format("{} has none of the results {}", answer->ShortName(), refusal.Results));
    }
    return MakeRecord(*answer, {{"Result", word}});
  } catch (...) {
    undo();
    throw;
  }
}

std::string Act::WordFor(const std::string& results) const {
  const Field* result = answer_ ? FindField(*answer_, "Result") : nullptr;
  std::istringstream names(results);
  // Names are tried from left to right. For "UnderflowCoin UnderflowMoney", an answer that knows
  // only the second gives UnderflowMoney.
  for (std::string name; result && names >> name;) {
    std::int32_t number = 0;
    if (result->type.Names().Parse(name, number)) return name;
  }
  return "";
}

void Act::Announce() {
  for (const News& news : news_) {
    // To::Town passes both this test and the next, so it reaches the player as well as the others.
    if (news.Whom != To::Others) Servers.Sessions.Send(news.Receiver ? *news.Receiver : Me, *news.Made);
    if (news.Whom != To::Me) Servers.Sessions.SendToOthers(Me, TownId, *news.Made);
  }
  for (const Json& debt : debts_) Servers.Remember(debt);
  int visit = Servers.Sessions.Of(Me).Visit;
  for (auto& plan : plans_) {
    Servers.Agenda.After(plan.first, [&session = Servers.Sessions.Of(Me), visit, work = plan.second] {
      // If Visit was 4 when the plan was made and is 5 when it is due, the work is dropped. The
      // session is held by reference and has to outlive the plan.
      if (session.Visit == visit) work();
    });
  }
}

std::string Act::AskedText(const std::string& field, const std::string& mostLength, const std::string& results) const {
  std::string text = Request.value(field, "");
  // Counts UTF-8 characters, not bytes, by skipping continuation bytes: a two-byte letter counts
  // once. A text of exactly the permitted length passes.
  auto length = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80 && byte != '\n'; });
  if (length > Design.Constant(mostLength)) Refuse(results);
  return text;
}

void Act::Require(bool isSo, const std::string& results, const std::string& complaint) const {
  // The general results come last, as a fallback for answers that do not know the specific ones.
  if (!isSo) throw Refusal{results + " BadTownPermit ParameterError", complaint};
}

const Json& Act::Row(const std::string& table, int key) const {
  const Json* row = Design.Find(table, key);
  Require(row, "Bad" + table + "Ref BadItemRef", fmt::format("The table {} has no row {}", table, key));
  return *row;
}

Json& Act::Item(Json& list, const std::string& field, int number) const {
  Json* item = Find(list, field, number);
  Require(item, "Bad" + field, fmt::format("There is no {} {}", field, number));
  return *item;
}

Json& Act::Home() const {
  Require(IsAtHome(), "BadTownPermit", "The player is not at home");
  return Town;
}

void Act::RequireLevel(int level) const {
  Require(Level() >= level, "BadAvatarLevel BadLevLimit", fmt::format("That opens at level {}", level));
}

bool Act::CanTell(const std::string& change) const { return FindListOf(answer_, change) || FindNotificationOf(change); }

void Act::Tell(const std::string& change, const Json& values) {
  // A conclusion takes precedence over the answer, and a notification is the last resort.
  if (const Field* later = FindListOf(conclusion_, change)) {
    return Append(*conclusionFields_, *later, change, values);
  }
  const Field* list = FindListOf(answer_, change);
  list ? Append(Answer, *list, change, values) : NotifyOfChange(To::Me, change, values);
}

void Act::Show(const std::string& change, const Json& values) {
  if (Servers.Sessions.Of(Me).Town == TownId) Tell(change, values);
  // Tell throws if nothing can carry the change, but for the others it is simply left out.
  if (FindNotificationOf(change)) NotifyOfChange(To::Others, change, values);
}

void Act::NotifyOfChange(To whom, const std::string& change, const Json& values) {
  const RecordType* type = FindNotificationOf(change);
  if (!type) throw std::logic_error("Nothing can carry the change " + change);
  // Changes in a row that use the same notification share it: three of them make one notification
  // with three entries. Only the last one is considered, so a different notification in between
  // starts a new one and the order is kept.
  bool isOpen =
      !news_.empty() && news_.back().Whom == whom && !news_.back().Receiver && news_.back().Name == type->ShortName();
  if (!isOpen) Notify(whom, std::string(type->ShortName()), Json::object());
  Append(news_.back().Fields, *FindListOf(type, change), change, values);
}

void Act::Notify(To whom, const std::string& notification, Json fields) {
  news_.push_back({whom, notification, std::move(fields), nullptr});
}

void Act::Notify(const Player& player, const std::string& notification, Json fields) {
  // Only the address is stored, so the player has to exist until Announce.
  news_.push_back({To::Me, notification, std::move(fields), nullptr, &player});
}

Json& Act::Conclude(const std::string& notification) {
  Notify(To::Me, notification, {{"Result", "Success"}});
  conclusion_ = &TypeNamed(notification);
  // The pointer stays valid when more news is added, because push_back on a deque does not move
  // its elements.
  return *(conclusionFields_ = &news_.back().Fields);
}

Json& Act::Conclude(const std::string& notification, const std::string& field) {
  Notify(To::Me, notification, {{field, {{"Result", "Success"}}}});
  // Here `field` must name a record in the notification's type, since the later changes are
  // matched against that record's lists.
  conclusion_ = &FindField(TypeNamed(notification), field)->type.Record();
  return *(conclusionFields_ = &news_.back().Fields[field]);
}

void Act::After(double seconds, Work work) {
  // Captures the servers, the player and the town instead of this act, which may be gone by then.
  // The new act runs without an answer, so a refusal there is silent.
  plans_.emplace_back(seconds, [&servers = Servers, &me = Me, townId = TownId, work] {
    Act act(servers, me, townId);
    act.Run(work);
    act.Announce();
  });
}

void Act::Owe(double seconds, const std::string& deed, Json fields) {
  Json& debts = World.State["Debts"];
  debts_.push_back({{"No", NextNumber(debts, "No")},
                    {"At", Now().AddSeconds(seconds)},
                    {"Creditor", Me.Id()},
                    {"TownId", TownId},
                    {"Deed", deed},
                    {"Fields", std::move(fields)}});
  // The debt becomes part of the world's state, so it is kept or undone together with the rest of
  // the act. The copy in debts_ reaches the servers only through Announce.
  debts.push_back(debts_.back());
}

void Act::NotifyAfter(double seconds, const std::string& name, const Json& fields) {
  // The record is made now and not when it is due, so a wrong name or field shows up in the act
  // that plans it.
  plans_.emplace_back(seconds, [&sessions = Servers.Sessions, &me = Me, record = MakeRecord(TypeNamed(name), fields)] {
    sessions.Send(me, *record);
  });
}

}  // namespace sandbox
