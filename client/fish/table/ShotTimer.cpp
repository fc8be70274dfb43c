#include "ShotTimer.h"

namespace Rivu {
bool ShotTimer::IsDue(float interval) const { return Time::RealTime() >= lastShotTime + double(interval); }

void ShotTimer::MarkShot(float interval)
{
	// A shot that comes later than this moves the whole rhythm: missed shots are not made up for.
	constexpr double MAX_DELAY_SECONDS = 0.05;
	double dueTime = lastShotTime + double(interval);
	double now = Time::RealTime();
	lastShotTime = now - dueTime < MAX_DELAY_SECONDS ? dueTime : now;
}
}
