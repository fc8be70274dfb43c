#pragma once

#include "Sandbox.h"

namespace Rivu {
// What a press at a slot machine was. Whoever counts such things hears of each, after the player has its result:
//
//     SPUN { At<Missions>().Count(spun); }
struct Spun {
	int gameId = 0;
	// The bet, what was paid of it (nothing for a free one), and what came back.
	int64_t bet = 0, paid = 0, won = 0;
	// Games of another kind that it has opened.
	int features = 0;

	// How much it counts for a task: "spin", "win", "bet", "feature", "gain" in coins, "big" wins.
	int64_t For(const Text &task) const;

	using Ear = void (*)(Sandbox &server, const Spun &spun);
	static bool Know(Ear ear);
	void Tell(Sandbox &server) const;

private:
	static std::vector<Ear> &Ears();
};
}

#define SPUN SPUN_AS(__COUNTER__)
#define SPUN_AS(N) SPUN_NAMED(N)
#define SPUN_NAMED(N) \
	namespace { \
	struct SpunEar##N { static void Hear(::Rivu::Sandbox &server, const ::Rivu::Spun &spun); }; \
	[[maybe_unused]] const bool hearsSpins##N = ::Rivu::Spun::Know(&SpunEar##N::Hear); \
	} \
	void SpunEar##N::Hear(::Rivu::Sandbox &server, const ::Rivu::Spun &spun)
