#pragma once

#include "Sandbox.h"

namespace Rivu {
// One spin at a slot machine. Features that count spins hear of it after the client has its result:
//
//     SPUN { At<Missions>().Count(spun); }
struct Spun {
	int gameId = 0;
	// The bet, how much of it was paid (0 for a free spin), and the win.
	int64_t bet = 0, paid = 0, won = 0;
	// How many features the spin has opened.
	int features = 0;

	// How much the spin counts for a task: "spin", "win", "bet", "feature", "gain" in coins, "big" wins.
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
		struct SpunEar##N { \
			static void Hear(::Rivu::Sandbox &server, const ::Rivu::Spun &spun); \
		}; \
		[[maybe_unused]] const bool hearsSpins##N = ::Rivu::Spun::Know(&SpunEar##N::Hear); \
	} \
	void SpunEar##N::Hear(::Rivu::Sandbox &server, const ::Rivu::Spun &spun)
