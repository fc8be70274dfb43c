#pragma once

#include "Answer.h"

namespace Rivu {
// Counts what waits for the player, by the names that red dots have:
//
//     RED_DOT("magicbox") { return Today(books, now).turns; }
//
// The client is told when it asks, and from then on whenever a dot comes or goes.
class RedDots : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	using Count = int (*)(const Books &books, double now);
	static bool Know(const char *name, Count count);

	bool IsDue(const Text &name) const;
	// All dots, and whether they are shown.
	Json Tell();
	void Update() override;

private:
	bool Waits(const Text &name, Count count) const;

	std::map<Text, bool> told;
	double due = 0;
};
}

#define RED_DOT(name) RED_DOT_AS(name, __COUNTER__)
#define RED_DOT_AS(name, N) RED_DOT_NAMED(name, N)
#define RED_DOT_NAMED(name, N) \
	namespace { \
		struct Notice##N { \
			static int Count(const ::Rivu::Books &books, double now); \
		}; \
		[[maybe_unused]] const bool isNoticed##N = ::Rivu::RedDots::Know(name, &Notice##N::Count); \
	} \
	int Notice##N::Count([[maybe_unused]] const ::Rivu::Books &books, [[maybe_unused]] double now)
