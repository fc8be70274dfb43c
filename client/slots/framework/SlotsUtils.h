#pragma once

#include "engine/scene/Node.h"

namespace NS_SLOTS {
// Small helpers for the machines and their quests.
struct SlotsUtils : Shared {
	// Writes "999", "5K", "1.5K" or "2M".
	static Text FormatNum(int64_t amount);
	static void ClearChildren(Ref<Node> node);
	// Shows one page and hides the others. The first one follows the last; returns the index of the page.
	static int ShowPage(const SharedList<Ref<Node>> &pages, int index);
	// The node itself, or its first active descendant with this name; null when there is none.
	static Ref<Node> GetTransform(Ref<Node> root, const Text &name);
};
}
