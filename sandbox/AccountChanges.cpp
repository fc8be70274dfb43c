#include "AccountChanges.h"

using namespace std;

namespace Rivu {
vector<AccountChanges::Message> AccountChanges::TakeMessages()
{
	if(sentItems == account.ItemCounts() && sentGains == account.Gains())
		return {};

	Json won = Json::Object();
	for(const auto &[itemName, count] : account.Gains()) {
		if(sentGains[itemName] != count)
			won.Set(itemName, count);
	}

	Json money = Json::Object();
	Json items = Json::Object();
	// The client asks for the other things when it hears that some have changed.
	bool hasOthers = false;
	for(const auto &[itemName, count] : account.ItemCounts()) {
		if(auto before = sentItems.find(itemName); before != sentItems.end() && before->second == count)
			continue;
		if(itemName == Account::COINS)
			money.Set("chip", count);
		else if(itemName == Account::DIAMONDS)
			money.Set("diamond", count);
		else if(itemName.starts_with("item:"))
			items.Set(itemName, count);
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
	if(change.Size() > 1)
		messages.push_back({"chg", change});
	if(hasOthers)
		messages.push_back({"update_notify", {{"changes", Json::Array({"udata"})}}});
	return messages;
}
}
