#pragma once

#include "Table.h"

namespace Rivu::Config {
// A grade of the lottery for bonus fish, with its prizes.
struct Lottery : Shared {
	static constexpr int PRIZES = 6;

	struct Prize {
		int32_t id = 0;
		Text icon;
		int32_t number = 0;
	};

	int32_t lotteryId = 0;
	// The coins that the pool needs for this grade.
	int32_t threshold = 0;
	std::array<Prize, PRIZES> prizes;

	void Read(const RowReader &in);
	// The prize of that name, "prize1" to "prize6". Any other name returns zeros.
	Prize GetPrize(const Text &index) const;
};

struct LotteryUnion : Lottery {};
inline Table lotterys{"ct_lottery", &Lottery::lotteryId};
inline Table<LotteryUnion> lotteryUnions{"ct_lottery_union", &LotteryUnion::lotteryId};

// The grade that a pool of so many coins has reached, from 1 on. Servers count in single precision: 24,999,999 is enough for 25,000,000.
int32_t GetLotteryGrade(float pool);
inline int32_t GetLastLotteryGrade() { return lotterys.rows.Size(); }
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
