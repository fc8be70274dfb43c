/*
 * Turns the JSON of the corsair messages into plain structs. Reward lists go through one helper
 * that makes items of them, except in the compass notice, which takes a single count. Where a
 * `code` is read, a refusal ends the reading, so the other fields keep their defaults.
 */
#include "CorsairMessages.h"

using namespace std;

namespace Rivu {
namespace {
	CommonItems ReadItems(const Json &from)
	{
		CommonItems items;
		for(const MsgGiftItem &reward : ReadRewards(from)) {
			Obj<MsgCommonItem> item = New<MsgCommonItem>();
			item->isCaught = false;
			item->itemId = reward._id;
			item->itemCount = reward._count;
			items.Add(item);
		}
		return items;
	}
}

void CorsairPirate::Read(const Json &in)
{
	READ(in, isOver, totalBlood, startTs, hurt, hitTimes, type, round, leftSeconds);
	pirateItems = ReadItems(in.At("killRewards"));
}

void CorsairHuntingAttack::Read(const Json &in)
{
	READ(in, code);
	if(code)
		return;
	Json res = RequiredMember(in, "res");
	READ(res, attackType, leftBlood, hitValue, isDouble);
	items = ReadItems(res.At("rewards"));
}

void CorsairMap::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	READ(res, level, mission, pos, score, leftSeconds, pirate);
	ReadMember(res, "totalChip", totalGain);
	ReadRequiredMember(res, "chips", levelGains);
	ReadRequiredMember(res, "map", nodes);
	// A short list is filled up with zeros and a long one cut, so both have their fixed size
	// whatever was sent.
	levelGains.resize(LEVELS);
	nodes.resize(NODES);
}

void CorsairMove::Read(const Json &in)
{
	READ(in, code);
	if(code)
		return;

	Json res = RequiredMember(in, "res");
	READ(res, nextPos, moveType, pirate);
	// Named like its key, since the macro reads by name. With fewer than two numbers the direction
	// stays 0, 0.
	vector<float> dir;
	READ_REQUIRED(res, dir);
	if(dir.size() > 1) {
		dirX = dir[0];
		dirY = dir[1];
	}
	items = ReadItems(res.At("rewards"));
}

void CorsairNotifyDailyReward::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	READ(res, totalCount, dayUseCount, recvFlag);
	ReadMember(res, "dayLeftSeconds", leftSeconds);
	items = ReadItems(res.At("rewards"));
}

void CorsairGetDailyReward::Read(const Json &in)
{
	READ(in, code);
	if(!code)
		items = ReadItems(RequiredMember(in, "res").At("rewards"));
}

void CorsairNotifyItem::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	READ(res, fishId, isShowTip);
	ReadMember(res, "compassCount", itemTotalCount);
	// Takes the count of the first reward alone; with an empty list `itemCount` stays 0.
	if(Json rewards = res.At("rewards"); rewards && rewards.Size())
		ReadMember(rewards.At(0), "count", itemCount);
}
}
