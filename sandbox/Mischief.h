#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace engine::thrift {
class Record;
struct RecordType;
}  // namespace engine::thrift

namespace sandbox {

// What goes wrong with an answer. By default nothing does; only tests ask for it.
struct Mischief {
  // The answer is a refusal that holds only this Result.
  std::optional<int> Result;
  // This record is sent instead of the answer.
  std::shared_ptr<const engine::thrift::Record> Instead;
  // This record is sent before the answer, such as a notification.
  std::shared_ptr<const engine::thrift::Record> Before;
  // These bytes are sent instead of the whole answer, including its frame or headers.
  std::string Bytes;
  // The status of a web server's answer, such as 404 or 500. 0 leaves it as it is.
  int Status = 0;
  // Seconds until the answer is sent, by the engine's clock.
  double Delay = 0;
  // The answer is not sent, and the connection stays open.
  bool IsSilent = false;
  // The connection ends in the middle of the answer.
  bool IsCut = false;
};

using Mood = std::function<Mischief(const engine::thrift::RecordType& answer)>;

}  // namespace sandbox
