/*
 * Reads the ranking, flattening each row's nested "rank_reward" into the reward fields of the row.
 */
#include "TreasureHunterMessages.h"

namespace Rivu {
void rank_info_item::Read(const Json &in)
{
	READ(in, rank, vip_level, rank_score, user_name, head_url);
	Json reward = RequiredMember(in, "rank_reward");
	ReadMember(reward, "count", reward_count);
	ReadMember(reward, "name", reward_name);
	ReadMember(reward, "textName", reward_text_name);
}

void MsgTreasureRankInfo::Read(const Json &msg)
{
	// A missing "result" or "tabs" ends the reading quietly and leaves the list empty and the own
	// rank unset.
	Json result = msg.At("result");
	Json tabs = result ? result.At("tabs") : Json();
	if(tabs)
		READ(tabs, rank_info, my_rank_info);
}
}
