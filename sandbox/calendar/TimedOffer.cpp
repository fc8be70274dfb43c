/*
 * Saves when an offer ends and later only lowers that end: 600 seconds from a start at 1000 give
 * 1600, also when asked again at 1200.
 */
#include "TimedOffer.h"

using namespace std;

namespace Rivu {
int64_t TimedOffer::EndTime(const Account &account, double now, const SavedValue<int64_t> &end, int64_t seconds)
{
	const int64_t latest = int64_t(now) + seconds;
	return account.Has(end) ? min(account.Read(end), latest) : latest;
}

int64_t TimedOffer::Start(Account &account, double now, const SavedValue<int64_t> &end, int64_t seconds)
{
	account.Write(end, EndTime(account, now, end, seconds));
	return account.Read(end);
}
}
