#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A beaten boss who is glad to pay, as the bundle "effect" shows him.
struct PayingBoss {
	// Sets the boss's picture in a "boss_himself" node.
	static void SetPicture(Ref<Node> boss, const Text &picture, int kind);
	// The friends in a "boss_cheer" node who come with this boss.
	static void CallFriends(Ref<Node> cheering, int kind);
	// The template of his land; empty when he has none.
	static Text LandOf(int kind);

	// Shows him, his friends and his land, for a reward from outside his show. Null when their bundle is missing.
	static Ref<Node> Show(Ref<Node> parent, int kind);
	// He cheers at both sides of a great sum.
	static void StandBeside(Ref<Node> crowd, int kind);
};
}
