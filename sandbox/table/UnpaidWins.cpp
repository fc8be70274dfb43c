#include "UnpaidWins.h"

#include "Mailbox.h"
#include "ReadNote.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *OWED = "owed";

	// The text of the letter. A prize that was shown at the table is called so, and a card that was not fired comes back.
	Text Cause(const Text &feature, const Text &thing)
	{
		return feature == "hunt" ? "string_beast_prize" : thing.starts_with("item:") ? "string_not_fired" : "string_left_at_table";
	}

	using All = map<Text, UnpaidWins::ItemCounts>;

	All Read(const Account &account)
	{
		All all;
		if(Json noted = account.notes.At(OWED))
			for(const auto &[feature, things] : noted.Members())
				for(const auto &[name, count] : things.Members())
					all[feature][name] = count.As<int64_t>();
		return all;
	}

	void Save(Account &account, const All &all)
	{
		Json noted = Json::Object();
		for(const auto &[feature, things] : all) {
			Json list = Json::Object();
			for(const auto &[name, count] : things)
				list.Set(name, count);
			noted.Set(feature, list);
		}
		account.notes.Set(OWED, noted);
	}
}

UnpaidWins::ItemCounts UnpaidWins::OwedWins(const Account &account, const Text &feature) { return Read(account)[feature]; }

void UnpaidWins::Set(Account &account, const Text &feature, const ItemCounts &things)
{
	All all = Read(account);
	if(all.contains(feature) || !things.empty()) {
		all[feature] = things;
		erase_if(all, [](const auto &one) { return one.second.empty(); });
		Save(account, all);
	}
}

void UnpaidWins::MailToPlayer(Sandbox &server, const Text &feature)
{
	map<Text, ItemCounts> winsByCause;
	All all = Read(server.account);
	for(const auto &[name, things] : all)
		if(feature.empty() || name == feature)
			for(const auto &[thing, count] : things)
				winsByCause[Cause(name, thing)][thing] += count;
	if(winsByCause.empty())
		return;
	erase_if(all, [&](const auto &one) { return feature.empty() || one.first == feature; });
	Save(server.account, all);
	for(const auto &[cause, things] : winsByCause)
		Mailbox::SendPaidLetter(server, "string_slots_fish_table", cause, Account::Rewards(things));
}
}
