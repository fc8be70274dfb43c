#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// Keeps what the client knows of the account, so that it hears of each change once.
class AccountChanges {
public:
	explicit AccountChanges(const Account &account) : account(account), sentItems(account.ItemCounts()), sentGains(account.Gains()) {}

	struct Message {
		Text cmd;
		Json result;
	};

	// The messages about what has changed since the last call.
	std::vector<Message> TakeMessages();
	// Call this when another message than "chg" has told the client how many of this item there are.
	void MarkSent(int itemId) { sentItems[itemId] = account.Count(itemId); }

private:
	const Account &account;
	Account::Counts sentItems, sentGains;
};
}
