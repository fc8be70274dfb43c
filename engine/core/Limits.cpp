#include "Limits.h"

#include "CpuBudget.h"

using namespace std;

namespace Engine {
int64_t Limits::RequireInRange(int64_t number, int64_t limit)
{
	if(number > limit || number < -limit)
		throw RangeError("a number beyond all reason: " + to_string(number));
	return number;
}

void Quota::CountRequest(double now)
{
	if(!CpuBudget::IsRunning())
		return;
	used = max(used - (now - exchange(countedTime, now)) * maxRequests / seconds, 0.);
	if(used + 1 > maxRequests)
		throw RangeError("expected fewer requests");
	++used;
}
}
