/*
 * Keeps the player's mails in the account, the oldest first, and apart from them a mark for each
 * thing done with a mail. SettleMail runs when game data is prepared and when the day changes:
 * registered writers add mails, events are renewed, and then the list is trimmed. Gifts are paid
 * by PayGifts, which marks the mail as emptied.
 */
#include "Mailbox.h"

#include "EventRuns.h"
#include "engine/core/DateTime.h"
#include "engine/core/Format.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	// The id of the newest mail to the player. No id is used again, as clients may still ask for a mail that is gone.
	const SavedValue<int> LAST_MAIL_ID{"lastMailId", 99};

	// Mails of players who have been here for a while.
	const SavedMail FIRST_MAILS[]{
		{
			.id = 1,
			.from = "System",
			.time = "2026-12-01 10:00:00",
			.text = "string_letter_welcome",
			.gifts = Account::Rewards({{CurrencyId::COINS, 5000}}),
		},
		{
			.id = 2,
			.from = "System",
			.time = "2026-11-28 08:30:00",
			.text = Texts::Format("购买{0}点券，获得{1}张点券", {60, 66}),
		},
		{
			.id = 3,
			.kind = Mailbox::PLAYER,
			.from = "Player2",
			.time = "2026-11-30 19:12:00",
			.text = "Thanks for the game last night!",
		},
	};

	// Whether the player has done that with the mail.
	SavedValue<bool> SavedMark(int mailId, Mailbox::Mark mark)
	{
		switch(mark) {
			case Mailbox::OPENED: return {"openedMail" + to_string(mailId)};
			case Mailbox::EMPTIED: return {"emptiedMail" + to_string(mailId)};
			case Mailbox::DELETED: return {"deletedMail" + to_string(mailId)};
		}
		throw RangeError("no such mark");
	}

	// Ids are not used again, so marks left behind by a removed mail would stay in the account for
	// good.
	void RemoveMarks(Account &account, const SavedMail &mail)
	{
		for(Mailbox::Mark mark : {Mailbox::OPENED, Mailbox::EMPTIED, Mailbox::DELETED})
			account.Remove(SavedMark(mail.id, mark));
	}

	// Removes the oldest mails when there are too many, except those with gifts. When a player has sent the same mail several times,
	// only the newest stays.
	void RemoveOldMails(Account &account, double now)
	{
		vector<SavedMail> mails = account.Read(Mailbox::MAILS);
		const size_t before = mails.size();
		auto removeIf = [&](auto isOver) {
			erase_if(mails, [&](const SavedMail &mail) {
				if(!isOver(mail))
					return false;
				RemoveMarks(account, mail);
				return true;
			});
		};

		// Later mails overwrite earlier ones, so each sender and text ends up with the id of its
		// newest mail.
		map<pair<Text, Text>, int> newest;
		for(const SavedMail &mail : mails)
			newest[{mail.from, mail.text}] = mail.id;
		// Gifts protect a mail from removal as a repetition, but not once it has expired or been
		// deleted.
		removeIf([&](const SavedMail &mail) {
			const bool isRepeated = mail.kind == Mailbox::PLAYER && mail.gifts.IsEmpty() && newest.at({mail.from, mail.text}) != mail.id;
			const bool hasExpired = mail.expiryTime && now >= double(*mail.expiryTime);
			return isRepeated || hasExpired || Mailbox::IsMarked(account, mail, Mailbox::DELETED);
		});

		for(SavedMail::Kind kind : {Mailbox::SYSTEM, Mailbox::PLAYER}) {
			// With three mails too many, the three oldest without gifts go. The countdown comes
			// last in the condition, so mails that stay for another reason do not use it up. A
			// negative surplus removes nothing. When too many mails have gifts, the list stays
			// above the limit.
			int64_t surplus = ranges::count(mails, kind, &SavedMail::kind) - Mailbox::MAX_MAILS;
			removeIf([&](const SavedMail &mail) { return mail.kind == kind && !Mailbox::HasGifts(account, mail) && surplus-- > 0; });
		}

		if(mails.size() != before)
			account.Write(Mailbox::MAILS, mails);
	}

	// A multimap, as several writers may depend on the same saved value.
	multimap<Text, Mailbox::Writer> &Writers()
	{
		static multimap<Text, Mailbox::Writer> writers;
		return writers;
	}

	// Writes the mails of each new day.
	class DailyMail : public ServerFeature {
	public:
		using ServerFeature::ServerFeature;

		void Update() override
		{
			const int64_t today = ServerDay::DayNumber(server.Now());
			if(day == today)
				return;
			day = today;
			Mailbox::SettleMail(server);
		}

	private:
		// Starts with the current day, because mail is already settled when the feature starts.
		// The first update that acts is the one after a change of day.
		int64_t day = ServerDay::DayNumber(server.Now());
	};
}

SavedMail Mailbox::WriteMail(Account &account, double now, Kind kind, const Text &from, const Text &text, const Json &gifts,
	optional<int> days)
{
	vector<SavedMail> mails = account.Read(Mailbox::MAILS);
	// The first mail gets id 100, well clear of the fixed mails 1 to 3, whose marks are stored
	// under the same names. The last mail in the list counts too, in case its id is higher than
	// the stored one.
	const int id = 1 + max(account.Read(LAST_MAIL_ID), mails.empty() ? 0 : mails.back().id);
	account.Write(LAST_MAIL_ID, id);

	// Expiry is counted from the moment of writing, not from the start of a day: 3 days are three
	// times DAY_SECONDS from now. Without `days` the mail does not expire.
	mails.push_back({
		.id = id,
		.kind = kind,
		.from = from,
		.time = DateTime::Local(now).Format("yyyy-MM-dd HH:mm:ss"),
		.text = text,
		.gifts = gifts,
		.expiryTime = days ? optional(int64_t(now) + *days * ServerDay::DAY_SECONDS) : nullopt,
	});
	account.Write(Mailbox::MAILS, mails);
	return mails.back();
}

void Mailbox::SendPaidMail(Sandbox &server, const Text &from, const Text &text, const Json &gifts)
{
	Account &account = server.account;
	const SavedMail mail = WriteMail(account, server.Now(), SYSTEM, from, text, gifts);
	// Read again, since WriteMail has just stored a list that includes the new mail. Its id spares
	// it from the removal below.
	vector<SavedMail> mails = account.Read(Mailbox::MAILS);
	// Only the last mail with the same text is kept.
	erase_if(mails, [&](const SavedMail &other) {
		const bool isReplaced = other.text == text && other.id != mail.id;
		if(isReplaced)
			RemoveMarks(account, other);
		return isReplaced;
	});
	account.Write(Mailbox::MAILS, mails);
	SetMark(account, mail, OPENED);

	Json result{{"action", "receive"}, {"code", 0}, {"text", text}};
	result.Merge(PayGifts(account, mail));
	server.Send("message", result);
}

// Counts of zero are left out, and when nothing remains no mail is written.
void Mailbox::WriteUnclaimed(Account &account, double now, const Text &from, const Account::Counts &itemCounts, const Text &text)
{
	Json gifts = Json::Array();
	for(const auto &[itemId, count] : itemCounts) {
		if(count)
			gifts.Append(Account::Reward{itemId, count});
	}
	if(gifts.Size())
		WriteMail(account, now, SYSTEM, from, text, gifts);
}

vector<SavedMail> Mailbox::VisibleMails(const Account &account)
{
	vector<SavedMail> mails = account.Read(MAILS);
	ranges::reverse(mails);
	// The fixed mails are not part of the saved list, so they are added here behind the newer
	// ones. Deleting one can only set its mark, which the filter below respects.
	if(!account.IsNewcomer())
		mails.insert(mails.end(), begin(FIRST_MAILS), end(FIRST_MAILS));
	erase_if(mails, [&](const SavedMail &mail) { return IsMarked(account, mail, DELETED); });
	return mails;
}

// Only the presence of the mark counts, not its value, so a mark is taken back by removing it.
bool Mailbox::IsMarked(const Account &account, const SavedMail &mail, Mark mark) { return account.Has(SavedMark(mail.id, mark)); }
void Mailbox::SetMark(Account &account, const SavedMail &mail, Mark mark) { account.Write(SavedMark(mail.id, mark), true); }

// Pays at each call, even if the mail is already marked as emptied, so callers have to check that
// first.
Json Mailbox::PayGifts(Account &account, const SavedMail &mail)
{
	SetMark(account, mail, EMPTIED);
	account.AddRewards(mail.gifts);
	return {{"msgid", mail.id}, {"rewards", mail.gifts}};
}

void Mailbox::SettleMail(Sandbox &server)
{
	// Writers come before the renewal, so that they can still read the values of a run that is
	// over. Old mails are removed last, so that the new ones count towards the limit.
	for(const auto &[savedName, write] : Writers()) {
		if(server.account.SavedValues().Has(savedName))
			write(server);
	}
	EventRuns::Renew(server);
	RemoveOldMails(server.account, server.Now());
}

// The result is always true; it lets a registration serve as the initialiser of a static variable.
bool Mailbox::RegisterWriter(const Text &savedName, Writer writer)
{
	Writers().emplace(savedName, writer);
	return true;
}

PREPARE("game_data", Sandbox &server)
{
	server.Start<DailyMail>();
	Mailbox::SettleMail(server);
}
}
