#pragma once

#include "Answer.h"

namespace Rivu {
// Counts what waits for the player, by the names that red dots have. A dot shows while its count is above 0:
//
//     RED_DOT("magicbox") { return Today(account, now).turns; }
//
// The client is told when it asks, and from then on whenever a dot comes or goes.
class RedDots : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	using Count = int (*)(const Account &account, double now);
	static bool Register(const char *name, Count count);

	bool IsShown(const Text &name) const;
	// All dots, and whether they are shown.
	Json ToJson() const;
	// From now on the client hears of dots that come and go.
	void BeginUpdates();
	void Update() override;

private:
	bool IsWaiting(const Text &name, Count count) const;

	std::map<Text, bool> shown;
	double nextCheckTime = 0;
};
}

#define RED_DOT(name) RED_DOT_AS(name, __COUNTER__)
#define RED_DOT_AS(name, N) RED_DOT_NAMED(name, N)
#define RED_DOT_NAMED(name, N) \
	namespace { \
		struct RedDot##N { \
			static int Count(const ::Rivu::Account &account, double now); \
		}; \
		[[maybe_unused]] const bool isRegistered##N = ::Rivu::RedDots::Register(name, &RedDot##N::Count); \
	} \
	int RedDot##N::Count([[maybe_unused]] const ::Rivu::Account &account, [[maybe_unused]] double now)
