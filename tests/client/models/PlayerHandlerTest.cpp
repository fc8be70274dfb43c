/*
 * Delivers the same contact text twice and checks that the configured line is cut out of it only
 * while groups are disabled.
 */
#include "client/core/Deployment.h"
#include "client/core/Global.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "engine/scene/App.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

using namespace std;
using namespace Rivu;

TEST(PlayerHandler, TheContactTextLosesItsGroups)
{
	auto deliverContactText = [] {
		NetCenter::Deliver({{"cmd", "game"},
			{"result", {{"action", "data"}, {"gameId", 9999}, {"gdata", {{"menuWords", {{"communicate", "Write. Join."}}}}}}}});
	};

	// The line begins with a space, so that cutting it out leaves "Write." without a trailing one.
	const ScopedValue contactLines(Arrange(Deployment::contactLines), " Join.");
	deliverContactText();
	EXPECT_EQ(Me::communicate(), "Write. Join.");

	const ScopedValue isDisabled(Arrange(Global::disableCSGroup), true);
	App::Run(0.5f);
	deliverContactText();
	EXPECT_EQ(Me::communicate(), "Write.");
}
