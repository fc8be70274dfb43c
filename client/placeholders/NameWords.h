#pragma once

#include "engine/core/Texts.h"

// What the words in a name tell about a part or a method.
namespace Rivu::NameWords {
// Whether one of these, in small letters, is a part of the name.
bool ContainsAny(const Text &name, std::initializer_list<const char *> words);
// Turns "OnBtnCollectAll" and "btn_collect_all" into "Collect all".
Text ToCaption(const Text &name);
// Turns "Collect all" into "CollectAll".
Text ToPascalCase(const Text &caption);
}
