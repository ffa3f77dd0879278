/*
 * Ties record types to their wire ids by delegating to the engine: ToId() reads the id stored in
 * the type, GetHashCode() hashes text.
 */
#include "game/net/transport/MessageHash.h"

#include "engine/thrift/MessageId.h"
#include "engine/thrift/RecordType.h"

std::int32_t MessageHash::ToId(const engine::thrift::RecordType& type) { return type.messageId; }
std::int32_t MessageHash::GetHashCode(std::string_view text) { return engine::thrift::HashText(text); }
