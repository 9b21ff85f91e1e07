// Helpers for the JSON texts and debug lines of the SDK.
#pragma once
#include "engine/data/json.h"
#include "engine/device/native_bridge.h"

namespace CorvaneS::Internal::Utils {

// Stands for a secret in text forms and log lines.
inline constexpr const char* Mask = "***";

// Returns the value's JSON text as a bridge argument, or no text if there is no value.
engine::NativeValue ToJson(const engine::Json& value);
// Returns the value's JSON text, which is the literal null if there is no value.
std::string ToJsonOrNull(const engine::Json& value);
engine::Json Null();
engine::Json ListOf(const std::vector<std::string>& texts);

template <class T> engine::Json OrNull(const std::optional<T>& value) { return value ? engine::Json(*value) : Null(); }

// Returns a copy in which tokens, keys, passwords and session ids are masked, at any depth.
engine::Json MaskSecrets(const engine::Json& value);
// Lists an object's members as "key:***, ", for parameters that may all be secret.
std::string MaskedEntries(const engine::Json& object);

} // namespace CorvaneS::Internal::Utils
