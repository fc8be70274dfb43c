#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The whole amount where the label has room for it, and its short form where not.
void ShowAmount(Ref<LabelBase> label, int64_t amount);
}
