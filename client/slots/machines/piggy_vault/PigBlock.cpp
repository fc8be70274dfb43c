#include "PigBlock.h"

#include "PiggybankModel.h"

using namespace std;

namespace NS_PIGGYBANK {
namespace {
	constexpr int ROWS = PigBlock::ROWS;
	// Sets of rows within a column: a bit for each row, the highest for the top one.
	constexpr int ALL_ROWS = 0b111;
	constexpr int UPPER_ROWS = 0b110;
	constexpr int LOWER_ROWS = 0b011;

	int RowBits(const PigBlock &block) { return ((1 << block.matrix_height) - 1) << (ROWS - block.matrix_height - block.row); }

	// The largest block of pigs at least two cells high; an empty one when there is none. Takes the rows with pigs of each column.
	PigBlock LargestBlock(const vector<int> &pigRows)
	{
		PigBlock largest{};
		for(int from = 0; from < ssize(pigRows); ++from) {
			int common = ALL_ROWS;
			for(int to = from; to < ssize(pigRows); ++to) {
				common &= pigRows[to];
				if(common != ALL_ROWS && common != UPPER_ROWS && common != LOWER_ROWS)
					break;

				const PigBlock block{
					.column = from,
					.row = common == LOWER_ROWS ? 1 : 0,
					.matrix_width = to - from + 1,
					.matrix_height = common == ALL_ROWS ? ROWS : ROWS - 1,
				};
				if(pair(block.Size(), block.matrix_height) > pair(largest.Size(), largest.matrix_height))
					largest = block;
			}
		}
		return largest;
	}
}

vector<PigBlock> PigBlock::Merge(const Cells &board)
{
	auto addBit = [](int bits, int code) { return bits * 2 + (code == PiggybankModel::SYMBOL_BONUS ? 1 : 0); };
	vector<int> pigRows;
	for(const vector<int> &codes : board)
		pigRows.push_back(accumulate(codes.begin(), codes.end(), 0, addBit));

	vector<PigBlock> blocks;
	for(PigBlock largest = LargestBlock(pigRows); largest.Size(); largest = LargestBlock(pigRows)) {
		for(int column = largest.column; column < largest.column + largest.matrix_width; ++column)
			pigRows[column] &= ~RowBits(largest);
		blocks.push_back(largest);
	}

	for(int column = 0; column < ssize(pigRows); ++column) {
		for(int row = 0; row < ROWS; ++row) {
			if(const PigBlock single = PigBlock::Single({column, row}); pigRows[column] & RowBits(single))
				blocks.push_back(single);
		}
	}
	return blocks;
}
}
