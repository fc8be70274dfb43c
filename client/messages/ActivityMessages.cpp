#include "ActivityMessages.h"

#include "client/net/MessageReading.h"

using namespace std;

namespace Rivu {
void ActivityItemData::Read(const Json &in)
{
	READ(in, info, Id, name, icon, isNew, isOpen);
	ReadMember(in, "isopen", isOpen);
	if(!info.IsObject())
		info = Json();
}

void ActivityUpdate::Read(const Json &in)
{
	READ_REQUIRED(in, info);
	erase_if(info, [](const ActivityItemData &item) { return item.Id.empty(); });
}

void ActivityReward::Read(const Json &in)
{
	READ(in, code, activityId);
	if(activityId == "charge")
		rewards = ReadRewards(in.At("rwx"));
}

void DailyTaskReward::Read(const Json &in)
{
	READ(in, code, position_id, userId, rewardLevel);
	READ_REQUIRED(in, gotReward);

	for(const auto &[name, value] : RequiredMember(in, "rwx").Members()) {
		MsgGrowUpRewardItemData reward{name, 0};
		ReadValue(value, reward.count);
		gifts.Add(reward.ToItem());
	}
}

void FreeCoinGetInfo::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	ReadMember(RequiredMember(res, "wheel"), "current", rouletteCounter);
	ReadMember(RequiredMember(res, "dice"), "current", diceCounter);
	ReadMember(res, "left_seconds", freeCoinCounter);
	ReadMember(res, "baseChip", freeCoinGain);
}

void FreeCoinReward::Read(const Json &in)
{
	READ(in, code, type);
	if(code)
		return;

	Json res = RequiredMember(in, "res");
	ReadMember(res, "vipAdd", vipReward);
	ReadMember(res, "vip", vipLevel);
	READ(res, baseChip, factor);
	if(Json rewards = res.At("rewards"); rewards && rewards.Size())
		ReadMember(rewards.At(0), "count", gain);

	artifactItem = MsgArtifactAddition::FromJson(in);
	if(artifactItem)
		ReadMember(in.At("artifact_addition"), "add_chip", artifactChip);
}

void GrowUpUpdate::Read(const Json &in)
{
	READ(in, code);
	if(code)
		return READ(in, reason);
	READ(in, gunLevel, isUnlock, indexFlg);
	READ_REQUIRED(in, gunUpReward, growUpFundReward);
}

void GrowUpReward::Read(const Json &in)
{
	GrowUpUpdate::Read(in);
	if(!code)
		READ_REQUIRED(in, rewardList);
}

void MagicBoxInfo::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	isOpen = res.Size();
	if(!isOpen)
		return;

	vector<int32_t> usedPositions;
	READ_REQUIRED(res, usedPositions);
	for(int pos = 1; pos <= BOXES; ++pos) {
		if(ranges::find(usedPositions, pos) == usedPositions.end())
			canUsePos.push_back(pos);
	}

	int32_t roundEnd = 0, gotSlotTime = 0;
	ReadMember(res, "isRoundEnd", roundEnd);
	ReadMember(res, "hasGotSlotTime", gotSlotTime);
	isRoundEnd = roundEnd == 1;
	hasGotSlotTime = gotSlotTime == 1;
	READ(res, slotTimes, dayLeftSeconds);
}

void magicSlotResult::Read(const Json &in)
{
	READ(in, pos, isRoundEnd);
	if(Json rewards = in.At("rewards"); rewards && rewards.Size())
		ReadValue(rewards.At(0), reward);
}
}
