// What templates can refer to outside of themselves, beside templates and sounds.
#pragma once

#include "Class.h"

namespace Engine {
// A text, or any other file as it stands in its bundle.
struct TextAsset : Shared { Text name, text; };
// Graphics ask for pictures and faces by a name, which is this one.
struct SpriteAsset : Shared { Text name; };
struct FontAsset : Shared { Text name; };

// Finds one by its kind and its name. "ui_shop/gift" lies in another bundle, "gift" in the template's own.
using FindAsset = std::function<Obj<Shared>(const Class &kind, const Text &name)>;
}
