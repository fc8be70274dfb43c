/*
 * Raises relics by their pieces and applies their effects to rewards and to the daily refill. A
 * level is kept in a note named after the relic's id, and costs and bonuses follow from it at each
 * call. PayRewards books the raised sums and puts the same ones into the answer, so that the
 * client shows what was paid.
 */
#include "Relics.h"

#include "ServerDay.h"

namespace Rivu {
namespace {
	Note<int> LevelNote(int id) { return {"artifact" + std::to_string(id)}; }
	const Note<int64_t> LAST_REFILL{"greeted"};
}

int Relics::Level(const Account &account, int id) { return account.Read(LevelNote(id)); }

int Relics::PiecesMissing(const Account &account, int id)
{
	// From level 0 this adds 1 piece for the first step and 3 for the second.
	int missing = 0;
	for(int level = Level(account, id); level < HIGHEST; ++level)
		missing += PiecesNeededAt(level);
	return missing;
}

bool Relics::Upgrade(Account &account, int id)
{
	// The charge comes last, so a wrong id or a finished relic costs nothing.
	if(!ItemId::IsRelic(id) || Level(account, id) == HIGHEST || !account.Charge(Account::Item(id), PiecesNeeded(account, id)))
		return false;
	account.Increase(LevelNote(id));
	return true;
}

void Relics::PayRewards(Account &account, Json &answer, const Text &rewards)
{
	Json paid = Json::Array();
	bool hasBonus = false;
	for(const Json &reward : answer.At(rewards).Items()) {
		Json raised = reward.Clone();
		const Text name = (reward.Has("name") ? reward.At("name") : reward.At("itemId")).ToText();
		const int64_t count = reward.At("count").As<int64_t>();
		// The division rounds down: at 5 percent, 1000 coins become 1050, but 19 stay 19 and then
		// count as no bonus.
		const int64_t withBonus = name == Account::COINS ? WithRewardBonus(account, count) : count;
		hasBonus |= withBonus > count;
		raised.Set("count", withBonus);
		account.Add(name, withBonus);
		paid.Append(raised);
	}
	answer.Set(rewards, paid);
	if(hasBonus)
		AddBonus(account, answer);
}

void Relics::AddBonus(const Account &account, Json &answer)
{
	if(int share = BonusPercent(account, ItemId::RELIC_BASIN))
		answer.Set("artifact_addition", {{"itemId", Account::RELIC_BASIN}, {"ratio", share}});
}

int64_t Relics::RefillCoins(Account &account, double now, int64_t shotCost)
{
	// For each level of the bell. The texts string_artifact_3554_1 and _2 say it, too.
	constexpr int64_t SHOTS_PER_LEVEL = 50;
	int64_t least = SHOTS_PER_LEVEL * Level(account, ItemId::RELIC_BELL) * shotCost;
	if(ServerDay::WasDoneToday(account, now, LAST_REFILL))
		return 0;
	// Marked before the coins are compared: the day is used up even when the player had enough.
	ServerDay::MarkDone(account, now, LAST_REFILL);
	if(account.Coins() >= least)
		return 0;
	account.Set(Account::COINS, least);
	return least;
}
}
