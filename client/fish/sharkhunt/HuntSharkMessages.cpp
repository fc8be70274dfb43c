/*
 * Fills the hunt's messages from the server's JSON. The state of the shark is read in one place
 * for the two messages that carry it, and a refused volley or claim is left with its defaults
 * instead of being searched for rewards.
 */
#include "HuntSharkMessages.h"
#include "client/net/MessageReading.h"

namespace Rivu {
void HuntMessage::ReadState(const Json &in)
{
	READ(in, gameId, userId, small_firecrackers, big_firecrackers, can_get_sfirecracker, can_get_bfirecracker, nian_type, nian_hp,
		nian_full_hp);
	READ_REQUIRED(in, dead_award);
}

void NewYearBattle::Read(const Json &in)
{
	ReadState(in);
	READ(in, isReceived, is_last_day, isUndead);
	ReadReason(in, reason);
	READ_REQUIRED(in, vipPrivilege, fishDrop);
}

void NewYearHitNian::Read(const Json &in)
{
	// The reason comes first, because the members required below are absent from a refusal.
	ReadReason(in, reason);
	if(reason)
		return;
	ReadState(in);
	READ(in, changed, cost_diamond, isOver, damage);
	rwx = ReadRewards(RequiredMember(in, "rwx"));
	artifactAddition = MsgArtifactAddition::FromJson(in);
}

void SeckillingRank::Read(const Json &in)
{
	READ(in, gameId, userId);
	ReadReason(in, reason);
	// The parts are told apart by their position alone: 0 is the player, 1 the rows, 2 the rewards
	// by tier.
	Json tabs = RequiredMember(in, "tabs");
	ReadRequiredMember(tabs.At(0), "myself", myself);
	ReadRequiredMember(tabs.At(1), "rankDatas", rankDatas);
	ReadRequiredMember(tabs.At(2), "rankRewardForClientShow", rankRewardForClientShow);
}

void HuntSharkChargeInfo::Read(const Json &in)
{
	Json info = RequiredMember(in, "info");
	READ(info, charge_record, received_nums, base_conch_num, can_receive_nums);
}

void HuntSharkChargeReward::Read(const Json &in)
{
	READ(in, code);
	// A refused claim keeps `rewards` empty.
	if(!code)
		rewards = ReadRewards(RequiredMember(in, "rewards"));
}
}
