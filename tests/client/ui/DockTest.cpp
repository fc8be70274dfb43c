/*
 * Puts small docks of known rank, and the real docks of lobby and table, into columns and reads
 * where they end up. Docks are shown and hidden first and placed in the next frame, so the tests
 * run a frame before they look. Room, seat and activities are global state: the fixtures set them
 * before the docks are loaded, and reset room and seat afterwards. The last tests check the
 * margins that keep the buttons clear of a notch.
 */
#include "tests/stage/Arrange.h"
#include "tests/stage/StageFixture.h"

#include "client/assets/Asset.h"
#include "client/core/EventCenter.h"
#include "client/core/RoomKind.h"
#include "client/fish/collection/Achievement.h"
#include "client/fish/games/XiaoGeiMu.h"
#include "client/models/Activity.h"
#include "client/player/Me.h"
#include "client/player/TableSeat.h"
#include "client/store/offers/SlotsPiggyBankModel.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/docks/DockMore.h"
#include "client/ui/windows/UI.h"

using namespace std;
using namespace Rivu;

namespace {
// Docks are added by type, so each rank needs a type of its own. They stay hidden until Show is
// called.
template <int RANK> class Ranked : public Dock {
public:
	Ranked() : Dock("ui_base", "message_tips", Left, RANK) {}
};
using First = Ranked<1>;
using Second = Ranked<2>;
using Third = Ranked<3>;
// The rank of 99 puts it behind the lobby's own docks.
class Last : public Dock {
public:
	Last() : Dock("ui_lobby", "btnMonopolyLobby", Left, 99, true) {}
};

class Placed : public Dock {
public:
	Placed() : Dock("ui_base", "message_tips", Right, 0, true) {}
};

// Registers the dock under the name by which Counting asks for it.
DOCK(Placed, "test") {}

class Counting : public DockManager {
public:
	void Init() override
	{
		AddDocks("test");
		DockManager::Init();
	}
};

REFLECT(Counting, DockManager) {}
}

struct Docks : StageFixture {
	void SetUp() override
	{
		StageFixture::SetUp();
		// Two slots on the left and one on the right, so that a third dock on the left already
		// finds no room.
		constexpr const char *DOCKS = R"(
  /docks: { Counting: { left: left/*, right: right/* },
    /left: { /1..2: { size: 0, pin: left, at: [7, 5] } },
    /right: { /1: { size: 0, pin: right } } }
)";
		top = Show(DOCKS)->Find("docks");
	}

	void TearDown() override
	{
		StageFixture::TearDown();
		// Only after the scene is gone, so that no dock is left to see the change.
		Arrange(TableSeat::roomId) = Arrange(TableSeat::seatId) = 0;
	}

	// The ranks of the docks that stand directly in a slot, from the first slot to the last: "13"
	// means rank 1 in the first and rank 3 in the second. A hidden dock has no node and is passed
	// over, and so is one in a drawer.
	Text Left() const
	{
		Text ranks;
		for(int i = 0; i < 2; ++i) {
			for(Ref<Dock> dock : top->GetAll<Dock>()) {
				if(dock->go && dock->go->Parent() == top->Find("left")->Child(i))
					ranks += to_string(dock->order);
			}
		}
		return ranks;
	}

	Ref<Node> top;
};

TEST_F(Docks, StandInTheirColumnsByRankAndMoveUp)
{
	// The `Placed` dock is registered for this screen, and visible from the start.
	EXPECT_EQ(top->Find("right/1")->ChildCount(), 1);

	// Added out of order on purpose: the rank must decide, not the time of adding.
	Ref<Dock> third = top->Add<Third>();
	Ref<Dock> first = top->Add<First>();
	Ref<Dock> second = top->Add<Second>();
	third->Show();
	first->Show();
	// Show alone places nothing; that happens in the next frame.
	EXPECT_EQ(Left(), "");
	App::RunFrame(0.01f);
	EXPECT_EQ(Left(), "13");

	Ref<Node> old = first->go;
	first->Hide();
	second->Show();
	App::RunFrame(0.01f);
	EXPECT_EQ(Left(), "23");
	// Hiding destroys the node, and the reference to it becomes empty.
	EXPECT_FALSE(old);

	// Docks without a free slot go into a drawer behind the last one.
	first->Show();
	App::RunFrame(0.01f);
	// Three docks for two slots: rank 1 keeps the first, and the drawer in the second holds ranks
	// 2 and 3, which Left does not count.
	EXPECT_EQ(Left(), "1");
	EXPECT_TRUE(second->go->FindAbove<DockMore>());
	EXPECT_EQ(third->go->Parent(), top->Find("left/2/dock_more/drawer")->Child(1));

	first->Hide();
	App::RunFrame(0.01f);
	EXPECT_EQ(Left(), "23");
	// With two docks left there is room again, and the drawer goes away.
	EXPECT_FALSE(top->Find("left/2/dock_more"));
}

// "Piggy Bank" takes two lines: the next button stands a line lower.
TEST_F(Docks, OfTheLobbyStandAsFarFromEachOthersNames)
{
	Arrange(NS_SLOTS::SlotsPiggyBankModel::isShowPiggyBank) = true;
	Ref<Node> lobby = Asset::LoadPrefab(top, "ui_dock", "dock_lobby");
	lobby->Add<Last>();
	App::Run(0.1f);

	const auto heightOf = [&](const char *button) { return FindByName(button)->Parent()->localPos.y; };
	const float first = heightOf("btnActivity");
	const float second = heightOf("FishPiggyBankBtn");
	const float third = heightOf("btnMonopolyLobby");
	const float lineHeight = FindByName("btnActivity")->Find("text")->Get<Label>()->fontSize;
	// Heights fall from button to button. The gap below the piggy bank is the usual one plus one
	// line of text.
	EXPECT_NEAR(second - third, first - second + lineHeight, 0.5f);
}

struct TableDocks : Docks {
	void SetUp() override
	{
		Docks::SetUp();
		// These values decide which docks appear, so they get fixed values, whatever an earlier
		// test left behind.
		Arrange(Me::weaponId) = CannonLevel::X300;
		Arrange(Achievement::isShowAchievement) = Arrange(NS_SLOTS::SlotsPiggyBankModel::isShowPiggyBank) = false;
		Arrange(XiaoGeiMu::cardNum) = 0;
	}

	void SitDown(int roomKind, int seatId)
	{
		// Room ids are grouped by kind: the kind times ROOMS_OF_A_KIND, plus the place within the
		// group. Room and seat are set before the prefab is loaded, since the docks choose their
		// sides by them.
		Arrange(TableSeat::roomId) = roomKind * RoomKind::ROOMS_OF_A_KIND + 1;
		Arrange(TableSeat::seatId) = seatId;
		table = Asset::LoadPrefab(top, "ui_dock", "dock_game");
		App::RunFrame(0.01f);
	}

	// The usual buttons in that column; others may stand between them.
	Text ButtonsIn(const char *column) const
	{
		const set<Text> USUAL{"game_ui_menu", "skill_fury", "skill_summon", "skill_auto", "game_ui_emoji", "game_ui_weapon_upgrade",
			"game_ui_lottery", "shop", "game_ui_activity", "skill_lock", "skill_freeze", "game_ui_forge"};
		Text names;
		// Looks at the first child of each slot and skips empty slots, so the text gives the order
		// of the buttons but not their exact slots.
		for(Ref<Node> place : table->Find(column)->Children()) {
			if(place->ChildCount() && USUAL.contains(place->Child(0)->name))
				names += place->Child(0)->name + " ";
		}
		return names;
	}

	Ref<Node> table;
};

TEST_F(TableDocks, StandAtBothSidesOfAnOrdinaryTable)
{
	SitDown(RoomKind::SHALLOW_BAY, 1);
	EXPECT_EQ(ButtonsIn("leftEdge"), "game_ui_menu ");
	EXPECT_EQ(ButtonsIn("left"), "skill_fury skill_summon skill_auto game_ui_emoji ");
	EXPECT_EQ(ButtonsIn("rightEdge"), "game_ui_weapon_upgrade game_ui_lottery ");
	EXPECT_EQ(ButtonsIn("right"), "shop game_ui_activity ");
	EXPECT_EQ(ButtonsIn("bottom"), "skill_lock skill_freeze ");
}

TEST_F(TableDocks, TheForgeTakesThePlaceOfTheCannonUpgrade)
{
	SitDown(RoomKind::SHALLOW_BAY, 1);
	// The event brings the forge; it must push the upgrade out of its slot, not stand beside it.
	EventCenter::Trigger("show_forge_tip");
	App::RunFrame(0.01f);
	EXPECT_EQ(ButtonsIn("rightEdge"), "game_ui_forge game_ui_lottery ");
}

// The seats of an arena stand at its sides: the buttons stand opposite the player.
TEST_F(TableDocks, LeaveRoomForTheSeatsOfAnArena)
{
	struct {
		int seatId;
		const char *free, *freeEdge, *taken, *takenEdge;
	} const SEATS[] = {{1, "right", "rightEdge", "left", "leftEdge"}, {2, "left", "leftEdge", "right", "rightEdge"}};
	for(const auto &[seatId, free, freeEdge, taken, takenEdge] : SEATS) {
		SCOPED_TRACE(seatId);
		SitDown(RoomKind::ARENA, seatId);
		// Sent here too, to show that an arena stays without a forge even when the event comes.
		EventCenter::Trigger("show_forge_tip");
		App::RunFrame(0.01f);
		EXPECT_EQ(ButtonsIn(freeEdge), "game_ui_menu ") << "an arena has no forge";
		EXPECT_EQ(ButtonsIn(free), "skill_auto shop ");
		EXPECT_EQ(ButtonsIn(taken) + ButtonsIn(takenEdge), "");
		EXPECT_EQ(ButtonsIn("bottom"), "skill_fury skill_lock ");
		// Each round loads a new table under the same parent, so the old one has to go first.
		DestroyNow(table);
	}
}

// One place at the table's edge belongs to the current event.
TEST_F(Docks, TellWhatRunsAtATable)
{
	Arrange(TableSeat::roomId) = RoomKind::STORM_OCEAN * RoomKind::ROOMS_OF_A_KIND;
	Ref<Node> table = Asset::LoadPrefab(top, "ui_dock", "dock_game");

	Text names;
	for(const char *type : {"lottery", "pirate", "monopoly", "something new", "competition", "peal_present"}) {
		Arrange(Activity::lotteryType) = type;
		// Setting the type alone changes nothing on the screen; the event makes the dock choose
		// its button again.
		EventCenter::Trigger("xiao_gei_mu_refresh");
		App::RunFrame(0.01f);
		Ref<Node> button = table->Find("rightEdge/2")->Child(0);
		names += button->name + " ";
		// The button of the lottery stands in the middle of its slot, those of the other events 44
		// to the left.
		EXPECT_EQ(button->localPos.x, button->name == "game_ui_lottery" ? 0 : -44);
	}
	EXPECT_EQ(names, "game_ui_lottery game_ui_corsair monopoly_dock monopoly_dock btnCompetition btnPearlGift ");
}

TEST_F(Docks, KeepClearOfWhatTheScreenHides)
{
	// World positions are a hundredth of the canvas units and start at the middle of the screen,
	// so 568 is half its width.
	auto place = [&](const char *slot) { return top->Find(slot)->WorldPos() * 100; };
	EXPECT_NEAR(place("left/1").x, 48 - 568, 0.01);
	EXPECT_NEAR(place("left/1").y, 5, 0.01);
	Screen::SetMargins({0, 30});
	EXPECT_NEAR(place("left/1").x, 48 - 568, 0.01);
	// The margin of 30 moves only the right column, from 48 to 78 away from the edge; the left one
	// stays where it was.
	EXPECT_NEAR(place("right/1").x, 568 - 78, 0.01);
}

// The round corners take a little room on the other side.
TEST_F(Docks, TheScreensMarginIsOnTheSideOfItsCamera)
{
	Screen::Resize(2200, 1000);
	Screen::SetNotch(40 / Screen::PixelsPerUnit());
	Screen::SetOrientation(Screen::LANDSCAPE_LEFT);
	// Takes the place of the fixture's scene, because this test needs a canvas with the UI
	// component and a popup layer.
	Ref<Node> canvas = scene = stage.Show("  UI:\n  /popup: { tag: Popup }\n");
	EXPECT_EQ(UI::popup(), canvas->Find("popup"));
	EXPECT_NEAR(UI::leftSpace(), 38.5f, 0.1f);

	// A device that lies flat has no side of its own and keeps the last one: FACE_UP still has the
	// space on the right.
	for(auto [turned, left, right] :
		{tuple{Screen::LANDSCAPE_RIGHT, 0.f, 38.5f}, {Screen::FACE_UP, 0.f, 38.5f}, {Screen::LANDSCAPE_LEFT, 38.5f, 0.f}}) {
		Screen::SetOrientation(turned);
		App::RunFrame(0.01f);
		EXPECT_NEAR(UI::leftSpace(), left, 0.1f);
		EXPECT_NEAR(UI::rightSpace(), right, 0.1f);
		// Screen::Margins gives at least 22 on both sides for the corners, while UI::leftSpace and
		// UI::rightSpace go down to 0 on the side without the notch.
		EXPECT_NEAR(Screen::Margins().left, max(left, 22.f), 0.1f);
		EXPECT_NEAR(Screen::Margins().right, max(right, 22.f), 0.1f);
	}

	Screen::SetNotch(100 / Screen::PixelsPerUnit());
	Screen::SetOrientation(Screen::LANDSCAPE_RIGHT);
	App::RunFrame(0.01f);
	// The space has an upper limit. At the rate of the first notch, where 40 gave 38.5, a notch of
	// 100 would give about 96.
	EXPECT_EQ(UI::rightSpace(), 55);

	Screen::SetNotch(0);
	Screen::SetOrientation(Screen::UNKNOWN);
	App::RunFrame(0.01f);
	EXPECT_EQ(UI::rightSpace(), 0);
	// Without a notch the 22 for the corners are gone as well.
	EXPECT_EQ(Screen::Margins().left + Screen::Margins().right, 0);
}
