/*
 * Adds up the time of the frames and destroys the whole node once the sum reaches the limit.
 */
#include "TimedNotice.h"

#include "client/View.h"

namespace Rivu {
void TimedNotice::OnEnable()
{
	// At 0 the exchange is skipped, so the first showing does not use up the one restart.
	if(shownSeconds > 0 && !std::exchange(isReadAnew, true))
		shownSeconds = 0;
}

void TimedNotice::OnFrame()
{
	shownSeconds += Time::StepTime();
	if(shownSeconds >= seconds)
		Destroy(node);
}

REFLECT(TimedNotice, Component) {}
}
