/*
 * Offers a mail with coins for each of the last three days and pays each one once. No mail is
 * stored: the list is worked out from the clock, the timetable and the account, which keeps a flag
 * for each claimed day and the day of the last showing. The same list serves the message that is
 * sent unasked, the answer to the client and the claim, so a mail can be claimed only while it
 * would be listed.
 */
#include "Inbox.h"

#include "engine/core/DateTime.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	// How many days mails are kept.
	constexpr int KEPT_DAYS = 3;
	// The day on which the mail was last shown by itself.
	const SavedValue<int64_t> INBOX_SHOWN_DAY{"inboxShownDay"};

	int64_t CoinsOfMail(const Account &account) { return Relics::WithRewardBonus(account, Economy::ScaledGift(account, 10'000)); }

	constexpr const char *INBOX_CLAIM = "inboxClaim";
	// Whether the coins of that day's mail were claimed.
	SavedValue<bool> SavedClaim(int64_t day) { return {INBOX_CLAIM + to_string(day)}; }

	// Mails that are gone need no claim. Those in messages/ have small numbers, and stay.
	void ForgetOldClaims(Account &account, int64_t today)
	{
		// Tells day numbers from the small ids. Other saved names parse as 0 and so are kept, too.
		// If today is 20000, claims up to 19997 go, and 19998 is the oldest that MailsToJson still
		// asks about.
		constexpr int64_t FIRST_DAY = 365;
		const Json saved = account.SavedValues();
		for(const auto &[name, value] : saved.Members()) {
			const int64_t day = name.starts_with(INBOX_CLAIM) ? Texts::ParseInt64(name.substr(strlen(INBOX_CLAIM))).value_or(0) : 0;
			if(day >= FIRST_DAY && day <= today - KEPT_DAYS)
				account.Remove(SavedClaim(day));
		}
	}

	// With a PlayerDay of 2, the mails of today and yesterday can exist, but not the one before.
	// The timetable is asked about the same hour on the mail's own day.
	bool HasMail(const Account &account, double now, int64_t day)
	{
		const int64_t daysAgo = ServerDay::DayNumber(now) - day;
		// Claimed mails are gone on the next day.
		return Timetable::PlayerDay(account, now) > daysAgo &&
			Timetable::IsOpen(account, now - double(daysAgo * ServerDay::DAY_SECONDS), "inbox") &&
			(!daysAgo || !account.Has(SavedClaim(day)));
	}

	// The id of a mail is the number of its day.
	Json MailsToJson(const Account &account, double now)
	{
		Json list = Json::Array();
		for(int64_t today = ServerDay::DayNumber(now), day = today; day > today - KEPT_DAYS; --day) {
			if(HasMail(account, now, day)) {
				list.Append({
					{"id", day},
					{"gameid", FISH_GAME},
					{"from", "System"},
					{"text", to_string(CoinsOfMail(account))},
					{"slot_mail_type", 1},
					{"isReceived", int(account.Has(SavedClaim(day)))},
					{"time", DateTime::Local(double(day * ServerDay::DAY_SECONDS)).Format("yyyy-MM-dd HH:mm:ss")},
				});
			}
		}

		return {
			{"readid", 0},
			{"msgCnt", list.Size()},
			{"recvCnt", list.Size()},
			{"list", list},
		};
	}

	Json InboxToJson(const Account &account, double now)
	{
		return {{"recharge_double_bonus", false}, {"mail_box_info", MailsToJson(account, now)}};
	}
}

bool Inbox::IsDue(const Account &account, double now)
{
	const bool isOpen = Timetable::AppliesTo(account) && Timetable::IsOpen(account, now, "inbox");
	if(!isOpen || account.Read(Saved::HALL_GREETED))
		return false;
	// A claim counts as well as a showing, since the player can open the inbox and claim before
	// the mail is shown by itself.
	return !ServerDay::WasDoneToday(account, now, INBOX_SHOWN_DAY) && !account.Has(SavedClaim(ServerDay::DayNumber(now)));
}

// Does not ask HallGreeting::HasRoomForMail; that is up to the caller. Repeated calls are
// harmless, as the first one makes IsDue false for the rest of the day.
void Inbox::SendDueMail(Sandbox &server)
{
	if(!IsDue(server.account, server.Now()))
		return;
	ServerDay::MarkDone(server.account, server.Now(), INBOX_SHOWN_DAY);
	// Once IsDue is false, this flag is what keeps "hallOffers" from opening an offer on top of
	// the mail.
	server.account.Write(Saved::HALL_GREETED, true);

	const Json info = InboxToJson(server.account, server.Now());
	server.Send("slot_inbox", {{"action", "get_info"}, {"userId", Account::USER_ID}, {"info", info}});
}

ANSWER("slot_inbox_get_info") { Reply({{"userId", USER_ID}, {"info", InboxToJson(account, Now())}}); }

ANSWER("slot_inbox_receive")
{
	const Text id = params.At("msgid").ToText();
	const Json example = server.ExampleMessage("slot_inbox_get_info").At("result").At("info").At("mail_box_info");

	// The mails in messages/ can be claimed, too.
	for(const Json &mails : {MailsToJson(account, Now()), example}) {
		for(const Json &mail : mails.At("list").Items()) {
			const SavedValue<bool> claimed = SavedClaim(mail.At("id").As<int64_t>());
			if(mail.At("id").ToText() != id || account.Has(claimed))
				continue;
			account.Write(claimed, true);
			ForgetOldClaims(account, ServerDay::DayNumber(Now()));
			// The sum is read from the list built for this claim, so it follows the account as it
			// is now, not as it was when the mail was shown.
			account.Add(CurrencyId::COINS, mail.At("text").As<int64_t>());
			return Reply(Json::Object());
		}
	}
	// Reached when the id is unknown, too old or already claimed.
	Refuse();
}
}
