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

	struct OwedItems {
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
	const Note<OwedItems> OWED{"owed"};
}

void UnpaidWins::Set(Account &account, const Text &feature, const ItemCounts &itemCounts)
{
	OwedItems owed = account.Read(OWED);
	if(itemCounts.empty())
		owed.byFeature.erase(feature);
	else
		owed.byFeature.insert_or_assign(feature, itemCounts);
	account.Write(OWED, owed);
}

UnpaidWins::ItemCounts UnpaidWins::OwedWins(const Account &account, const Text &feature) { return account.Read(OWED).byFeature[feature]; }

void UnpaidWins::MailToPlayer(Sandbox &server, const optional<Text> &feature)
{
	map<Text, ItemCounts> winsByLetter;
	OwedItems owed = server.account.Read(OWED);
	for(const auto &[name, itemCounts] : owed.byFeature) {
		if(!feature || name == *feature) {
			for(const auto &[itemName, count] : itemCounts)
				winsByLetter[LetterFor(name, itemName)][itemName] += count;
		}
	}
	if(winsByLetter.empty())
		return;

	erase_if(owed.byFeature, [&](const auto &entry) { return !feature || entry.first == *feature; });
	server.account.Write(OWED, owed);
	for(const auto &[letter, itemCounts] : winsByLetter)
		Mailbox::SendPaidLetter(server, "string_slots_fish_table", letter, Account::Rewards(itemCounts));
}
}
