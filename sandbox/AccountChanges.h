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
	void MarkSent(const Text &itemName) { sentItems[itemName] = account.Count(itemName); }

private:
	const Account &account;
	std::map<Text, int64_t> sentItems, sentGains;
};
}
