#pragma once

#include "Node.h"

namespace NS_SLOTS {
using namespace Engine;

struct SlotsUtils {
	// 999, 5K, 1.5K, 2M
	static Text FormatNum(int64_t num);
	static void ClearChildren(Ref<Node> node);
	// The node itself or one below it, as far as these are shown.
	static Ref<Node> GetTransform(Ref<Node> check, const Text &name);
};
}
