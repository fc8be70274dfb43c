#pragma once

#include "Node.h"

namespace NS_SLOTS {
using namespace Engine;

struct SlotsUtils : Shared {
	// 999, 5K, 1.5K, 2M
	static Text FormatNum(int64_t num);
	static void ClearChildren(Ref<Node> node);
	// Itself or the first active one below it that has this name; none when there is none.
	static Ref<Node> GetTransform(Ref<Node> check, const Text &name);
};
}
