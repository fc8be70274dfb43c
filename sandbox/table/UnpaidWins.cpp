#include "UnpaidWins.h"

#include "Mailbox.h"

using namespace std;

namespace Rivu {
namespace {
	// The text of the letter. A prize that was shown at the table is called so, and a card that was not fired comes back.
	const char *LetterFor(const Text &feature, const Text &thing)
	{
		if(feature == "hunt")
			return "string_beast_prize";
		return thing.starts_with("item:") ? "string_not_fired" : "string_left_at_table";
	}

	struct OwedThings {
		map<Text, UnpaidWins::ItemCounts> byFeature;

		void Read(const Json &in)
		{
			for(const auto &[feature, things] : in.Members()) {
				for(const auto &[name, count] : things.Members())
					byFeature[feature][name] = count.As<int64_t>();
			}
		}

		Json Write() const
		{
			Json out = Json::Object();
			for(const auto &[feature, things] : byFeature)
				out.Set(feature, Account::ToJson(things));
			return out;
		}
	};
	const Note<OwedThings> OWED{"owed"};
}

UnpaidWins::ItemCounts UnpaidWins::OwedWins(const Account &account, const Text &feature) { return account.Read(OWED).byFeature[feature]; }

void UnpaidWins::Set(Account &account, const Text &feature, const ItemCounts &things)
{
	OwedThings owed = account.Read(OWED);
	if(!owed.byFeature.contains(feature) && things.empty())
		return;
	owed.byFeature[feature] = things;
	if(things.empty())
		owed.byFeature.erase(feature);
	account.Write(OWED, owed);
}

void UnpaidWins::MailToPlayer(Sandbox &server, const optional<Text> &feature)
{
	map<Text, ItemCounts> winsByLetter;
	OwedThings owed = server.account.Read(OWED);
	for(const auto &[name, things] : owed.byFeature) {
		if(!feature || name == *feature) {
			for(const auto &[thing, count] : things)
				winsByLetter[LetterFor(name, thing)][thing] += count;
		}
	}
	if(winsByLetter.empty())
		return;
	erase_if(owed.byFeature, [&](const auto &entry) { return !feature || entry.first == *feature; });
	server.account.Write(OWED, owed);
	for(const auto &[letter, things] : winsByLetter)
		Mailbox::SendPaidLetter(server, "string_slots_fish_table", letter, Account::Rewards(things));
}
}
