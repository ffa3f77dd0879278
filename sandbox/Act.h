#pragma once

#include "sandbox/Json.h"
#include "sandbox/World.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace sandbox {

class Servers;

// Ends an act, with nothing changed. The answers of different features spell the same trouble differently, so this may
// name several results, as in "UnderflowCoin UnderflowMoney": the first that the answer knows is taken.
struct Refusal {
  std::string Results;
  // What the client did wrong. Empty when a sound client can run into it, too.
  std::string Complaint;
};

// One change of the world, made for a player: at their request, or unasked when its time has come. It happens as a
// whole or not at all, so code may change the state first and be refused later.
class Act {
 public:
  using Work = std::function<void(Act&)>;
  using Record = engine::thrift::Record;

  Act(Servers& servers, Player& player, std::int64_t townId);

  // Gives the answer; none when it is unasked. Then Announce() sends the notifications.
  std::shared_ptr<Record> Run(const Work& work, const engine::thrift::RecordType* answer = nullptr);
  void Announce();

  // A field of the request, which is 0 or empty when it was left out.
  int Asked(const std::string& field) const { return Number(Request, field); }
  const Json& AskedList(const std::string& field) const { return List(Request, field); }
  // Refused when it has more characters than that constant allows. Line breaks do not count.
  std::string AskedText(const std::string& field, const std::string& mostLength, const std::string& results) const;

  // What the player has run into: too few coins, a full barn.
  [[noreturn]] void Refuse(std::string results) const { throw Refusal{std::move(results), ""}; }
  // Whether the answer knows one of these results. What happens unasked has no answer.
  bool CanRefuse(const std::string& results) const { return !WordFor(results).empty(); }
  // What the client should have known better, which is a complaint too.
  void Require(bool isSo, const std::string& results, const std::string& complaint) const;
  // A row that the request names, and a thing of a list: refused as "BadCropRef" and "BadFarmNo" when there is none.
  const Json& Row(const std::string& table, int key) const;
  Json& Item(Json& list, const std::string& field, int number) const;
  // The player's town, for what they can only do while they are there.
  Json& Home() const;
  bool IsAtHome() const { return TownId == Me.Id(); }
  int Level() const { return Number(Bag["AvatarLevel"], "Level"); }
  void RequireLevel(int level) const;

  // Tells the player of a change, such as "TicketItemChangeCount": in the answer's list for it, else in the feature's
  // change notification. The change takes the fields that it has from `values`, which may well be the whole thing; one
  // that holds nothing but a record takes the thing as that.
  void Tell(const std::string& change, const Json& values);
  // The same for a change in the town, which everybody there is told of if a notification can carry it. A player who is
  // elsewhere finds it changed.
  void Show(const std::string& change, const Json& values);
  bool CanTell(const std::string& change) const;
  // Any other notification, after the answer.
  enum class To { Me, Others, Town };
  void Notify(To whom, const std::string& notification, Json fields);
  // For that player, wherever they are; it is lost on one who is not signed in.
  void Notify(const Player& player, const std::string& notification, Json fields);
  // The notification that follows a bare answer with its outcome. Gives its fields; Tell fills its lists of changes.
  Json& Conclude(const std::string& notification);
  // The same for one that has its outcome, and the lists, in a record of its own.
  Json& Conclude(const std::string& notification, const std::string& field);
  // Another act, as long as the player stays on this visit: for what would mean nothing without it.
  void After(double seconds, Work work);
  // What somebody owes the player: it is done in this town when its time has come, wherever the player is by then, and
  // after a new start, too. The deed is one of Answers::Later, which finds the fields in its request.
  void Owe(double seconds, const std::string& deed, Json fields = Json::object());
  // A notification or a route for the player that changes nothing, under the same condition.
  void NotifyAfter(double seconds, const std::string& name, const Json& fields);

  sandbox::Servers& Servers;
  sandbox::World& World;
  sandbox::Design& Design;
  Player& Me;
  Json& Bag;
  // Where the player is.
  const std::int64_t TownId;
  Json& Town;
  Json Request = Json::object();
  // The answer's fields, beside its result and its lists of changes.
  Json Answer = Json::object();

 private:
  struct News {
    To Whom;
    std::string Name;
    Json Fields;
    std::shared_ptr<Record> Made;
    const Player* Receiver = nullptr;  // of what is for one alone, when it is not the player
  };

  void NotifyOfChange(To whom, const std::string& change, const Json& values);
  // The first that the answer knows; empty when it knows none.
  std::string WordFor(const std::string& results) const;

  const engine::thrift::RecordType* answer_ = nullptr;
  std::deque<News> news_;
  // Where changes go by now, and what is written there.
  const engine::thrift::RecordType* conclusion_ = nullptr;
  Json* conclusionFields_ = nullptr;
  std::vector<std::pair<double, std::function<void()>>> plans_;
  std::vector<Json> debts_;
};

}  // namespace sandbox
