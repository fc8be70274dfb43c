#pragma once

#include "client/tables/Config.h"

namespace Rivu {
// The text of that key. Servers may refuse a request without a reason: then the player reads a general one.
inline Text TextOrRefusal(const Text &key) { return Config::Str(key.empty() ? "string_fail_exception" : key); }
}
