#include "client/slots/machines/jade_emperor/VaziravurModel.h"
#include "engine/scene/App.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;
using namespace NS_VAZIRAVUR;

namespace {
// The model after a result that is written row by row: W is a wild, C a coin, G the greatest coin, and a dot any other symbol.
VaziravurModel &ReadResult(const Text &rows, const Text &lines)
{
	SlotsModel &model = SlotsModel::Inst();
	model.SetGameType(NORMAL_GAME);
	Arrange(model.lastResult).viewReels = Cells(5, vector<int>(3));

	constexpr int OTHER_SYMBOL = 1001;
	const map<char, int> codes{
		{'W', VaziravurModel::SYMBOL_WILD},
		{'C', VaziravurModel::FIRST_COIN},
		{'G', VaziravurModel::SECOND_GRAND},
		{'.', OTHER_SYMBOL},
	};

	for(size_t i = 0; i < 15; ++i)
		Arrange(model.lastResult).viewReels[i % 5][i / 5] = codes.at(rows[i]);
	Arrange(model.lastResult).winLines = Json::Parse(lines);
	VaziravurModel::Inst().SetupResultData();
	return VaziravurModel::Inst();
}
}

TEST(JadeEmperor, WildsSmileWhereTwoLinesWinAndTheyStandAboveEachOther)
{
	const Text oneLine = R"([{"line_id": 1, "index_list": [2, 7, 12]}])";
	const Text twoLines = R"([{"line_id": 1, "index_list": [12, 2]}, {"line_id": 2, "index_list": [7]}])";
	EXPECT_TRUE(ReadResult(".W....W....W...", oneLine).GetSmileEffectList().empty());
	EXPECT_TRUE(ReadResult(".W.........W...", twoLines).GetSmileEffectList().empty());
	const auto &smiles = ReadResult(".W....W....W...", twoLines).GetSmileEffectList();
	ASSERT_EQ(smiles.size(), 1u);
	EXPECT_EQ(tuple(smiles[0].column, smiles[0].row, smiles[0].count), tuple(1, 0, 3));
}

TEST(JadeEmperor, CoinsRingFromReelToReelAndAFullBoardIsGrand)
{
	const VaziravurModel &model = ReadResult("C..C....C...C..", "[]");
	constexpr int RINGS[] = {1, 0, 2, 3, 0};
	for(int column = 0; column < 5; ++column)
		EXPECT_EQ(model.GetCoinColumnEffect(column), RINGS[column]);
	EXPECT_FALSE(ReadResult("CCCCCCCCCCCCCC.", "[]").JudgeGrandEffect());
	EXPECT_TRUE(ReadResult("CCCCCCCCCCCCCCC", "[]").JudgeGrandEffect());
	EXPECT_TRUE(ReadResult("....G..........", "[]").JudgeGrandEffect());
}

// Measures the time from the press until all reels stand, and the frame rate.
TEST(JadeEmperor, KeepsItsRhythm)
{
	SlotsPlayer player("Vaziravur");
	EXPECT_EQ(App::targetFrameRate, 60);
	ASSERT_TRUE(SlotsPlayer::Spin());
	float time = 0;
	for(; SlotsModel::Inst().GetGameStatus() != SHOW_REWARD && time < 10; time += 1 / 60.f)
		App::RunFrame(1 / 60.f);
	// The first reel, four more, the bounce of the last, and a short pause.
	EXPECT_NEAR(time, 1.08f + 4 * 0.23f + 0.23f + 0.2f, 0.15f);
}
