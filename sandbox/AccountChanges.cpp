/*
 * Compares the account with the copies last reported, turns the differences into at most two
 * messages, and renews the copies so that the next call starts from there.
 */
#include "AccountChanges.h"

using namespace std;

namespace Rivu {
vector<AccountChanges::Message> AccountChanges::TakeMessages()
{
	if(sentItems == account.ItemCounts() && sentGains == account.Gains())
		return {};

	Json won = Json::Object();
	// The new total is sent, not the difference: 500 sent and 800 now gives 800. A missing item
	// counts as 0 here.
	for(const auto &[itemId, count] : account.Gains()) {
		if(sentGains[itemId] != count)
			won.Set(Account::NameOf(itemId), count);
	}

	Json money = Json::Object();
	Json items = Json::Object();
	// The client asks for the other things when it hears that some have changed.
	bool hasOthers = false;
	for(const auto &[itemId, count] : account.ItemCounts()) {
		// Unlike a gain, an item not sent before is a change even when its count is 0.
		if(auto before = sentItems.find(itemId); before != sentItems.end() && before->second == count)
			continue;
		if(itemId == CurrencyId::COINS)
			money.Set("chip", count);
		else if(itemId == CurrencyId::DIAMONDS)
			money.Set("diamond", count);
		else if(Account::IsInBag(itemId))
			items.Set(Account::NameOf(itemId), count);
		else
			hasOthers = true;
	}

	Json change{{"userId", Account::USER_ID}};
	if(money.Size())
		change.Set("ud", money);
	if(items.Size())
		change.Set("itm", items);
	if(won.Size())
		change.Set("won", won);

	sentItems = account.ItemCounts();
	sentGains = account.Gains();

	vector<Message> messages;
	// "userId" is there from the start, so only a second member makes it worth sending.
	if(change.Size() > 1)
		messages.push_back({"chg", change});
	if(hasOthers)
		messages.push_back({"update_notify", {{"changes", Json::Array({"udata"})}}});
	return messages;
}
}
