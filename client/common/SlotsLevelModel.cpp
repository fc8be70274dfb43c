/*
 * Keeps the player's level and gathers the level-ups that are still to be shown. The messages at
 * the end feed it: one sets the whole state, the other goes through ParseLevelUp, which queues a
 * level-up if it brings a gain. A level-up that meets a waiting one is merged into it, so these
 * methods keep at most one in the queue. TakeLevelUp hands it over, and ReturnLevelUp puts it
 * back.
 */
#include "SlotsLevelModel.h"

#include "BI.h"
#include "EventCenter.h"
#include "GameDataMessage.h"
#include "HandlerPlayerProperty.h"
#include "ItemId.h"
#include "Listen.h"
#include "Me.h"
#include "NetCenter.h"
#include "Reflect.h"
#include "SDKInterface.h"

using namespace std;

namespace NS_SLOTS {
int64_t LevelUp::CountOf(const Text &name) const
{
	auto found = ranges::find(reward, name, &LevelReward::name);
	return found == reward.end() ? 0 : found->count;
}

void LevelUp::Merge(const LevelUp &next)
{
	// Starting from the later one lets its level and limits win; window type, tip and rewards are
	// then joined with the earlier ones. 100 coins and 50 coins become one entry of 150.
	LevelUp both = next;
	both.wnd_type = max(wnd_type, next.wnd_type);
	both.isShowMaxBetTip |= isShowMaxBetTip;
	for(const LevelReward &gift : reward) {
		auto same = ranges::find(both.reward, gift.name, &LevelReward::name);
		if(same == both.reward.end())
			both.reward.push_back(gift);
		else
			same->count += gift.count;
	}
	for(const MsgGiftItem &item : paid)
		both.paid.Add(item);
	*this = std::move(both);
}

void SlotsLevelModel::ReadExperience(const Json &in, const Json &gain)
{
	READ(in, user_level_exp, total_exp);
	// `user_level_exp` is what is still missing: with 1000 in all and 300 missing, 700 are there.
	next_level_exp = total_exp - user_level_exp;
	if(!gain)
		return;
	vector<LevelReward> rewards;
	ReadValue(gain, rewards);
	auto coins = ranges::find(rewards, "user:chip", &LevelReward::name);
	if(coins != rewards.end())
		next_level_gain_coin = coins->count;
}

void SlotsLevelModel::ParseLevelInfo(const Json &block)
{
	READ(block, user_level, max_level, max_bet_multiple, task_system_open);
	ReadExperience(block, block.At("next_level_gain"));
}

bool SlotsLevelModel::AddStake(int64_t coins)
{
	// An exact hit is refused too, and nothing changes: with 300 missing, a stake of 299 leaves 1,
	// while 300 returns false.
	if(coins >= user_level_exp)
		return false;
	user_level_exp -= coins;
	next_level_exp += coins;
	return true;
}

void SlotsLevelModel::ParseLevelUp(const Json &result)
{
	LevelUp up;
	READ(result, user_level);
	ReadMember(result, "max_bet_multiple", up.max_bet_multiple);
	ReadMember(result, "wnd_type", up.wnd_type);
	ReadMember(result, "free_coin_base_chip", up.free_coin_base_chip);
	ReadMember(result, "task_system_open", up.task_system_open);

	// Has to be compared before the next line overwrites the old limit.
	up.isShowMaxBetTip = up.max_bet_multiple > max_bet_multiple;
	max_bet_multiple = up.max_bet_multiple;

	if(Json gain = result.At("gain")) {
		ReadValue(gain, up.reward);
		for(const LevelReward &gift : up.reward) {
			// Other rewards are listed in `reward` but are not booked in `paid`.
			if(bool isCoins = gift.name == "user:chip"; isCoins || gift.name == "user:diamond")
				up.paid.Add(MsgGiftItem::Book(isCoins ? Money::COINS : Money::DIAMONDS, gift.count));
		}
		up.level = user_level;
		task_system_open = up.task_system_open;
		if(levelUpQueue.empty())
			levelUpQueue.push_back(up);
		else
			levelUpQueue.front().Merge(up);
	}

	if(Json next = result.At("next_level_info"))
		ReadExperience(next, next.At("gain"));
	EventCenter::Trigger("evt_slots_level_up");
	ReportUserLevel(user_level);
}

optional<LevelUp> SlotsLevelModel::TakeLevelUp()
{
	if(levelUpQueue.empty())
		return nullopt;
	LevelUp up = std::move(levelUpQueue.front());
	levelUpQueue.pop_front();
	return up;
}

void SlotsLevelModel::ReturnLevelUp(LevelUp up)
{
	// Cleared before merging, so that the next take carries only what came in meanwhile and not
	// the same payment again.
	up.paid = Rewards();
	if(!levelUpQueue.empty()) {
		up.Merge(levelUpQueue.front());
		levelUpQueue.pop_front();
	}
	levelUpQueue.push_front(up);
}

void SlotsLevelModel::ReportUserLevel(int32_t level)
{
	static const map<int32_t, int32_t> MILESTONES{
		{1, SLOTS_LEVLE_1},
		{5, SLOTS_LEVLE_5},
		{10, SLOTS_LEVLE_10},
		{15, SLOTS_LEVLE_15},
		{20, SLOTS_LEVLE_20},
	};
	// Matches exact levels: a jump from 4 to 6 reports nothing.
	auto found = MILESTONES.find(level);
	if(found == MILESTONES.end())
		return;
	BI::ReportBi(found->second);
	Text name = "Level-" + to_string(level) + "-slots";
	SDKInterface::Inst().Report(name, name);
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == HALL_GAME && msg.gdata.slotsUserLevel)
		SlotsLevelModel::Inst().ParseLevelInfo(msg.gdata.slotsUserLevel);
}

HANDLE("user_level_up", const Json &msg)
{
	// The message may come twice. Without "gain" it only updates what the present level allows.
	const Json *result = SlotsDataParser::JsonObj(msg, "result");
	// The negation counts as 1. At level 7 a message with "gain" must name at least 8, so its
	// repetition is dropped; one without "gain" passes from 7 on.
	if(result && SlotsDataParser::Int(*result, "user_level") > SlotsLevelModel::Level() - !result->Has("gain"))
		SlotsLevelModel::Inst().ParseLevelUp(*result);
}

REFLECT(SlotsLevelModel, Shared) { STATICS(Level, WaitingLevelUps); }
}
