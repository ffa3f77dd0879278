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

// Thrown to refuse a request, which then changes nothing. Different answers have different names for the same reason,
// so Results may list several, as in "UnderflowCoin UnderflowMoney". The first one that the answer knows is taken.
struct Refusal {
  std::string Results;
  // What the client did wrong. Empty if a correct client can run into this refusal, too.
  std::string Complaint;
};

// One change of the world for one player, at their request or at a planned time. It happens as a whole or not at all,
// so code may change the state first and refuse later.
class Act {
 public:
  using Work = std::function<void(Act&)>;
  using Record = engine::thrift::Record;

  Act(Servers& servers, Player& player, std::int64_t townId);

  // Runs `work` and returns the answer, or nullptr if `answer` is nullptr. Call Announce() afterwards to send the
  // notifications.
  std::shared_ptr<Record> Run(const Work& work, const engine::thrift::RecordType* answer = nullptr);
  void Announce();

  // Returns a field of the request. It is 0 or an empty list if the request left it out.
  int Asked(const std::string& field) const { return Number(Request, field); }
  const Json& AskedList(const std::string& field) const { return List(Request, field); }
  // Refuses the request if the text has more characters than the constant `mostLength` allows. Line breaks do not
  // count.
  std::string AskedText(const std::string& field, const std::string& mostLength, const std::string& results) const;

  // Refuses the request for a reason that a player can run into, such as too few coins or a full barn.
  [[noreturn]] void Refuse(std::string results) const { throw Refusal{std::move(results), ""}; }
  // Whether the answer knows one of these results. Always false for an act without a request, which has no answer.
  bool CanRefuse(const std::string& results) const { return !WordFor(results).empty(); }
  // Refuses the request and notes a complaint if `isSo` is false. For mistakes that a correct client does not make.
  void Require(bool isSo, const std::string& results, const std::string& complaint) const;
  // These return a row of a design table, or an item of a list. They refuse the request if there is none, with
  // "BadCropRef" or "BadFarmNo", for example.
  const Json& Row(const std::string& table, int key) const;
  Json& Item(Json& list, const std::string& field, int number) const;
  // Returns the player's own town. Refuses the request if the player is elsewhere.
  Json& Home() const;
  bool IsAtHome() const { return TownId == Me.Id(); }
  int Level() const { return Number(Bag["AvatarLevel"], "Level"); }
  void RequireLevel(int level) const;

  // Tells the player of a change, such as "TicketItemChangeCount": in the answer if it has a list for such changes,
  // else in a notification. Fields of `values` that the change does not have are left out. If the change has only one
  // field, `values` may also be the value of that field.
  void Tell(const std::string& change, const Json& values);
  // Like Tell, for a change that is seen in the town: the others there are told, too, if a notification can carry it.
  // If the player has left the town, only the others are told.
  void Show(const std::string& change, const Json& values);
  bool CanTell(const std::string& change) const;
  // Sends a notification to the player, to the others in the town, or to all of them, after the answer.
  enum class To { Me, Others, Town };
  void Notify(To whom, const std::string& notification, Json fields);
  // Sends a notification to `player`, wherever they are. It is lost if they are not signed in.
  void Notify(const Player& player, const std::string& notification, Json fields);
  // Adds a notification with the outcome, for requests whose answer does not hold it. Returns the notification's
  // fields. From then on, Tell writes into its lists of changes.
  Json& Conclude(const std::string& notification);
  // Like the above, for a notification that has the outcome and the lists in the record `field`.
  Json& Conclude(const std::string& notification, const std::string& field);
  // Runs `work` as another act after this many seconds, unless the player has left the town by then. Use Owe for what
  // has to happen in any case.
  void After(double seconds, Work work);
  // Does `deed` for the player in this town after this many seconds, wherever the player is by then, and even if the
  // servers were restarted. The deed must have been added with Answers::Later(). It finds `fields` in its request.
  void Owe(double seconds, const std::string& deed, Json fields = Json::object());
  // Sends the player a notification or a route after this many seconds, unless they have left the town by then.
  void NotifyAfter(double seconds, const std::string& name, const Json& fields);

  sandbox::Servers& Servers;
  sandbox::World& World;
  sandbox::Design& Design;
  Player& Me;
  Json& Bag;
  // The town in which the player acts.
  const std::int64_t TownId;
  Json& Town;
  Json Request = Json::object();
  // The fields of the answer. Its result and its lists of changes are filled in by this class.
  Json Answer = Json::object();

 private:
  struct News {
    To Whom;
    std::string Name;
    Json Fields;
    std::shared_ptr<Record> Made;
    const Player* Receiver = nullptr;  // the player to tell; nullptr stands for `Me`
  };

  void NotifyOfChange(To whom, const std::string& change, const Json& values);
  // Returns the first of these results that the answer knows, or an empty string.
  std::string WordFor(const std::string& results) const;

  const engine::thrift::RecordType* answer_ = nullptr;
  std::deque<News> news_;
  // Set by Conclude: the record that takes the changes from then on, and its fields.
  const engine::thrift::RecordType* conclusion_ = nullptr;
  Json* conclusionFields_ = nullptr;
  std::vector<std::pair<double, std::function<void()>>> plans_;
  std::vector<Json> debts_;
};

}  // namespace sandbox
