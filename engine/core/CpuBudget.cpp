#include "CpuBudget.h"

#include <time.h>

using namespace std;

namespace Engine {
namespace {
	constexpr double REFILL_RATE = 0.25, MIN_SHARE = 0.05;
	// Shorter turns count by the wall clock, since the processor's clock is slow to read.
	constexpr double SHORT_SECONDS = 0.002;
	constexpr int CALLS_PER_CHECK = 16;

	double Seconds(clockid_t clock)
	{
		timespec now;
		clock_gettime(clock, &now);
		return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
	}

	double Now() { return Seconds(CLOCK_MONOTONIC); }
	double Processor() { return Seconds(CLOCK_THREAD_CPUTIME_ID); }

	// When the processor's clock was last asked, and what it said.
	double asked = -1, told = 0;
}

CpuBudget &CpuBudget::All()
{
	static const Obj<CpuBudget> all = New<CpuBudget>();
	return *all;
}

CpuBudget::Turn::Turn(CpuBudget &owner) : owner(&owner), outer(exchange(current, this)), since(Now())
{
	if(since - asked > SHORT_SECONDS) {
		asked = since;
		told = Processor();
	}
	processor = told;
	// Many short turns are noticed, too.
	next = 0;
	unasked = 0;
}

CpuBudget::Turn::~Turn()
{
	double now = Now(), spent = Spent(now);
	if(!outer || isOver) {
		owner->Charge(*this, now, spent);
		All().Charge(*this, now, spent);
	}
	if(outer && isOver)
		outer->others += spent + others;
	else if(outer)
		outer->others += others;
	current = outer;
	next = 0;
}

double CpuBudget::Turn::Spent(double now) const
{
	double passed = now - since;
	return (passed < SHORT_SECONDS ? passed : min(passed, Processor() - processor)) - others;
}

// The budget does not refill while a script runs.
double CpuBudget::SecondsUsed(double since) const { return max(used - max(since - charged, 0.) * REFILL_RATE, 0.); }

void CpuBudget::Charge(const Turn &turn, double now, double spent)
{
	used = SecondsUsed(turn.since) + spent;
	charged = now;
}

bool CpuBudget::IsOver()
{
	if(!current || current->isOver)
		return current;
	unasked = CALLS_PER_CHECK;
	double now = Now();
	if(now < next)
		return false;
	Turn *outermost = current;
	while(outermost->outer)
		outermost = outermost->outer;
	double left = limit - All().SecondsUsed(outermost->since) - outermost->Spent(now);
	double share = limit * MIN_SHARE - current->Spent(now) - (current->outer ? 0 : current->owner->SecondsUsed(current->since));
	next = now + max(left, share);
	return current->isOver = max(left, share) <= 0;
}

void CpuBudget::Check()
{
	if(IsOver())
		throw LimitError("expected an end: it has run for too long");
}

void CpuBudget::Grant(double seconds)
{
	limit = seconds;
	All().used = 0;
}
}
