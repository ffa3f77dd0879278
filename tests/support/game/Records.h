#pragma once

#include "engine/thrift/Json.h"

#include <nlohmann/json.hpp>

#include <memory>
#include <string_view>

// Makes a record from JSON: RecordOf<Kivra::BarnItem>(R"({"BarnItemRef": 7, "BarnItemCount": 2})").
template <class Record>
std::shared_ptr<Record> RecordOf(std::string_view json = "{}") {
  auto record = std::make_shared<Record>();
  engine::thrift::FromJson(*record, nlohmann::ordered_json::parse(json));
  return record;
}

// Makes several records of one type from a JSON array.
template <class Record>
std::vector<std::shared_ptr<Record>> RecordsOf(std::string_view json) {
  std::vector<std::shared_ptr<Record>> records;
  for (const auto& entry : nlohmann::ordered_json::parse(json)) {
    records.push_back(std::make_shared<Record>());
    engine::thrift::FromJson(*records.back(), entry);
  }
  return records;
}
