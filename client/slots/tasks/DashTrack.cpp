/*
 * Fills the reward track, the pass and the jar from the server's messages. The track, the pass and
 * the jar each read their own members of the same kind of message, in which "pass_info" holds the
 * player's progress and "pass_config" the fixed steps and limits. DashTrack::ReadPoints takes a
 * shorter message with the points and the next reward alone.
 */
#include "DashTrack.h"

#include "client/assets/Asset.h"
#include "client/tables/Items.h"

using namespace std;

namespace NS_SLOTS {
void SlotsDailyDashPassReward::Read(const Json &in)
{
	Json reward;
	READ_REQUIRED(in, reward);
	READ(in, index);
	ReadMember(in, "score", points);
	READ(reward, reward_desc, reward_icon, multi);
	ReadMember(reward, "name", reward_name);
	ReadMember(reward, "count", reward_count);
	// A multiplier is no item, so its `reward_id` stays as it was. Otherwise the id is looked up
	// by the name, which must have been read before.
	if(!reward.Has("multi"))
		reward_id = Config::GetItemId(reward_name);
}

Text SlotsDailyDashPassReward::Icon() const
{
	const size_t bar = reward_icon.find('|');
	if(bar == Text::npos)
		return "";
	const Text atlas = reward_icon.substr(0, bar);
	const Text sprite = reward_icon.substr(bar + 1);
	// The atlas needs its prefix, and neither part may hold a slash, backslash or dot:
	// "atlas_a|coin" is loaded, while "atlas_a|../coin" gives an empty text.
	const bool isPlain = atlas.starts_with("atlas_") && (atlas + sprite).find_first_of("/\\.") == Text::npos;
	return isPlain && !sprite.empty() ? Asset::LoadSprite(atlas, sprite) : "";
}

void DashTrack::Read(const Json &info)
{
	ReadMember(info, "end_time", endTime);
	if(const Json *progress = SlotsDataParser::JsonObj(info, "pass_info")) {
		ReadRequiredMember(*progress, "pay_rewards", paysPassRewards.claimed);
		ReadRequiredMember(*progress, "rewards", freePassRewards.claimed);
		ReadMember(*progress, "score", points);
	}
	if(const Json *config = SlotsDataParser::JsonObj(info, "pass_config")) {
		ReadMember(*config, "pay_rewards", paysPassRewards.steps);
		ReadMember(*config, "rewards", freePassRewards.steps);
		ReadMember(*config, "extra_score_limit", lastStepPoints);
	}
}

void DashTrack::ReadPoints(const Json &dash)
{
	points = SlotsDataParser::Get<float>(dash, "score");
	lastStepPoints = SlotsDataParser::Get<float>(dash, "max_score");
	// Both point values must be set before this test, which compares them. With 300 of 300 points
	// the track is complete, and the stored next reward is left alone.
	if(const Json *next = SlotsDataParser::JsonObj(dash, "reward"); next && !isCompleteMissionPoints()) {
		// Starts from an empty reward, so that members missing in the message don't keep the
		// values of the previous one.
		missionShowNextItem = {};
		if(next->Has("reward"))
			missionShowNextItem.Read(*next);
	}
}

void DashPass::Read(const Json &info)
{
	ReadMember(info, "conch", price);
	ReadMember(info, "buy_pass_reward", buyPassRewardCount);
	if(const Json *progress = SlotsDataParser::JsonObj(info, "pass_info"))
		isOwned = SlotsDataParser::Int(*progress, "pass_state") == 1;
}

void DashJar::Read(const Json &info)
{
	if(const Json *config = SlotsDataParser::JsonObj(info, "pass_config")) {
		ReadMember(*config, "max_safe_box_chip", maxSafeBoxChip);
		ReadMember(*config, "per_safe_box_score_chip", perSafeBoxScoreChip);
		ReadMember(*config, "safe_box_origin_chip", safeBoxOriginChip);
	}
}
}
