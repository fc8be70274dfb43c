/*
 * Keeps wins that are not paid out yet in the account, sorted by source, and turns them into mails
 * when they have to be paid. Set replaces the entry of one source, Of reads it, and MailToPlayer
 * takes entries out and hands them to SendMails. MailItems uses the same mails without touching
 * the saved entries.
 */
#include "UnpaidWins.h"

#include "sandbox/shared/Mailbox.h"

using namespace std;

namespace Rivu {
namespace {
	using Source = UnpaidWins::Source;

	// The text of the mail. A prize that was shown at the table is called so, and a card that was not fired comes back.
	const char *MailFor(Source source, int itemId)
	{
		if(source == UnpaidWins::BEAST_PRIZE)
			return "string_beast_prize";
		return ItemId::IsItem(itemId) ? "string_not_fired" : "string_left_at_table";
	}

	struct UnpaidItems {
		map<Source, Account::Counts> bySource;

		void Read(const Json &in)
		{
			for(const auto &[name, itemCounts] : in.Members()) {
				// A name that is not in the list is skipped, and the next Write leaves it out.
				const auto source = ranges::find(NAMES, string_view(name));
				if(source == end(NAMES))
					continue;
				// The position in NAMES is the value of the enum: "cards" at index 2 becomes
				// CARDS. Both must keep the same order.
				bySource[Source(source - begin(NAMES))] = Account::ReadCounts(itemCounts);
			}
		}

		Json Write() const
		{
			Json out = Json::Object();
			for(const auto &[source, itemCounts] : bySource)
				out.Set(NAMES[source], Account::ToJson(itemCounts));
			return out;
		}

	private:
		// Each source's name in the account's file.
		static constexpr string_view NAMES[] = {"beastPrize", "weapons", "cards", "crabs"};
	};
	const SavedValue<UnpaidItems> UNPAID_WINS{"unpaidWins"};

	// Sends a mail for each text.
	void SendMails(Sandbox &server, const map<Source, Account::Counts> &wins)
	{
		// Sources with the same text share a mail, and their counts add up: 2 of an item from
		// WEAPONS and 3 from CARDS arrive as 5.
		map<Text, Account::Counts> winsByMail;
		for(const auto &[source, itemCounts] : wins) {
			for(const auto &[itemId, count] : itemCounts)
				winsByMail[MailFor(source, itemId)][itemId] += count;
		}
		for(const auto &[mail, itemCounts] : winsByMail)
			Mailbox::SendPaidMail(server, "string_slots_fish_table", mail, Account::Rewards(itemCounts));
	}
}

void UnpaidWins::Set(Account &account, Source source, const Account::Counts &itemCounts)
{
	UnpaidItems unpaid = account.Read(UNPAID_WINS);
	if(itemCounts.empty())
		unpaid.bySource.erase(source);
	else
		unpaid.bySource.insert_or_assign(source, itemCounts);
	account.Write(UNPAID_WINS, unpaid);
}

// The lookup works on a copy, so a source without an entry gives empty counts and adds nothing to
// the account.
Account::Counts UnpaidWins::Of(const Account &account, Source source) { return account.Read(UNPAID_WINS).bySource[source]; }

void UnpaidWins::MailToPlayer(Sandbox &server, optional<Source> source)
{
	map<Source, Account::Counts> wins = server.account.Read(UNPAID_WINS).bySource;
	if(source)
		erase_if(wins, [&](const auto &entry) { return entry.first != *source; });
	// Set without counts erases the entry. This comes before the mails, so that a later call does
	// not find the same wins again.
	for(const auto &[paid, itemCounts] : wins)
		Set(server.account, paid);
	SendMails(server, wins);
}

// WEAPONS only selects the text here.
void UnpaidWins::MailItems(Sandbox &server, const Account::Counts &itemCounts) { SendMails(server, {{WEAPONS, itemCounts}}); }
}
