#include "Relics.h"

#include "ReadNote.h"
#include "ServerDay.h"

namespace Rivu {
namespace {
	Text Note(int id) { return "artifact" + std::to_string(id); }
}

int Relics::Level(const Account &account, int id) { return ReadNote<int>(account, Note(id)); }

int Relics::PiecesMissing(const Account &account, int id)
{
	int missing = 0;
	for(int level = Level(account, id); level < HIGHEST; ++level)
		missing += PiecesNeededAt(level);
	return missing;
}

bool Relics::Upgrade(Account &account, int id)
{
	if(!ItemId::IsRelic(id) || Level(account, id) == HIGHEST || !account.Charge(Account::Item(id), PiecesNeeded(account, id)))
		return false;
	account.notes.Set(Note(id), Level(account, id) + 1);
	return true;
}

void Relics::PayRewards(Account &account, Json &answer, const Text &rewards)
{
	Json all = Json::Array();
	bool hasMore = false;
	for(const Json &reward : answer.At(rewards).Items()) {
		Json raised = reward.Clone();
		const Text name = (reward.Has("name") ? reward.At("name") : reward.At("itemId")).ToText();
		int64_t count = reward.At("count").As<int64_t>(), more = name == Account::COINS ? WithRewardBonus(account, count) - count : 0;
		hasMore |= more > 0;
		raised.Set("count", count + more);
		account.Add(name, count + more);
		all.Append(raised);
	}
	answer.Set(rewards, all);
	if(hasMore)
		AddBonus(account, answer);
}

void Relics::AddBonus(const Account &account, Json &answer)
{
	if(int share = BonusPercent(account, ItemId::RELIC_BASIN))
		answer.Set("artifact_addition", {{"itemId", Account::RELIC_BASIN}, {"ratio", share}});
}

int64_t Relics::RefillCoins(Account &account, double now, int64_t shot)
{
	// For each level of the bell. The texts string_artifact_3554_1 and _2 say it, too.
	constexpr int64_t SHOTS_PER_LEVEL = 50;
	int64_t least = SHOTS_PER_LEVEL * Level(account, ItemId::RELIC_BELL) * shot;
	if(ServerDay::WasDoneToday(account, now, "greeted"))
		return 0;
	account.notes.Set("greeted", ServerDay::DayNumber(now));
	if(account.Coins() >= least)
		return 0;
	account.Set(Account::COINS, least);
	return least;
}
}
