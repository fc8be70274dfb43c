#pragma once

#include "Node.h"

namespace NS_SLOTS {
using namespace Engine;

struct SlotsUtils {
	// 999, 5K, 1.5K, 2M
	static Text FormatNum(int64_t num);
	static void ClearChildren(Ref<Node> node);
};
}
