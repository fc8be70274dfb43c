// What tells a win is smaller when it is another player's, stands at his seat, and says whose it is: the middle of the table
// is for the own ones.
#pragma once

#include "Node.h"

namespace Rivu {
struct OthersWins {
	static constexpr float SMALL = 0.6f;
	static bool IsOthers(int seatId);
	// 1 for the own one.
	static float Size(int seatId);
	// Gold is for the own ones.
	static void MakeSilver(Ref<Lettering> sum);
	static void MakeSilver(Ref<Node> win, int seatId);
	// On the far side of his cannon, so far from its middle.
	static void TellWhose(Ref<Node> win, int seatId, float away);
	// The same for one whose clips set its size. It has no light of its own then, and its letters are silver. Who has taken the
	// place for it is itself, unless a show has. Without a distance his cannon tells whose it is.
	static void Put(Ref<Node> win, int seatId, Vec2 at, float away, Ref<Node> whoStands = nullptr);
};
}
