#include "HallGreeting.h"

#include "Inbox.h"
#include "SlotsDice.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/NewcomerGuide.h"

namespace Rivu {
namespace {
	// Whether the window of the free dice opens, and that of the dice that are sold. Clients read these names.
	struct DueThrows {
		bool free_flag = false, pay_flag = false;
		SAVED(free_flag, pay_flag);
	};
	const SavedValue<DueThrows> DUE_THROWS{"slotsDiceDue"};

	DueThrows FindDueThrows(const Account &account, double now, bool hasLetter)
	{
		// Players who did not begin here as newcomers have thrown already.
		const bool hasDice = account.IsNewcomer() || account.Find(TestSettings::DICE);
		const bool areDiceSold = account.IsNewcomer() ? Timetable::IsOpen(account, now, "golden_dice") : hasDice;

		const DiceState dice = account.Read(SlotsDice::STATE);
		const int64_t today = ServerDay::DayNumber(now);
		// When the dice were shown today and not thrown, the letter comes first.
		const bool isLetterFirst = hasLetter && dice.shownDay == today;
		const bool isOfferDue = areDiceSold && dice.paidThrowDay != today && dice.offeredDay != today;

		return {
			.free_flag = hasDice && dice.freeThrowDay != today && !isLetterFirst,
			.pay_flag = dice.boughtThrows || isOfferDue,
		};
	}
}

PREPARE("game_data", Sandbox &server)
{
	Account &account = server.account;
	const bool hasLetter = Inbox::IsDue(account, server.Now());
	account.Write(DUE_THROWS, NewcomerGuide::IsQuestionOpen(account) ? DueThrows() : FindDueThrows(account, server.Now(), hasLetter));
}

// Whether the hall may open with an offer.
DATA_VALUE("hallOffers", const Account &account, double now)
{
	const bool isGreeted = Inbox::IsDue(account, now) || account.Read(Saved::HALL_GREETED);
	const bool wereDiceShown = account.Read(SlotsDice::STATE).shownDay == ServerDay::DayNumber(now);
	return !isGreeted && (wereDiceShown || HallGreeting::HasRoomForLetter(account));
}

bool HallGreeting::HasRoomForLetter(const Account &account)
{
	const DueThrows due = account.Read(DUE_THROWS);
	return !NewcomerGuide::IsQuestionOpen(account) && !due.free_flag && !due.pay_flag;
}
}
