// Assets that templates can refer to, besides other templates and sounds.
#pragma once

#include "engine/reflect/Class.h"

namespace Engine {
// A text, or any other file as it stands in its bundle.
struct TextAsset : Shared {
	Text name, text;
};

// Graphics ask for sprites and fonts by these names.
struct SpriteAsset : Shared {
	Text name;
};

struct FontAsset : Shared {
	Text name;
};

// Loads an asset by its kind and name, none when there is none. "ui_shop/gift" lies in another bundle, "gift" in the template's own.
using LoadAsset = std::function<Obj<Shared>(const Class &kind, const Text &name)>;
}
