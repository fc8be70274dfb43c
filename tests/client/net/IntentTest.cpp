/*
 * Runs each case in a fresh lobby: an intent begins, the player's actions follow one by one, and
 * then the intent must tell whether it is still current. Tips and a window that has been closed
 * again do not end it. An open window, a newer intent or a change of scene does, even when the
 * player has returned to the lobby.
 */
#include "client/net/Intent.h"

#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// The player's actions between a tap and its answer, and whether the answer may still open a window.
TEST(Intent, EndsWhenThePlayerMovesOn)
{
	Stage stage;
	auto open = [] { Popup::Show("slots_bag", "bag"); };
	auto close = [] { DestroyNow(Popup::Root()->Find("bag")); };
	auto enter = [&](const char *scene) { return [&stage, scene] { stage.Enter(scene); }; };

	struct Case {
		const char *name;
		vector<function<void()>> actions;
		bool mayOpen;
	};
	const Case CASES[] = {
		{"waits", {}, true},
		{"reads a tip", {[] { MessageTip::ShowText("Loading"); }}, true},
		{"looks into the bag", {open, close}, true},
		{"has the bag open", {open}, false},
		{"has a panel open", {[] { Middle::Show("ui_artifact", "main"); }}, false},
		{"wants something else", {[] { Intent::Begin(); }}, false},
		{"is elsewhere", {enter("slotsHall")}, false},
		{"has come back", {enter("slotsHall"), enter("lobby")}, false},
	};

	for(const auto &[name, actions, mayOpen] : CASES) {
		stage.Enter("lobby");
		App::Run(1);
		Intent intent = Intent::Begin();
		App::Run(0.4f);
		for(const auto &act : actions) {
			act();
			App::Run(0.1f);
		}
		EXPECT_EQ(intent.IsCurrent(), mayOpen) << name;
	}
	// An intent that was never begun is not current.
	EXPECT_FALSE(Intent().IsCurrent());
}
