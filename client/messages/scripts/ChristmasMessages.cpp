/*
 * Ties the messages of the Christmas eggs to their names and reads the two that bring rewards.
 * Both take no more than the first reward, and neither books it.
 */
#include "ChristmasMessages.h"

#include "client/tables/Items.h"

namespace Rivu {
MESSAGE(MsgChristmasBuyYuBi, "game_egg_act_buy_yubi")
MESSAGE(MsgChristmasEggActInfo, "game_egg_active_info")
MESSAGE(MsgChristmasEggGetReward, "game_egg_act_get_reward")
MESSAGE(MsgChristmasEggLevelUp, "game_egg_act_levelup")
MESSAGE(MsgChristmasEggLottery, "game_egg_act_lottery")
MESSAGE(MsgChristmasLoginReward, "game_egg_active_reward")
MESSAGE(MsgChristmasScoreRank, "game_egg_act_score_rank")

// Only the first reward counts. Items have the server's ids, coins and diamonds their names.
void ChristmasEggGetReward::Read(const Json &in)
{
	READ(in, eggIndex);
	const Json given = RequiredMember(in, "rewards");
	// An empty list is no mistake: the egg index is kept and the rewards stay empty.
	if(!given.Size())
		return;

	Text type, kindId;
	int64_t count = 0;
	READ(given.At(0), type, kindId, count);
	// Types other than these two get the id 0, and their entry is still added with its count.
	int id = type == "item" || type == "asset" ? Config::GetItemId(kindId) : 0;
	rewards.Add({id, count, WalletChange::WHEN_SHOWN});
}

void ChristmasLoginReward::Read(const Json &in)
{
	READ(in, actId);
	rewards = ReadFirstReward(RequiredMember(in, "reward"));
}
}
