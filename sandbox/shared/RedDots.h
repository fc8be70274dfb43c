#pragma once

#include "sandbox/Answer.h"
#include "sandbox/Registered.h"

namespace Rivu {
// The red dots on the client's buttons, which show that something waits there. Each has a name and a condition:
//
//     RED_DOT("gift", const Account &account, double now) { return !ServerDay::WasDoneToday(account, now, GIFT_DAY); }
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

	// As the client was last told.
	std::map<Text, bool> told;
	double nextCheckTime = 0;
};
}

#define RED_DOT(name, ...) REGISTERED(bool, (__VA_ARGS__), ::Rivu::RedDots::Register, name)
