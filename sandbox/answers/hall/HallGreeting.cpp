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
	// Whether the client opens the window of the free dice, and that of the dice that are sold. It reads these names.
	struct DiceWindows {
		bool free_flag = false, pay_flag = false;
		SAVED(free_flag, pay_flag);
	};

	// As the last "game_data" has told the client, which keeps to it until the next one.
	const SavedValue<DiceWindows> TOLD_DICE_WINDOWS{"toldDiceWindows"};

	DiceWindows DueWindows(const Account &account, double now, bool hasMail)
	{
		// Players who did not begin here as newcomers have thrown already.
		const bool mayThrow = account.IsNewcomer() || account.Find(TestSettings::DICE);
		const bool mayBuyThrows = account.IsNewcomer() ? Timetable::IsOpen(account, now, "golden_dice") : mayThrow;

		const DiceState dice = account.Read(Saved::SLOTS_DICE);
		const int64_t today = ServerDay::DayNumber(now);
		// When the dice were shown today and not thrown, the mail comes first.
		const bool isMailFirst = hasMail && dice.shownDay == today;
		const bool isOfferDue = mayBuyThrows && dice.paidThrowDay != today && dice.offeredDay != today;

		return {
			.free_flag = mayThrow && dice.freeThrowDay != today && !isMailFirst,
			.pay_flag = dice.boughtThrows || isOfferDue,
		};
	}
}

PREPARE("game_data", Sandbox &server)
{
	Account &account = server.account;
	const bool hasMail = Inbox::IsDue(account, server.Now());
	account.Write(TOLD_DICE_WINDOWS, NewcomerGuide::IsQuestionOpen(account) ? DiceWindows() : DueWindows(account, server.Now(), hasMail));
}

// Whether the hall may open with an offer.
DATA_VALUE("hallOffers", const Account &account, double now)
{
	const bool isGreeted = Inbox::IsDue(account, now) || account.Read(Saved::HALL_GREETED);
	const bool wereDiceShown = account.Read(Saved::SLOTS_DICE).shownDay == ServerDay::DayNumber(now);
	return !isGreeted && (wereDiceShown || HallGreeting::HasRoomForMail(account));
}

bool HallGreeting::HasRoomForMail(const Account &account)
{
	const DiceWindows told = account.Read(TOLD_DICE_WINDOWS);
	return !NewcomerGuide::IsQuestionOpen(account) && !told.free_flag && !told.pay_flag;
}
}
