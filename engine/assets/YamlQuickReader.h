#pragma once

#include "Yaml.h"

namespace Engine {
// Reads the usual form of templates fast: maps in lines or in brackets. None for everything else, also for every mistake, which is left to
// the complete parser.
std::optional<Yaml> ReadYamlQuickly(const Text &text);
}
