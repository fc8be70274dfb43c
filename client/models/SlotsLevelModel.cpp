/*
 * Tracks the player's slots level between the server's messages. "game_data" sets the standing,
 * stakes lower the missing experience locally, and "user_level_up" confirms a new level. Rewards
 * of confirmed levels gather in `levelUpQueue`, merged into one, until someone takes them; their
 * coins and diamonds are booked on arrival but shown later.
 */
#include "SlotsLevelModel.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/tables/Items.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
int64_t LevelUp::CountOf(int moneyId) const
{
	for(const LevelReward &gift : reward) {
		if(Config::GetMoneyId(gift.name) == moneyId)
			return gift.count;
	}
	return 0;
}

void LevelUp::Read(const Json &in)
{
	READ(in, wnd_type, max_bet_multiple, task_system_open, free_coin_base_chip);
	ReadMember(in, "user_level", level);
	// A gain that can't be read must not pass for none.
	if(const Json gain = in.At("gain"))
		ReadValue(gain, reward);
}

// The later level-up wins for the level and its limits, while rewards and booked money add up: 100
// coins here and 200 in `next` make one entry of 300.
void LevelUp::Merge(const LevelUp &next)
{
	LevelUp merged = next;
	// The window types are ordered by value, so a red window is not lost to a later small board.
	merged.wnd_type = max(wnd_type, next.wnd_type);
	merged.isShowMaxBetTip |= isShowMaxBetTip;
	for(const LevelReward &gift : reward) {
		auto same = ranges::find(merged.reward, gift.name, &LevelReward::name);
		if(same == merged.reward.end())
			merged.reward.push_back(gift);
		else
			same->count += gift.count;
	}

	for(const MsgGiftItem &item : paid)
		merged.paid.Add(item);
	*this = std::move(merged);
}

void LevelStanding::Read(const Json &in)
{
	READ(in, user_level, max_level, max_bet_multiple, task_system_open);
	ReadExperience(in, in.At("next_level_gain"));
}

void LevelStanding::ReadExperience(const Json &in, const Json &gain)
{
	READ(in, user_level_exp, total_exp);
	// Without a gain, or without coins in it, the amount told earlier stays.
	if(!gain)
		return;
	vector<LevelReward> rewards;
	ReadValue(gain, rewards);
	auto isCoins = [](const LevelReward &reward) { return Config::GetMoneyId(reward.name) == CurrencyId::COINS; };
	auto coins = ranges::find_if(rewards, isCoins);
	if(coins != rewards.end())
		next_level_gain_coin = coins->count;
}

double SlotsLevelModel::LevelProgress() const
{
	if(IsAtTop())
		return 1;
	// With 50 of 200 missing this is 150 / 200 = 0.75. The clamp covers more missing experience
	// than the level needs, and a total of 0 gives 0 instead of a division by zero.
	return standing.total_exp > 0 ? clamp(double(next_level_exp()) / double(standing.total_exp), 0., 1.) : 0;
}

void SlotsLevelModel::AddStake(int64_t coins)
{
	// Before the first level data both levels are 0, which passes for the top, so such stakes are
	// ignored.
	if(IsAtTop() || coins <= 0)
		return;
	// With 50 missing, a stake of 50 or more leaves the 50 in place and only shows a full bar; the
	// server's message then brings the new values.
	const bool isLevelReached = coins >= standing.user_level_exp;
	if(!isLevelReached)
		standing.user_level_exp -= coins;
	EventCenter::Trigger("evt_level_progress", {isLevelReached ? 1 : LevelProgress()});
}

void SlotsLevelModel::ParseLevelInfo(const Json &block) { standing.Read(block); }

void SlotsLevelModel::ParseLevelUp(const Json &result)
{
	LevelUp levelUp;
	// What the message leaves out stays as it is.
	levelUp.max_bet_multiple = standing.max_bet_multiple;
	levelUp.task_system_open = standing.task_system_open;
	levelUp.Read(result);
	// Compare before the standing takes over the new limit below, or the tip would never show.
	levelUp.isShowMaxBetTip = levelUp.max_bet_multiple > standing.max_bet_multiple;
	standing.user_level = levelUp.level;
	standing.max_bet_multiple = levelUp.max_bet_multiple;

	// Without "gain" there is nothing to announce, so the queue stays untouched.
	if(result.At("gain")) {
		for(const LevelReward &gift : levelUp.reward) {
			const int money = Config::GetMoneyId(gift.name);
			// Other items stay in `reward` for display, but are not booked here.
			if(money == CurrencyId::COINS || money == CurrencyId::DIAMONDS)
				levelUp.paid.Add(BookForOwnShow(money, gift.count));
		}

		standing.task_system_open = levelUp.task_system_open;
		if(levelUpQueue)
			levelUpQueue->Merge(levelUp);
		else
			levelUpQueue = levelUp;
	}

	if(Json next = result.At("next_level_info"))
		standing.ReadExperience(next, next.At("gain"));
	EventCenter::Trigger("evt_slots_level_up");
	ReportUserLevel(standing.user_level);
}

// Empties only the money. The level-up stays queued, so its window can still open, and taking it
// later doesn't yield the same coins again.
Rewards SlotsLevelModel::TakePaid() { return levelUpQueue ? exchange(levelUpQueue->paid, {}) : Rewards(); }

void SlotsLevelModel::ReportUserLevel(int level)
{
	static const map<int, int> MILESTONES{
		{1, SLOTS_LEVLE_1},
		{5, SLOTS_LEVLE_5},
		{10, SLOTS_LEVLE_10},
		{15, SLOTS_LEVLE_15},
		{20, SLOTS_LEVLE_20},
	};

	// Only exact levels match: a jump from 4 to 6 reports nothing for 5.
	auto found = MILESTONES.find(level);
	if(found == MILESTONES.end())
		return;

	BI::Report(found->second);
	Text name = "Level-" + to_string(level) + "-slots";
	SDKInterface::Inst().Report(name, name);
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == HALL_GAME && msg.gdata.slotsUserLevel)
		SlotsLevelModel::Inst().ParseLevelInfo(msg.gdata.slotsUserLevel);
}

LISTEN("evt_update_level_progress", int64_t stake) { SlotsLevelModel::Inst().AddStake(stake); }

HANDLE("user_level_up", const Json &msg)
{
	const Json *result = SlotsDataParser::JsonObj(msg, "result");
	if(!result)
		return;
	const int level = SlotsDataParser::Int(*result, "user_level");
	// The message may come twice. Without "gain" it only updates what the current level allows.
	const bool isUpdate = !result->Has("gain") && level == SlotsLevelModel::Level();
	// At level 7, a repeated message for level 7 with "gain" is dropped, so its rewards are not
	// booked twice. Lower levels are dropped, too.
	if(level > SlotsLevelModel::Level() || isUpdate)
		SlotsLevelModel::Inst().ParseLevelUp(*result);
}

REFLECT(SlotsLevelModel, Shared) { STATICS(Level, HasLevelUp); }
}
