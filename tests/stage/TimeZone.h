#pragma once

#include <cstdlib>
#include <ctime>

namespace Rivu {
// Another time zone on this device, until the end of a block.
class TimeZone {
public:
	// As the system writes zones: "EAST-9" is nine hours ahead of UTC.
	explicit TimeZone(const char *zone)
	{
		if(const char *systemZone = getenv("TZ"))
			before = systemZone;
		Set(zone);
	}

	~TimeZone() { Set(before ? before->c_str() : nullptr); }
	TimeZone(const TimeZone &) = delete;
	TimeZone &operator=(const TimeZone &) = delete;

private:
	static void Set(const char *zone)
	{
		if(zone)
			setenv("TZ", zone, 1);
		else
			unsetenv("TZ");
		tzset();
	}

	// None when the system's zone held.
	std::optional<Text> before;
};
}
