/*
 * Charges a script's request to an allowance that refills evenly with time.
 */
#include "Quota.h"

#include "CpuBudget.h"
#include "Error.h"

using namespace std;

namespace Engine {
void Quota::CountRequest(double now)
{
	if(!CpuBudget::IsRunning())
		return;

	const double passedSeconds = now - countedTime;
	countedTime = now;
	// With 10 requests per 5 seconds, 2 seconds give back 4.
	used = max(used - passedSeconds * maxRequests / seconds, 0.);
	if(used + 1 > maxRequests)
		throw RangeError("expected fewer requests");
	++used;
}
}
