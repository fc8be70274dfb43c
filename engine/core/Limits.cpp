#include "Limits.h"

#include "CpuBudget.h"

using namespace std;

namespace Engine {
void Quota::CountRequest(double now)
{
	if(!CpuBudget::IsRunning())
		return;
	used = max(used - (now - exchange(since, now)) * most / seconds, 0.);
	if(used + 1 > most)
		throw RangeError("expected fewer requests");
	++used;
}
}
