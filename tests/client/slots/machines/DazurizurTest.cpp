#include "Dazurizur.h"
#include "PiggybankBonusGame.h"

using namespace std;
using namespace Rivu;

// Client and server work out by themselves which pigs are one: on every board they must agree.
TEST(Dazurizur, PigsMergeOnTheScreenAsTheyArePaid)
{
	using Pigs = NS_PIGGYBANK::PiggybankBonusGame;
	for(int board = 0; board < 1 << 15; ++board) {
		Dealer::Cells marked(5, vector<int>(3)), codes = marked;
		for(size_t i = 0; i < 15; ++i) {
			marked[i / 3][i % 3] = board >> i & 1;
			codes[i / 3][i % 3] = board >> i & 1 ? int(NS_PIGGYBANK::PiggybankModel::SYMBOL_BONUS) : 1001;
		}
		vector<Pigs::AlgoRes> paid;
		for(const PigDealer::Block &block : PigDealer::Blocks(marked))
			paid.push_back({block.column, block.row, block.width, block.height});
		ASSERT_EQ(Pigs::BonusSynthesizerHandler(codes), paid) << "board " << board;
	}
}
