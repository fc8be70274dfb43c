/*
 * Refuses numbers beyond a limit of either sign; the limit itself still passes.
 */
#include "Limits.h"

#include "Error.h"

using namespace std;

namespace Engine {
int64_t Limits::RequireInRange(int64_t number, int64_t limit)
{
	if(number > limit || number < -limit)
		throw RangeError("a number beyond all reason: " + to_string(number));
	return number;
}
}
