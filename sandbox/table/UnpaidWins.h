#pragma once

#include "sandbox/Sandbox.h"

namespace Rivu {
// Wins at a table that are still being played out: ticking bombs, open card games. They are kept in the account, so that
// a player who comes back without them is paid by mail.
struct UnpaidWins {
	// CARDS are those of the small games.
	enum Source { BEAST_PRIZE, WEAPONS, CARDS, CRABS };

	// Replaces all that is still unpaid of this source.
	static void Set(Account &account, Source source, const Account::Counts &itemCounts = {});
	static Account::Counts Of(const Account &account, Source source);
	// Pays what is unpaid of that source, or without one of all.
	static void MailToPlayer(Sandbox &server, std::optional<Source> source = {});
	// Pays these at once, with the same mails.
	static void MailItems(Sandbox &server, const Account::Counts &itemCounts);
};
}
