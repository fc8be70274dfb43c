#include "ActivityMessages.h"

#include "Config.h"
#include "ItemId.h"
#include "Items.h"
#include "Me.h"
#include "MessageReading.h"
#include "Numbers.h"
#include "Readable.h"
#include "ReceivedRewards.h"
#include "Weapons.h"

using namespace std;

namespace Rivu {
namespace {
	// More diamonds show a larger heap.
	const char *DiamondIcon(int64_t count)
	{
		if(count < 50)
			return "icon_diamond2";
		if(count == 50)
			return "icon_diamond3";
		return count == 70 ? "icon_diamond4" : "icon_diamond6";
	}
}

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
	if(Json given = in.At("rwx"); given && activityId == "charge")
		rewards = BookRewards(given);
}

int32_t DailyTaskReward::GetProductId(const Text &name) { return Config::GetItemId(name); }

void DailyTaskReward::Read(const Json &in)
{
	READ(in, code, position_id, userId, rewardLevel);
	READ_REQUIRED(in, gotReward);

	const bool isPaid = !code && (!userId || userId == Me::userId);
	for(const auto &[name, value] : RequiredMember(in, "rwx").Members()) {
		int64_t count = 0;
		ReadValue(value, count);
		const bool isCard = name == "card_book";
		const int32_t id = isCard ? int32_t(count) : GetProductId(name);
		// The `count` of a card is the card's id.
		if(isCard)
			count = 1;
		gifts.Add(isPaid ? MsgGiftItem::Book(id, count) : MsgGiftItem(id, count, MsgGiftItem::BOOK_WHEN_SHOWN));
	}
	RecordRewards(gifts);
}

void GetShareReward::Read(const Json &in)
{
	READ(in, code);
	if(!code)
		giftItems = BookRewards(in.At("reward"));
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

void GrowUpItemData::Read(const Json &in)
{
	Text item;
	int64_t count = 0;
	ReadMember(in, "wpId", weaponId);
	READ(in, item, count);

	Obj<Config::Weapon> weapon = Config::GetWeapon(weaponId);
	if(!weapon)
		return Log::Warning("no cannon " + to_string(weaponId));
	multiple = Texts::Format(Config::Str("string_Xbeipao"), Numbers::Format(weapon->multiple));

	READ(in, state);
	valid = !item.empty();
	if(!valid)
		return;

	const int32_t id = Config::GetItemId(item);
	itemName = GetItemName(item, id);
	itemDesc = GetItemDesc(item, id);
	itemIcon = GetItemIcon(item, count);
	itemCount = GetItemCount(id, count);
	scale = GetItemScale(item);
}

Text GrowUpItemData::GetItemCount(int32_t id, int64_t count)
{
	return ItemId::IsWing(id) ? Readable::RentalTime(count) : "x" + Readable::FormatNumber(count);
}

Text GrowUpItemData::GetItemName(const Text &item, int32_t id)
{
	static const map<Text, const char *> names{{"crystal", "string_yijilibao_siseshuijing"}, {"user:diamond", "string_zuanshi"}};
	auto name = names.find(item);
	return Config::Str(name == names.end() ? Config::items.Get(id, &Config::Item::itemName) : name->second);
}

Text GrowUpItemData::GetItemDesc(const Text &item, int32_t id)
{
	static const map<Text, const char *> descs{
		{"crystal", "string_yijilibao_siseshuijingmiaoshu"}, {"user:diamond", "string_goumaidaojuduanzaopaotai"}};
	auto desc = descs.find(item);
	return Config::Str(desc == descs.end() ? Config::items.Get(id, &Config::Item::itemDesc) : desc->second);
}

Text GrowUpItemData::GetItemIcon(const Text &item, int64_t count)
{
	if(Config::GetItemId(item) == ItemId::FURY)
		return "icon_fury_none";
	if(item == "crystal")
		return "icon_crystal";
	if(item == "user:diamond" && (count <= 50 || count >= 70))
		return DiamondIcon(count);
	return Config::GetItemIcon(item);
}

Vec2 GrowUpItemData::GetItemScale(const Text &item) { return item == "user:diamond" ? Vec2{0.7f, 0.7f} : Vec2{0.5f, 0.5f}; }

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
