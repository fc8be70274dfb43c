#pragma once

#include "Table.h"

namespace Rivu::Config {
// A grade of the lottery for bonus fish, with its prizes.
struct Lottery : Shared {
	static constexpr int PRIZES = 6;

	struct Prize {
		int id = 0;
		Text icon;
		int number = 0;
	};

	int lotteryId = 0;
	// The coins that the pool needs for this grade.
	int threshold = 0;
	std::array<Prize, PRIZES> prizes;

	void Read(const RowReader &in);
	// The prize of that name, "prize1" to "prize6". Any other name returns zeros.
	Prize GetPrize(const Text &index) const;
};

struct LotteryUnion : Lottery {};
inline Table lotterys{"ct_lottery", &Lottery::lotteryId};
inline Table<LotteryUnion> lotteryUnions{"ct_lottery_union", &LotteryUnion::lotteryId};

// The grade that a pool of so many coins has reached, from 1 on. Servers count in single precision: 24,999,999 is enough for 25,000,000.
int GetLotteryGrade(float pool);
inline int GetLastLotteryGrade() { return lotterys.rows.Size(); }
inline Obj<Lottery> GetLottery(int grade) { return lotterys.Get(grade); }
inline int GetLotteryThreshold(int grade) { return lotterys.Get(grade, &Lottery::threshold); }
int GetLotterPrize(int grade, const Text &index);
int GetLotteryPrizeNum(int grade, const Text &index);
Text GetLotteryPrizeIcon(int grade, const Text &index);
inline Obj<LotteryUnion> GetLotteryUnion(int grade) { return lotteryUnions.Get(grade); }
inline int GetLotteryUnionThreshold(int grade) { return lotteryUnions.Get(grade, &LotteryUnion::threshold); }
int GetLotteryUnionPrize(int grade, const Text &index);
int GetLotteryUnionPrizeNum(int grade, const Text &index);
Text GetLotteryUnionPrizeIcon(int grade, const Text &index);
}
