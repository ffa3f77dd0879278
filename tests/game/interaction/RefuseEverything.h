#pragma once

#include "engine/thrift/RecordType.h"
#include "sandbox/Mischief.h"

// For Sandbox::Misbehave: refuses every request that can be refused, with the first error that its answer knows.
inline sandbox::Mischief RefuseEverything(const engine::thrift::RecordType& answer) {
  for (const engine::thrift::Field& field : answer.fields) {
    if (field.name != std::string_view("Result") || field.type.kind != engine::thrift::Kind::Enum) continue;
    for (const auto& result : field.type.Names().members) {
      if (result.value != 0) return {.Result = result.value};
    }
  }
  return {};
}
