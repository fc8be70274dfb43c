#include "Limits.h"

#include "CpuBudget.h"

using namespace std;

namespace Engine {
int64_t Limits::RequireInRange(int64_t number, int64_t most)
{
	if(number > most || number < -most)
		throw RangeError("a number beyond all reason: " + to_string(number));
	return number;
}

void Quota::CountRequest(double now)
{
	if(!CpuBudget::IsRunning())
		return;
	used = max(used - (now - exchange(countedTime, now)) * most / seconds, 0.);
	if(used + 1 > most)
		throw RangeError("expected fewer requests");
	++used;
}
}
