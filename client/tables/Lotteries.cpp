/*
 * Reads the grades of the lottery, and tells which grade a pool has reached and what a grade pays.
 * The plain and the union table share Lottery::Read and GetPrize, and PrizeOf lets the same
 * getters work on either. An unknown grade or prize name leads to a default Prize, so the getters
 * then return 0 or an empty text.
 */
#include "Lotteries.h"

using namespace std;

namespace Rivu::Config {
void Lottery::Read(const RowReader &in)
{
	in.ReadKey(lotteryId);
	in.Read("threshold_value", threshold);
	// Columns count from 1: the first round reads "prize1", "prize1_icon" and "prize1_number".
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
	// "prize3" gives 2. A character below '1' wraps round to a huge number, so the one comparison
	// below rejects "prize0" as well as "prize7".
	const size_t position = isPrize ? size_t(index.back() - '1') : prizes.size();
	return position < prizes.size() ? prizes[position] : Prize();
}

namespace {
	template <class T> Lottery::Prize PrizeOf(const Table<T> &table, int grade, const Text &index)
	{
		Obj<T> row = table.Get(grade);
		return row ? row->GetPrize(index) : Lottery::Prize();
	}
}

int GetLotteryGrade(float pool)
{
	int grade = 0;
	// Counts the thresholds reached, which is the grade only while ids run from 1 without gaps and
	// thresholds rise with them. With 10, 20 and 30, a pool of 25 counts 2. A pool below them all
	// still has grade 1.
	for(int id : lotterys.rows.Keys())
		grade += pool >= float(GetLotteryThreshold(id));
	return max(grade, 1);
}

int GetLotterPrize(int grade, const Text &index) { return PrizeOf(lotterys, grade, index).id; }
int GetLotteryPrizeNum(int grade, const Text &index) { return PrizeOf(lotterys, grade, index).number; }
Text GetLotteryPrizeIcon(int grade, const Text &index) { return PrizeOf(lotterys, grade, index).icon; }
int GetLotteryUnionPrize(int grade, const Text &index) { return PrizeOf(lotteryUnions, grade, index).id; }
int GetLotteryUnionPrizeNum(int grade, const Text &index) { return PrizeOf(lotteryUnions, grade, index).number; }
Text GetLotteryUnionPrizeIcon(int grade, const Text &index) { return PrizeOf(lotteryUnions, grade, index).icon; }
}
