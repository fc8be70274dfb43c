#pragma once

#include "sandbox/Answer.h"

namespace Rivu {
// The red dots on the client's buttons, which show that something waits there. Each has a name and a condition:
//
//     RED_DOT("gift", const Account &account, double now) { return !ServerDay::WasDoneToday(account, now, LAST_CLAIM); }
//
// The client gets the list when it asks for it, and from then on whenever a dot comes or goes.
class RedDots : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	using IsDue = bool (*)(const Account &account, double now);
	static bool Register(const char *name, IsDue isDue);

	bool IsShown(const Text &name) const;
	// All dots, and whether they are shown.
	Json ToJson() const;
	// From now on the client hears of dots that come and go.
	void BeginUpdates();
	void Update() override;

private:
	bool IsWaiting(const Text &name, IsDue isDue) const;

	std::map<Text, bool> shown;
	double nextCheckTime = 0;
};
}

#define RED_DOT(name, ...) RED_DOT_AS(name, __COUNTER__, __VA_ARGS__)
#define RED_DOT_AS(name, N, ...) RED_DOT_NAMED(name, N, __VA_ARGS__)
#define RED_DOT_NAMED(name, N, ...) \
	static bool IsDotDue##N(__VA_ARGS__); \
	[[maybe_unused]] static const bool isDotKnown##N = ::Rivu::RedDots::Register(name, &IsDotDue##N); \
	static bool IsDotDue##N(__VA_ARGS__)
