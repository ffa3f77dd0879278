#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

// Records as JSON that people read and write: fields under their names, enumerations by the names of their values,
// dates as "2024-01-31T08:00:00", durations as "1.08:00:00", maps as objects in their order.
namespace engine::thrift {

class Record;

// Holds what would be written.
nlohmann::ordered_json ToJson(const Record& record);

// Sets what the JSON holds. Throws std::invalid_argument, which names the place as in "Records.7.Price: ...", for a
// field that the record lacks or a value that does not fit.
void FromJson(Record& record, const nlohmann::ordered_json& json);

// The same for what an earlier version has written: a field that does not fit any more is left out, and stands in the
// list that this returns.
std::vector<std::string> FromOldJson(Record& record, const nlohmann::ordered_json& json);

}  // namespace engine::thrift
