/*
 * Plays scripts that fail at some step and checks that the output explains the failure. Each
 * script starts in the lobby, and what it must say is searched for as a part of the whole output.
 */
#include "tests/walks/SteppedGame.h"

using namespace std;
using namespace Rivu;

// What a walk says when a step fails: the line that decides on it stands there.
TEST(FailedStepTest, NamesTheLineToLookAt)
{
	// Where an expected text ends with a file name and a colon, whatever follows the colon may
	// change without breaking the test.
	const struct {
		Text steps, told;
	} mistakes[] = {
		{"open ui_artifact main\nwait 1s\nhide btnDesc\ntap btnDesc", "btnDesc is hidden: "},
		{"open ui_artifact main\nwait 1s\ntap btnUse/dot", "dot is hidden: active: false in content/ui_artifact/main.yaml:"},
		{"tap btnDeleteAll", "btnDeleteAll is a part of content/"},
		{"tap btnTakeIt", "the game has no word btnTakeIt"},
		{"wait 1s\ntap bag\nwait 1s\ntap btnHelp", "it lies below bg: content/slots_bag/bag.yaml:"},
		{"wait 1s\ntap bag\nwait view shop within 1s",
			"these windows are open: bag\nsince the last press:\n    LobbyUI::OnBtnPack was called, and requested nothing: "
			"client/fish/lobby/LobbyUI.cpp:"},
		{"wait no bag within 1s", "bag is still there: content/"},
		{"wait event fish_new within 1s", "it is raised in client/fish/fishes/GameView.cpp:"},
		{"enter slotsHall\nwait 2s\ntap collect_free_coin\nwait scene game within 1s",
			"game_slot_get_free_coin_rewards was requested, and answered: sandbox/answers/hall/SlotsFreeCoins.cpp:"},
	};

	for(const auto &[steps, told] : mistakes) {
		// A new game for each script keeps the windows of one mistake out of the next.
		const Text output = SteppedGame().Play("enter lobby\n" + steps);
		EXPECT_NE(output.find(told), Text::npos) << told << "\nis not in\n" << output;
	}
}
