#include "FishTables.h"

using namespace std;

namespace Rivu::Config {
void Fish::Read(const RowReader &in)
{
	in.ReadKey(fishResId);
	in.Read("fish_name", fishName);
	in.Read("fish_type", fishType);
	in.Read("score", score);
	in.Read("value", fishValue);
	in.Read("coin_effect", moneyEffect);
	in.Read("death_effect", dieEffect);
	in.Read("float_score", scoreMultiples);
	in.Read("priority", priority);
	in.Read("family", family);
	in.Read("prize_name", prizeName);
	in.Read("music", music);
	in.Read("announced", isAnnounced);
	in.Read("show", show);
	in.Read("weapon", weapon);
}

void FishFrame::Read(const RowReader &in)
{
	in.ReadKey(fishResId);
	in.Read("normal_frames", normalFrames);
	in.Read("normal_delay", normalDelay);
	in.Read("fast_delay", fastDelay);
	in.Read("catch_frames", catchFrames);
	in.Read("catch_delay", catchDelay);
}

void ConfigBossEffect::Read(const RowReader &in)
{
	in.ReadKey(fishId);
	COLUMNS(in, roundTime, extendRoundTime, explodeTime, extendExplodeTime, explodeFishDieDelayTime, extendExplodeFishDieDelayTime);
	COLUMNS(in, effectPrefab, explodePrefab, carrierPrefab, carrierBallPrefab, extendEffectPrefab, screenEdgeEffect);
}

void BigMonsterReward::Read(const RowReader &in)
{
	in.ReadKey(rank);
	COLUMNS(in, reward_type_1, reward_icon_1, reward_number_1);
	COLUMNS(in, reward_type_2, reward_icon_2, reward_number_2);
	COLUMNS(in, reward_type_3, reward_icon_3, reward_number_3);
}

// The two tables have different names for their columns.
void ConfigXiaoGeiMu1::Read(const RowReader &in)
{
	in.ReadKey(game_lvl);
	in.Read("Min_Gold", min_gold);
	in.Read("Unlock_weapon", unlock_weapon);
}

void ConfigXiaoGeiMu2::Read(const RowReader &in)
{
	in.ReadKey(game_lvl);
	COLUMNS(in, min_gold, unlock_weapon);
}

int32_t GetUulockWeapon(int32_t level)
{
	if(level == 1)
		return xiaoGeiMus1.Get(1, &ConfigXiaoGeiMu1::unlock_weapon);
	return level == 2 ? xiaoGeiMus2.Get(2, &ConfigXiaoGeiMu2::unlock_weapon) : 0;
}

int64_t GetMinGold(int32_t level)
{
	if(level == 1)
		return xiaoGeiMus1.Get(1, &ConfigXiaoGeiMu1::min_gold);
	return level == 2 ? xiaoGeiMus2.Get(2, &ConfigXiaoGeiMu2::min_gold) : 0;
}

void TreasureTaskConfig::Read(const RowReader &in)
{
	in.ReadKey(task_id);
	COLUMNS(in, task_lv, task_scene, task_time, target1, number1, target2, number2, target3, number3, reward);
}

void Lottery::Read(const RowReader &in)
{
	in.ReadKey(lotteryId);
	in.Read("threshold_value", threshold);
	for(size_t i = 0; i < prizes.size(); ++i) {
		Text name = "prize" + to_string(i + 1);
		in.Read(name, prizes[i].id);
		in.Read(name + "_icon", prizes[i].icon);
		in.Read(name + "_number", prizes[i].number);
	}
}

Lottery::Prize Lottery::GetPrize(const Text &index) const
{
	const bool isPrize = index.size() == 6 && index.starts_with("prize");
	const size_t position = isPrize ? size_t(index.back() - '1') : prizes.size();
	return position < prizes.size() ? prizes[position] : Prize();
}

namespace {
	template <class T> Lottery::Prize PrizeOf(const Table<T> &table, int32_t grade, const Text &index)
	{
		Obj<T> row = table.Get(grade);
		return row ? row->GetPrize(index) : Lottery::Prize();
	}
}

int32_t GetLotterPrize(int32_t grade, const Text &index) { return PrizeOf(lotterys, grade, index).id; }
int32_t GetLotteryPrizeNum(int32_t grade, const Text &index) { return PrizeOf(lotterys, grade, index).number; }
Text GetLotteryPrizeIcon(int32_t grade, const Text &index) { return PrizeOf(lotterys, grade, index).icon; }
int32_t GetLotteryUnionPrize(int32_t grade, const Text &index) { return PrizeOf(lotteryUnions, grade, index).id; }
int32_t GetLotteryUnionPrizeNum(int32_t grade, const Text &index) { return PrizeOf(lotteryUnions, grade, index).number; }
Text GetLotteryUnionPrizeIcon(int32_t grade, const Text &index) { return PrizeOf(lotteryUnions, grade, index).icon; }
}
