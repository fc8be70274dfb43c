// Limits the processor time of scripts, which come from outside and must not block frames. All scripts share a budget of one second,
// which refills at a quarter of the time that passes. When it is used up, every script is ended that has used more than a small share.
#pragma once

#include "Shared.h"

namespace Engine {
// A script ran for too long or used too much memory. Its caller should not call it again.
struct LimitError : Error {
	using Error::Error;
};

// The time that one page or template has used.
class CpuBudget : public Shared {
public:
	// A running call of a script. A call within another one counts for the outer script, unless the inner one has to be ended.
	class ScriptCall {
	public:
		explicit ScriptCall(CpuBudget &owner);
		ScriptCall(const ScriptCall &) = delete;
		~ScriptCall();

	private:
		friend class CpuBudget;
		double SecondsSpent(double now) const;

		Obj<CpuBudget> owner;
		ScriptCall *const outer;
		// When the call began, by the wall clock.
		double startTime;
		// The processor time that was used until then.
		double startProcessorTime;
		// The time of inner scripts that were ended, which this one does not pay.
		double unpaidSeconds = 0;
		bool isOver = false;
	};

	// Whether a script is running: then it has caused whatever happens now.
	static bool IsRunning() { return current; }
	// The budget that pays for the running script; none when no script runs.
	static const CpuBudget *RunningBudget() { return current ? current->owner.Get() : nullptr; }
	// Whether the running script has to end. Stays true until its call ends, so that no script can catch the error and go on.
	static bool IsOver();
	// Counts a step of the running script, and returns whether it has to end. Seldom reads the clock, so it is cheap.
	static bool CountStep() { return --stepsUntilCheck < 0 && IsOver(); }
	// Throws a LimitError when the script has to end.
	static void Check();

	// For tests: sets the budget, all of it unused.
	static void Grant(double seconds);

private:
	double SecondsUsed(double now) const;
	void Charge(const ScriptCall &call, double now, double spent);

	// The part of the budget that was used up to `lastChargeTime`.
	double usedSeconds = 0;
	double lastChargeTime = 0;

	static CpuBudget &OfAllScripts();
	static inline double limitSeconds = 1;
	static inline ScriptCall *current = nullptr;
	static inline int stepsUntilCheck = 0;
	// No script can reach its limit before this time.
	static inline double nextCheckTime = 0;
};
}
