/*
 * Tests the docks of the lobby and of a slot machine, whose columns gain and lose buttons as the
 * models change. A test sets a model with Arrange, triggers the matching event, and reads the
 * columns back as text. After joins the last two steps, and KnownButtons runs a frame before it
 * reads. The remaining tests follow a countdown to its end, a level limit, and the height of a
 * column whose buttons change size.
 */
#include "engine/core/Clock.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/StageFixture.h"

#include "client/assets/Asset.h"
#include "client/core/EventCenter.h"
#include "client/core/ServerClock.h"
#include "client/fish/collection/Achievement.h"
#include "client/fish/lobby/DockManagerLobby.h"
#include "client/models/Benefit.h"
#include "client/models/Hall.h"
#include "client/models/SlotsLevelModel.h"
#include "client/player/Me.h"
#include "client/player/PlayerEvents.h"
#include "client/season/Competitiondata.h"
#include "client/store/Store.h"
#include "client/store/offers/DoleData.h"
#include "client/ui/widgets/Countdown.h"

using namespace std;
using namespace Rivu;

struct LobbyDocks : StageFixture {
	// Buttons with other names are left out of the texts, so they may be added to a dock without
	// breaking these tests.
	static inline const set<Text> KNOWN{"btnPearlGift", "btnLuckyStrike", "btnHelp", "member_btn", "btn", "btnMonopolyLobby",
		"btnCompetition_lobby", "btnCaiquan", "benefit_lobby", "dole_btn"};

	void SetUp() override
	{
		StageFixture::SetUp();
		// A fixed starting time lets the end times and countdowns below begin from the same moment
		// in every run.
		Clock::Freeze(1'700'000'000'000);
		// A player for whom nothing runs, and who has already bought something.
		Arrange(Achievement::isShowAchievement) = false;
		Rivu::Store::MarkFirstPurchase();
	}

	void Load(const Text &bundle, const Text &name) { docks = Asset::LoadPrefab(Show("  /docks: {}\n")->Find("docks"), bundle, name); }

	// The known buttons in each of these columns, from top to bottom. Other buttons may stand between them.
	Text KnownButtons(const vector<const char *> &columns = {"left", "right", "top", "bottom", "bottomBig"})
	{
		// Gives the dock a frame to act on the event before its slots are read.
		App::RunFrame(0.01f);
		Text buttons;
		for(const char *column : columns) {
			for(Ref<Node> slot : docks->Find(column)->Children()) {
				// A slot holds its button as its first child; an empty slot is skipped.
				if(slot->ChildCount() && KNOWN.contains(slot->Child(0)->name))
					buttons += slot->Child(0)->name + " ";
			}
			buttons += "| ";
		}
		// Cuts the last separator. A single column with one button gives "dole_btn ", an empty one
		// gives an empty text, and five columns keep four separators.
		return buttons.substr(0, buttons.size() - 2);
	}

	Text After(const char *event, Args args = {})
	{
		EventCenter::Trigger(event, args);
		return KnownButtons();
	}

	Ref<Node> docks;
};

TEST_F(LobbyDocks, ComeAndGoWithWhatTheyLeadTo)
{
	Load("ui_dock", "dock_lobby");
	EXPECT_EQ(KnownButtons(), "| | btnHelp member_btn | | ");

	Arrange(Hall::activities) = {"monopoly", "artifact", "peal_present_gift", "second_anniversary_lottery"};
	EXPECT_EQ(After("evt_new_activity_update"), "btnPearlGift | btnLuckyStrike | btnHelp member_btn | btn | ");
	// The monopoly activity was already listed above, but its button comes only with this cannon.
	Arrange(Me::weaponId) = CannonLevel::X3000;
	EXPECT_EQ(After("weapon_forge"), "btnMonopolyLobby btnPearlGift | btnLuckyStrike | btnHelp member_btn | btn | ");
	Arrange(Competitiondata::status) = Competitiondata::STATUS_OPEN;
	EXPECT_EQ(After("competition_get_base_info"),
		"btnCompetition_lobby btnMonopolyLobby btnPearlGift | btnLuckyStrike | btnHelp member_btn | btn | ");

	// Relics stay once they have appeared.
	Arrange(Hall::activities) = {};
	EXPECT_EQ(After("evt_new_activity_update"), "btnCompetition_lobby | | btnHelp member_btn | btn | ");

	Arrange(Competitiondata::status) = Competitiondata::UNKNOWN;
	Arrange(Hall::isShowCaiquan) = true;
	// The status has already changed, yet the competition button outlives this event and goes with
	// ZHENZHU_ACTIVITY_OVER below.
	EXPECT_EQ(After("evt_caiquan_show"), "btnCompetition_lobby | btnCaiquan | btnHelp member_btn | btn | ");
	EXPECT_EQ(After("ZHENZHU_ACTIVITY_OVER"), "| btnCaiquan | btnHelp member_btn | btn | ");
}

TEST_F(LobbyDocks, OfferFreeCoinsWhileThePlayerHasNoneAndSomeAreLeftForToday)
{
	// The two texts differ in the last column, bottomBig, where the offer stands.
	constexpr const char *WITHOUT = "| | btnHelp member_btn | | ", *WITH = "| | btnHelp member_btn | | benefit_lobby ";
	Load("ui_dock", "dock_lobby");
	auto afterCoins = [&](int64_t userId) { return After(CoinsChanged::EVENT, ToArgs(CoinsChanged{.userId = userId, .amount = 5000})); };

	Arrange(Me::gold) = 0;
	// Having no coins is not enough: with the day's free coins used up, nothing is offered.
	Benefit::MarkUsedUp();
	EXPECT_EQ(After("show_alms"), WITHOUT);
	Arrange(Me::gold) = 5000;
	EXPECT_EQ(After("show_alms"), WITHOUT) << "the last free coins of the day have just been paid";
	Arrange(Me::gold) = 0;
	Benefit::Offer({});
	EXPECT_EQ(After("show_alms"), WITH);
	// News of another player's coins leaves the offer in place; the player's own, below, takes it
	// away.
	EXPECT_EQ(afterCoins(Me::userId() + 1), WITH);
	Arrange(Me::gold) = 5000;
	EXPECT_EQ(afterCoins(Me::userId()), WITHOUT);
}

TEST_F(LobbyDocks, TellHowLongTheyAreThereAndGoByThemselves)
{
	Load("ui_dock", "dock_lobby");
	// 90000 seconds are one day (86400) and one hour (3600), hence "1d 1h".
	Arrange(DoleData::info).emplace().endTime = ServerClock::NowSeconds() + 90000;
	EventCenter::Trigger("dole_update");
	EXPECT_EQ(KnownButtons({"left"}), "dole_btn ");

	Ref<Countdown> time = docks->Find("left/1/dole_btn")->Get<Countdown>();
	EXPECT_EQ(time->text->text, "1d 1h");
	EXPECT_FALSE(time->name->IsActive());

	Arrange(DoleData::info)->endTime = ServerClock::NowSeconds() + 3;
	EventCenter::Trigger("dole_update");
	// Called for the frame that it runs, which lets the countdown take up its new end time; the
	// text is not needed.
	KnownButtons();
	EXPECT_EQ(time->text->text, "00:00:03");
	// Four frames of one second carry the countdown past its three seconds.
	for(int i = 0; i < 4; ++i)
		App::RunFrame(1);
	EXPECT_EQ(KnownButtons({"left"}), "");
}

TEST_F(LobbyDocks, OfAMachineAskForTheLevel)
{
	Stage::EnterEmpty("slotsGame");
	Arrange(Hall::isShowCaiquan) = true;
	// One level short of the limit: at 19 the button stays away although it is switched on, at 20
	// it appears.
	Arrange(NS_SLOTS::SlotsLevelModel::Inst().standing).user_level = 19;
	Load("slots_hall_ui", "dock_slotsgame");
	EXPECT_EQ(KnownButtons({"left", "right"}), "| ");

	Arrange(NS_SLOTS::SlotsLevelModel::Inst().standing).user_level = 20;
	EventCenter::Trigger("evt_caiquan_show");
	EXPECT_EQ(KnownButtons({"left", "right"}), "btnCaiquan | ");
}

TEST_F(LobbyDocks, TakeTheWholeColumnAgainWhenTheyGrow)
{
	Load("ui_dock", "dock_lobby");
	const SharedList<Ref<Node>> &column = docks->Get<DockManagerLobby>()->left;
	// Measured from the first slot to the last, with y growing upwards. The size of the last slot
	// is not part of it.
	auto height = [&] { return column.At(0)->localPos.y - column.At(column.Size() - 1)->localPos.y; };
	const float full = height();
	auto fillWith = [&](float size) {
		for(Ref<Node> slot : column) {
			DestroyChildren(slot);
			NewNode("button", slot)->size = {size, size};
		}
		// Asks the dock to lay out its slots again, now that their contents have a new size.
		DockManager::inst->refresh = true;
		App::Run(0.1f);
	};

	fillWith(50);
	EXPECT_LT(height(), full - 1);
	// Large buttons bring the column back to its first height, but must not stretch it beyond
	// that.
	fillWith(200);
	EXPECT_NEAR(height(), full, 0.1f);
}
