/*
 * Charges the time of scripts to two accounts, the owner's budget and that of all scripts. A
 * ScriptCall puts itself on top of a chain of nested calls and takes itself off at its end, so
 * calls have to end in reverse order. In between, IsOver compares the time spent with what is
 * left. The chain and the counters are static and without a lock, so scripts have to run on one
 * thread.
 */
#include "CpuBudget.h"

#include <time.h>

using namespace std;

namespace Engine {
namespace {
	// Seconds that come back in each second.
	constexpr double REFILL_RATE = 0.25;
	// The part of the budget that every script may use.
	constexpr double OWN_SHARE = 0.05;
	// Shorter calls count by the wall clock, since the processor's clock is slow to read.
	constexpr double MIN_MEASURED_SECONDS = 0.002;
	constexpr int STEPS_PER_CHECK = 16;

	double ReadClock(clockid_t clock)
	{
		timespec now;
		clock_gettime(clock, &now);
		return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
	}

	double WallTime() { return ReadClock(CLOCK_MONOTONIC); }
	double ProcessorTime() { return ReadClock(CLOCK_THREAD_CPUTIME_ID); }

	// What the processor's clock said, and when.
	struct ClockReading {
		double wallTime, processorTime;
	};
	optional<ClockReading> lastReading;
}

bool CpuBudget::IsOver()
{
	if(!current || current->isOver)
		return current;

	// The next 16 calls of CountStep do not look at the clock.
	stepsUntilCheck = STEPS_PER_CHECK;
	double now = WallTime();
	if(now < nextCheckTime)
		return false;

	ScriptCall *outermost = current;
	while(outermost->outer)
		outermost = outermost->outer;
	double sharedSecondsLeft = limitSeconds - OfAllScripts().SecondsUsed(outermost->startTime) - outermost->SecondsSpent(now);
	double ownSecondsLeft = limitSeconds * OWN_SHARE - current->SecondsSpent(now);
	if(!current->outer)
		ownSecondsLeft -= current->owner->SecondsUsed(current->startTime);

	// A script ends only when both are used up: with nothing left of the shared second, a page
	// that has used 0.03 of its 0.05 seconds may go on for 0.02. Processor time does not outrun
	// the wall clock, so no check is needed before then.
	double left = max(sharedSecondsLeft, ownSecondsLeft);
	nextCheckTime = now + left;
	current->isOver = left <= 0;
	return current->isOver;
}

CpuBudget::ScriptCall::ScriptCall(CpuBudget &owner) : owner(&owner), outer(exchange(current, this)), startTime(WallTime())
{
	// Calls that start within 2 milliseconds of a reading share it. It may be a little old, but
	// SecondsSpent never counts more than the wall clock shows.
	if(!lastReading || startTime - lastReading->wallTime > MIN_MEASURED_SECONDS)
		lastReading = {startTime, ProcessorTime()};
	startProcessorTime = lastReading->processorTime;
	// Many short calls are noticed, too.
	nextCheckTime = 0;
	stepsUntilCheck = 0;
}

CpuBudget::ScriptCall::~ScriptCall()
{
	double now = WallTime();
	double spent = SecondsSpent(now);
	if(!outer || isOver) {
		owner->Charge(*this, now, spent);
		OfAllScripts().Charge(*this, now, spent);
	}
	// An inner call that was ended has paid for itself. If it took 0.2 of the outer call's 0.5
	// seconds, the outer one pays 0.3.
	if(outer)
		outer->unpaidSeconds += unpaidSeconds + (isOver ? spent : 0);
	current = outer;
	nextCheckTime = 0;
}

double CpuBudget::ScriptCall::SecondsSpent(double now) const
{
	double passed = now - startTime;
	if(passed >= MIN_MEASURED_SECONDS)
		passed = min(passed, ProcessorTime() - startProcessorTime);
	return passed - unpaidSeconds;
}

void CpuBudget::Check()
{
	if(IsOver())
		throw LimitError("expected an end: it has run for too long");
}

void CpuBudget::Grant(double seconds)
{
	limitSeconds = seconds;
	OfAllScripts().usedSeconds = 0;
}

// After 0.6 used seconds, a pause of 2 seconds leaves 0.1. `now` may lie before the last charge,
// when an inner call was charged after the outer one began; then nothing refills.
double CpuBudget::SecondsUsed(double now) const { return max(usedSeconds - max(now - lastChargeTime, 0.) * REFILL_RATE, 0.); }

void CpuBudget::Charge(const ScriptCall &call, double now, double spent)
{
	// The budget does not refill while a script runs.
	usedSeconds = SecondsUsed(call.startTime) + spent;
	lastChargeTime = now;
}

CpuBudget &CpuBudget::OfAllScripts()
{
	static const Obj<CpuBudget> all = New<CpuBudget>();
	return *all;
}
}
