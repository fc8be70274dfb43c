/*
 * Raises relics by spending their pieces, and applies what their levels bring: a bonus on coin
 * rewards and a daily refill by the bell. Levels are saved per relic and run from 0 to
 * HIGHEST_LEVEL, the range that the bonus table covers.
 */
#include "Relics.h"

#include "client/tables/Items.h"
#include "sandbox/calendar/ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	// The last day on which the bell was asked for coins.
	const SavedValue<int64_t> LAST_BELL_DAY{"lastBellDay"};
}

int Relics::PiecesMissing(const Account &account, int relicId)
{
	int missing = 0;
	// From level 0 this is 1 + 3 = 4 pieces, from level 1 it is 3, and a complete relic misses
	// none.
	for(int level = Level(account, relicId); level < HIGHEST_LEVEL; ++level)
		missing += PiecesNeededAt(level);
	return missing;
}

bool Relics::Upgrade(Account &account, int relicId)
{
	// Without the level check, a further upgrade would lead BONUS_PERCENT.at to throw.
	if(!ItemId::IsRelic(relicId) || Level(account, relicId) == HIGHEST_LEVEL)
		return false;
	if(!account.Spend(relicId, PiecesNeeded(account, relicId)))
		return false;
	account.Increase(SavedLevel(relicId));
	return true;
}

void Relics::AddBonus(const Account &account, Json &answer, int relicId)
{
	if(int percent = BonusPercent(account, relicId))
		answer.Set("artifact_addition", {{"itemId", Account::NameOf(relicId)}, {"ratio", percent}});
}

void Relics::PayWithBonus(Account &account, Json &answer, const Text &rewards)
{
	if(!answer.At(rewards).IsArray())
		throw Error("the answer lists no \"" + rewards + "\" to pay: Account::Rewards({{CurrencyId::COINS, 5}})");
	Json paid = Json::Array();
	bool hasBonus = false;

	for(const Json &reward : answer.At(rewards).Items()) {
		Json raised = reward;
		const int itemId = Config::GetItemId(reward.At("name").ToText());
		const int64_t count = reward.At("count").As<int64_t>();
		const int64_t withBonus = itemId == CurrencyId::COINS ? WithRewardBonus(account, count) : count;
		// Small sums may gain nothing: 5 percent of 10 coins rounds down to 0, and then the answer
		// mentions no bonus.
		hasBonus |= withBonus > count;
		raised.Set("count", withBonus);
		account.Add(itemId, withBonus);
		paid.Append(raised);
	}

	answer.Set(rewards, paid);
	if(hasBonus)
		AddBonus(account, answer);
}

optional<int64_t> Relics::RefillCoins(Account &account, double now, int64_t shotCost)
{
	// How many shots each level of the bell is worth. The texts string_artifact_3554_1 and _2 say it, too.
	constexpr int64_t SHOTS_PER_LEVEL = 50;

	if(ServerDay::WasDoneToday(account, now, LAST_BELL_DAY))
		return {};
	// Marked before the coins are compared, so asking with enough coins uses up the day, too.
	ServerDay::MarkDone(account, now, LAST_BELL_DAY);

	// Level 2 with shots of 1000 fills up to 100000. Level 0 gives 0, which refills nothing.
	const int64_t refilled = SHOTS_PER_LEVEL * Level(account, ItemId::RELIC_BELL) * shotCost;
	if(account.Coins() >= refilled)
		return {};
	account.Set(CurrencyId::COINS, refilled);
	return refilled;
}
}
