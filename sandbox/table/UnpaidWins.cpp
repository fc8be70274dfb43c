#include "UnpaidWins.h"

#include "sandbox/shared/Mailbox.h"

using namespace std;

namespace Rivu {
namespace {
	// The text of the letter. A prize that was shown at the table is called so, and a card that was not fired comes back.
	const char *LetterFor(const Text &feature, const Text &itemName)
	{
		if(feature == UnpaidWins::BEAST_PRIZE)
			return "string_beast_prize";
		return itemName.starts_with("item:") ? "string_not_fired" : "string_left_at_table";
	}

	struct UnpaidItems {
		map<Text, UnpaidWins::ItemCounts> byFeature;

		void Read(const Json &in)
		{
			for(const auto &[feature, itemCounts] : in.Members()) {
				for(const auto &[name, count] : itemCounts.Members())
					byFeature[feature][name] = count.As<int64_t>();
			}
		}

		Json Write() const
		{
			Json out = Json::Object();
			for(const auto &[feature, itemCounts] : byFeature)
				out.Set(feature, Account::ToJson(itemCounts));
			return out;
		}
	};
	const SavedValue<UnpaidItems> UNPAID{"owed"};
}

void UnpaidWins::Set(Account &account, const Text &feature, const ItemCounts &itemCounts)
{
	UnpaidItems unpaid = account.Read(UNPAID);
	if(itemCounts.empty())
		unpaid.byFeature.erase(feature);
	else
		unpaid.byFeature.insert_or_assign(feature, itemCounts);
	account.Write(UNPAID, unpaid);
}

UnpaidWins::ItemCounts UnpaidWins::Of(const Account &account, const Text &feature) { return account.Read(UNPAID).byFeature[feature]; }

void UnpaidWins::MailToPlayer(Sandbox &server, const optional<Text> &feature)
{
	map<Text, ItemCounts> winsByLetter;
	UnpaidItems unpaid = server.account.Read(UNPAID);
	for(const auto &[name, itemCounts] : unpaid.byFeature) {
		if(!feature || name == *feature) {
			for(const auto &[itemName, count] : itemCounts)
				winsByLetter[LetterFor(name, itemName)][itemName] += count;
		}
	}
	if(winsByLetter.empty())
		return;

	erase_if(unpaid.byFeature, [&](const auto &entry) { return !feature || entry.first == *feature; });
	server.account.Write(UNPAID, unpaid);
	for(const auto &[letter, itemCounts] : winsByLetter)
		Mailbox::SendPaidLetter(server, "string_slots_fish_table", letter, Account::Rewards(itemCounts));
}
}
