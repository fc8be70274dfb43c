/*
 * Compares the pig machine's client with the sandbox server that pays for it, and checks what it
 * shows while the reels turn and in the bonus game. The merging is tried on all boards without a
 * screen. The other tests start a player on the machine, then feed the model a message or read the
 * symbols and pigs out of the scene frame by frame.
 */
#include "client/View.h"
#include "client/slots/machines/piggy_vault/PiggybankBonusGame.h"
#include "sandbox/slots/PigLogic.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;

// Client and server each calculate which pigs merge: they must agree on every board.
TEST(PiggyVault, PigsMergeOnTheScreenAsTheyArePaid)
{
	using Pigs = NS_PIGGYBANK::PiggybankBonusGame;
	// Each of the 15 bits is one cell, counted down the columns: bit i is column i / 3, row i % 3.
	// Board 9 has bits 0 and 3 set, so it has pigs in the top row of the first two columns. The
	// lists are compared in order, so both sides must also find the blocks in the same sequence.
	for(int board = 0; board < 1 << 15; ++board) {
		MachineLogic::Cells marked(5, vector<int>(3)), codes = marked;
		for(size_t i = 0; i < 15; ++i) {
			marked[i / 3][i % 3] = board >> i & 1;
			codes[i / 3][i % 3] = board >> i & 1 ? int(NS_PIGGYBANK::PiggybankModel::SYMBOL_BONUS) : 1001;
		}

		vector<Pigs::AlgoRes> paid;
		for(const PigLogic::Block &block : PigLogic::Blocks(marked))
			paid.push_back({block.column, block.row, block.width, block.height});
		ASSERT_EQ(Pigs::BonusSynthesizerHandler(codes), paid) << "board " << board;
	}
}

TEST(PiggyVault, PigsOutsideTheReelsAreIgnored)
{
	SlotsPlayer player("Dazurizur");
	auto &machine = NS_PIGGYBANK::PiggybankModel::Inst();
	// Places are given as column and row on a board of 5 by 3. The first line keeps only {0, 0},
	// although it announces two pigs. The second has nothing but row 3, one below the last, and
	// goes altogether.
	machine.ParseTableCall({{"action", "spin"},
		{"bonus_win_lines",
			Json::Array({Json{{"bonus_multiple", "5"}, {"bonus_count", 2}, {"bonus_index", vector<vector<int>>{{0, 0}, {9, 0}, {1, -1}}}},
				Json{{"bonus_multiple", "5"}, {"bonus_count", 1}, {"bonus_index", vector<vector<int>>{{0, 3}}}}})}});
	ASSERT_EQ(machine.m_winLines().size(), 1u);
	EXPECT_EQ(machine.m_winLines()[0].bonus_index.size(), 1u);
}

// The wilds stay whole however long the reels turn for an answer.
TEST(PiggyVault, BigWildsGoByInOnePiece)
{
	SlotsPlayer player("Dazurizur");
	Ref<NS_SLOTS::SlotsController> reels = FindByName("reels")->Get<NS_SLOTS::SlotsController>();

	// The part of the tall wild, counted from its top; -1 for other symbols.
	auto part = [](Ref<NS_SLOTS::ReelSymbol> symbol) {
		Ref<Node> tall = symbol->Art() ? symbol->Art()->Find("tall") : nullptr;
		// The art hangs at the same spot from each of its cells, so its offset tells the cell: one
		// cell down means the top, part 0, no offset means part 1, one cell up means the bottom,
		// part 2.
		return tall ? int(round(tall->localPos.y / symbol->node->size.y)) + 1 : -1;
	};

	player.server->SetBehaviour(SlotsServer::IGNORES);
	ASSERT_TRUE(SlotsPlayer::Spin());

	// Counted anew in each frame. It only proves that tall wilds came by at all, as the check
	// below would also pass without them.
	int tallWilds = 0;
	for(int frame = 0; frame < 880; ++frame) {
		App::RunFrame(1 / 60.f);
		for(int column = 0; column < reels->ColumnCount(); ++column) {
			auto symbols = reels->GetSlotPoolSymbols<NS_SLOTS::ReelSymbol>(column);
			for(size_t i = 1; i < symbols.size(); ++i) {
				int below = part(symbols[i - 1]);
				int above = part(symbols[i]);
				tallWilds += above == 2;
				// The pool runs from bottom to top, so a wild must read 2, 1, 0. Above its top, or
				// above another symbol, comes either no wild or the bottom of a new one.
				ASSERT_TRUE(below > 0 ? above == below - 1 : above < 0 || above == 2) << below << " below " << above;
			}
		}
	}

	EXPECT_GT(tallWilds, 0);
}

TEST(PiggyVault, TheBoardShowsTheMergedPigs)
{
	using Pigs = NS_PIGGYBANK::PiggybankBonusGame;
	SlotsPlayer player("Dazurizur");
	const NS_SLOTS::SlotsModel &model = NS_SLOTS::SlotsModel::Inst();
	set<NS_SLOTS::Cells> boards;
	for(int frame = 0; frame < 4000 && boards.size() < 5; ++frame) {
		// Most of these calls come at a moment when no spin is possible, so the result is not
		// looked at.
		SlotsPlayer::Spin();
		player.PressAll();
		App::RunFrame(0.05f);
		if(model.GetGameType() != NS_SLOTS::BONUS_GAME || model.GetGameStatus() != NS_SLOTS::STARTED)
			continue;

		// Multisets, because a board may hold several pigs of one size. A block two wide and one
		// high is the node "pig21".
		multiset<Text> standing, merged;
		Ref<Node> board = FindByName("pigs");
		for(Ref<Node> child : board->Children()) {
			if(child->Get<NS_PIGGYBANK::PiggybankNewPig>())
				standing.insert(child->name);
		}
		for(const Pigs::AlgoRes &block : Pigs::BonusSynthesizerHandler(model.lastResult().viewReels))
			merged.insert("pig" + to_string(block.matrix_width) + to_string(block.matrix_height));
		ASSERT_EQ(standing, merged);
		boards.insert(model.lastResult().viewReels);
	}

	EXPECT_EQ(boards.size(), 5u);
}
