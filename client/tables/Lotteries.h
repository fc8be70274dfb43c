#pragma once

#include "Table.h"

namespace Rivu::Config {
// A grade of the lottery for bonus fish, with six prizes.
struct Lottery : Shared {
	struct Prize {
		int32_t id = 0;
		Text icon;
		int32_t number = 0;
	};

	int32_t lotteryId = 0;
	// The coins that the pool needs for this grade.
	int32_t threshold = 0;
	std::array<Prize, 6> prizes;

	void Read(const RowReader &in);
	// The prize of that name, "prize1" to "prize6". Any other name returns zeros.
	Prize GetPrize(const Text &index) const;
};

struct LotteryUnion : Lottery {};
inline Table lotterys{"ct_lottery", &Lottery::lotteryId};
inline Table<LotteryUnion> lotteryUnions{"ct_lottery_union", &LotteryUnion::lotteryId};

inline Obj<Lottery> GetLottery(int32_t grade) { return lotterys.Get(grade); }
inline int32_t GetLotteryThreshold(int32_t grade) { return lotterys.Get(grade, &Lottery::threshold); }
int32_t GetLotterPrize(int32_t grade, const Text &index);
int32_t GetLotteryPrizeNum(int32_t grade, const Text &index);
Text GetLotteryPrizeIcon(int32_t grade, const Text &index);
inline Obj<LotteryUnion> GetLotteryUnion(int32_t grade) { return lotteryUnions.Get(grade); }
inline int32_t GetLotteryUnionThreshold(int32_t grade) { return lotteryUnions.Get(grade, &LotteryUnion::threshold); }
int32_t GetLotteryUnionPrize(int32_t grade, const Text &index);
int32_t GetLotteryUnionPrizeNum(int32_t grade, const Text &index);
Text GetLotteryUnionPrizeIcon(int32_t grade, const Text &index);
}
