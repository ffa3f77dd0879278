#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

// Converts records to and from JSON that people read and write: fields and values of enumerations by their names, dates
// as "2024-01-31T08:00:00", durations as "1.08:00:00", maps as objects in their order.
namespace engine::thrift {

class Record;

// Returns the same fields that Record::Write() would write.
nlohmann::ordered_json ToJson(const Record& record);

// Sets the fields that the JSON contains. Throws std::invalid_argument if the record has no such field or a value does
// not fit; the message begins with the place, as in "Records.7.Price: ...".
void FromJson(Record& record, const nlohmann::ordered_json& json);

// Like FromJson(), for JSON that an earlier version has written: fields and items that do not fit any more are skipped.
// Returns an error message for each of them.
std::vector<std::string> FromOldJson(Record& record, const nlohmann::ordered_json& json);

}  // namespace engine::thrift
