/*
 * Turns the server's Json into the message structs of the dice game and exposes part of them to
 * scripts. Where a message has a code, Read takes it first and stops at a refusal, which leaves
 * the other fields at their defaults. Item rewards go through ReadMonopolyRewards, while ReadStep
 * builds the item of a ratio step itself. The item types set here decide later what a move pays.
 */
#include "MonopolyMessages.h"

#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	MonopolyRewards ReadMonopolyRewards(const Json &from, MonoPolyRewardItem::Type type = MonoPolyRewardItem::COMMON)
	{
		MonopolyRewards rewards;
		for(const MsgGiftItem &reward : ReadRewards(from)) {
			Obj<MonoPolyRewardItem> item = New<MonoPolyRewardItem>();
			item->itemId = reward._id;
			item->itemCount = reward._count;
			item->type = type;
			rewards.Add(item);
		}
		return rewards;
	}

	// Returns a list for an empty step too, so that entry n of move_rewards belongs to step n. A
	// type other than "empty", "ratio" or "mission" is read as a COMMON reward.
	MonopolyRewards ReadStep(const Json &step)
	{
		Text type = step.At("type").ToText();
		if(type == "empty")
			return {};
		if(type == "ratio") {
			// A ratio step pays no item: itemId and itemCount stay 0, and BookRewardsOf passes
			// over it because of its RATIO type.
			Obj<MonoPolyRewardItem> item = New<MonoPolyRewardItem>();
			item->type = MonoPolyRewardItem::RATIO;
			ReadMember(step, "reward", item->addition);
			return {item};
		}
		// MISSION affects payment: BookRewardsOf adds the final rewards only if a move collected
		// such an item during the last mission.
		const bool isMission = type == "mission";
		return ReadMonopolyRewards(RequiredMember(step, "reward"), isMission ? MonoPolyRewardItem::MISSION : MonoPolyRewardItem::COMMON);
	}
}

void MsgMonopolyInfo::Read(const Json &msg)
{
	Json info = RequiredMember(RequiredMember(msg, "result"), "monopoly_info");
	ReadMember(info, "lottery_count", spinLeft);
	ReadMember(info, "lottery_pool", spinBarValue);
	ReadMember(info, "lottery_pool_cap", spinBarTotal);
	ReadMember(info, "pos", chessIndex);
	ReadMember(info, "mission_prize", poolChips);
	ReadMember(info, "fish_id", fishId);
	READ(info, drop_count);
}

// The server sends the parts of the board under numbers: pointers, cells with rewards, the last cell, and links between cells.
void MsgMonopolyMap::Read(const Json &msg)
{
	Json in = RequiredMember(msg, "result");
	READ(in, code);
	if(code)
		return;

	Json maps = RequiredMember(in, "maps");
	READ(maps, mission_id);
	ReadRequiredMember(maps, "10001", pointers);
	ReadRequiredMember(maps, "10002", rewards);
	ReadMember(maps, "10003", fianlIndex);
	ReadRequiredMember(maps, "10004", transfers);

	READ(in, pos, lottery_count, drop_count);
	finalRewards = ReadMonopolyRewards(in.At("final_mission_prize"));
	// The first mission becomes entry 0, the order that MonopolyData::Apply counts on when it
	// replaces entry missionId - 1.
	if(Json missions = in.At("mission_prize_summary")) {
		for(const Json &mission : missions.Items())
			missionRewards.Add(ReadMonopolyRewards(mission));
	}
	ReadMember(in, "mission_add_ratio", addition);
	ReadMember(in, "left_seconds", activityLeftSeconds);
}

void MsgMonopolyMove::Read(const Json &msg)
{
	Json in = RequiredMember(msg, "result");
	READ(in, code);
	if(code)
		return;

	Json result = RequiredMember(in, "move_result");
	ReadMember(result, "spin_num", spinNum);
	ReadRequiredMember(result, "move_path_list", move_list);
	READ(result, lottery_count);

	cur_mission_prize = ReadMonopolyRewards(result.At("mission_prize"));
	if(Json steps = result.At("move_reward_list")) {
		for(const Json &step : steps.Items())
			move_rewards.Add(ReadStep(step));
	}
}

void MonopolyNotifyDailyReward::Read(const Json &in)
{
	// The two daily messages take their fields straight from the Json they are given, not from a
	// "result" member as above.
	READ(in, code);
	if(code)
		return;
	READ(in, totalCount, dayUseCount, leftSeconds, recvFlag, task_id);
	items = ReadMonopolyRewards(in.At("reward"));
}

void MonopolyGetDailyReward::Read(const Json &in)
{
	READ(in, code);
	if(!code)
		items = ReadMonopolyRewards(in.At("reward"));
}

// The daily messages have no entry among these, as their handlers trigger events without a payload
// and scripts read MonopolyData instead.
REFLECT(MonoPolyRewardItem, Shared) { FIELDS(itemId, itemCount, addition, type, evtId); }
REFLECT(MsgMonopolyInfo, Shared) { FIELDS(spinLeft, spinBarValue, spinBarTotal, chessIndex, poolChips, fishId, drop_count); }

REFLECT(MsgMonopolyMap, Shared)
{
	FIELDS(code, mission_id, pointers, rewards, fianlIndex, pos, lottery_count, finalRewards, missionRewards, addition,
		activityLeftSeconds);
}

REFLECT(MsgMonopolyMove, Shared) { FIELDS(code, spinNum, cur_mission_prize, move_list, move_rewards, lottery_count); }
}
