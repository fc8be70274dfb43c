#include "Shell.h"
#include "Slots.h"
#include "SlotsPlayer.h"
#include "View.h"

using namespace std;
using namespace Rivu;

// Every machine that the sandbox deals for: whatever it shows, the player gets on, and his coins are right.
struct AnyMachine : testing::TestWithParam<Text> {
	static void SetUpTestSuite() { Shell::Start(); }
	static vector<Text> All()
	{
		vector<Text> names;
		for(const auto &file : filesystem::directory_iterator(Dealer::MACHINES))
			names.push_back(file.path().stem());
		ranges::sort(names);
		return names;
	}
};

TEST_P(AnyMachine, PlaysItsTourAndPaysWhatItShows)
{
	{
		SlotsPlayer player(GetParam());
		for(int i = 0; i < 16; ++i) {
			SCOPED_TRACE(testing::Message() << "spin " << i);
			float frame = i % 4 ? 0.1f : 0.33f;
			ASSERT_TRUE(SlotsPlayer::Spin());
			App::Run(0.2f * float(i % 9), frame);
			SlotsPlayer::Press("Btn_stop");
			ASSERT_TRUE(player.Settle(frame)) << "the machine stands still";
			EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
		}
	}
	for(const Text &line : Log::Take())
		EXPECT_FALSE(line.starts_with("error")) << line;
}

TEST_P(AnyMachine, IsReadyWithinASecond)
{
	SlotsPlayer player(GetParam(), 1, false);
	NS_SLOTS::Slots::Enter(GetParam(), NS_SLOTS::Slots::GAME_ID);
	App::Run(1);
	EXPECT_TRUE(SlotsPlayer::Spin());
}

INSTANTIATE_TEST_SUITE_P(Sandbox, AnyMachine, testing::ValuesIn(AnyMachine::All()), [](const auto &info) { return info.param; });
