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

// What goes wrong with an answer. Nothing does, unless a test asks for it.
struct Mischief {
  // A refusal: the answer holds this Result and nothing else.
  std::optional<int> Result;
  // Another record in the place of the answer.
  std::shared_ptr<const engine::thrift::Record> Instead;
  // Comes before the answer: a notification, say.
  std::shared_ptr<const engine::thrift::Record> Before;
  // These bytes in the place of the answer and all that belongs around it.
  std::string Bytes;
  // What the web servers call it: 404, 500.
  int Status = 0;
  // Seconds until the answer goes out, by the engine's clock.
  double Delay = 0;
  // No answer at all, and the connection stays.
  bool IsSilent = false;
  // The connection ends in the middle of the answer.
  bool IsCut = false;
};

using Mood = std::function<Mischief(const engine::thrift::RecordType& answer)>;

}  // namespace sandbox
