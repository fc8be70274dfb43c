#include "Popup.h"
#include "Shell.h"
#include "Slots.h"
#include "SlotsPayTable.h"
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

TEST_P(AnyMachine, GoesTheOtherWayAtEachChoice)
{
	SlotsPlayer player(GetParam(), 1, false);
	player.sandbox->books.notes.Set("tour", "other");
	player.server = &player.sandbox->Open<SlotsServer>();
	player.Enter();
	ranges::replace(player.buttons, "choice1", "choice4");
	player.buttons.push_back("choice2");
	for(int i = 0; i < 3; ++i) {
		ASSERT_TRUE(SlotsPlayer::Spin());
		ASSERT_TRUE(player.Settle(0.1f)) << "the machine stands still";
		EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
	}
}

// He leaves each feature twice, a little later each time; once an answer is lost there.
TEST_P(AnyMachine, GoesOnWithWhatThePlayerHasLeft)
{
	SlotsPlayer player(GetParam());
	player.buttons.insert(player.buttons.end(), {"Btn_spin", "Btn_leftCountInSpecial"});
	auto isOpen = [&] { return player.server->Machine().FreeSpins() || player.server->Machine().HasOpenChoice(); };
	for(int i = 0; i < 8; ++i) {
		SCOPED_TRACE(testing::Message() << "spin " << i);
		ASSERT_TRUE(SlotsPlayer::Spin());
		App::Run(0.5f);
		for(int times = 0; times < 3 && isOpen(); ++times) {
			player.server->isSilent = times == 1;
			for(float time = 0; time < (times == 1 ? 20 : 4 + 3 * float(times)); time += 0.1f) {
				player.PressAll();
				App::Frame(0.1f);
			}
			player.server->isSilent = false;
			if(times != 1)
				player.Enter();
		}
		ASSERT_TRUE(player.Settle(0.1f)) << "the machine stands still";
		EXPECT_EQ(SlotsPlayer::ShownCoins(), player.Coins());
	}
}

TEST_P(AnyMachine, TellsWhatItsSymbolsPay)
{
	SlotsPlayer player(GetParam(), 1, false);
	Ref<Node> rules = Asset::LoadPrefab(Popup::Root(), NS_SLOTS::Slots::Bundle("prefab"), "Rule");
	ASSERT_TRUE(rules);
	List<Ref<NS_SLOTS::SlotsPayTable>> pages = rules->All<NS_SLOTS::SlotsPayTable>(true);
	ASSERT_EQ(pages.Size(), 1);
	ifstream in(Dealer::MACHINES + GetParam() + ".json");
	const Json odds = Json::Parse(Text(istreambuf_iterator<char>(in), {}));
	double units = odds.Has("lines") ? odds.At("lines").Size() : 100;
	ASSERT_EQ(pages.At(0)->pays.Size(), odds.At("pays").Size());
	for(const Text &line : pages.At(0)->pays) {
		istringstream words(line);
		int code;
		words >> code;
		for(const auto &[letter, pays] : odds.At("pays").Members())
			if(odds.At("symbols").At(letter).As<int>() == code)
				for(const Json &pay : pays.Items()) {
					double told = 0;
					words >> told;
					EXPECT_NEAR(told, pay.As<double>() / units, 0.006) << line;
				}
	}
}

TEST_P(AnyMachine, IsReadyWithinASecond)
{
	SlotsPlayer player(GetParam(), 1, false);
	NS_SLOTS::Slots::Enter(GetParam(), NS_SLOTS::Slots::GAME_ID);
	App::Run(1);
	EXPECT_TRUE(SlotsPlayer::Spin());
}

INSTANTIATE_TEST_SUITE_P(Sandbox, AnyMachine, testing::ValuesIn(AnyMachine::All()), [](const auto &info) { return info.param; });
