/*
 * Cuts the line of a logged-in player at different moments and checks whether the connection comes
 * back, and whether that takes a tap. Scripts drive the game and wait for its events, while
 * CheckState tells whether the line is up. The steps depend on their order, since each script goes
 * on where the last one stopped.
 */
#include "client/session/NetMonitor.h"
#include "client/core/RoomKind.h"
#include "client/models/Destination.h"
#include "client/player/Me.h"
#include "client/session/Session.h"
#include "engine/scene/App.h"
#include "tests/walks/SteppedGame.h"

using namespace std;
using namespace Rivu;

// A player who has logged in over a real connection. walks/line.txt covers what happens there without a tap.
struct NetMonitorTest : testing::Test, SteppedGame {
	void SetUp() override { RunSteps("start\nwait text Guest\ntap Guest\nwait event login_finish\nwait scene lobby\nwait 0.5s"); }

	void RunSteps(const Text &steps) { EXPECT_EQ(Play(steps), ""); }
};

TEST_F(NetMonitorTest, AConnectionLostAtATableIsReportedInTheLobby)
{
	Destination::Set({.roomId = RoomKind::SHALLOW_BAY});
	LoadScene("game");
	RunSteps("wait event table_info\nwait 0.2s\ncut line\nwait scene lobby\nwait btnOk");
	EXPECT_FALSE(NetMonitor::Inst()->CheckState());
	// The window is still there after three seconds: after a loss at a table the login waits for
	// the tap, while in the lobby it comes by itself.
	RunSteps("wait 3s\nexpect btnOk\ntap btnOk\nwait event login_finish\nwait 1s\nexpect scene lobby\nexpect no btnOk");
	EXPECT_TRUE(NetMonitor::Inst()->CheckState());
}

TEST_F(NetMonitorTest, ReconnectsWithoutATap)
{
	RunSteps("cut line\nwait btnOk\nwait event login_finish\nwait no btnOk\nwait scene lobby");
	EXPECT_TRUE(NetMonitor::Inst()->CheckState());
}

// Connections lost in the game don't count as failed logins.
TEST_F(NetMonitorTest, ReconnectsAfterALossAtTheNextLogin)
{
	// The lag leaves time between socket_connect_success and login_finish, and the second cut
	// falls there.
	RunSteps("lag 2s\ncut line\nwait btnOk\ntap btnOk\nwait event socket_connect_success\ncut line\nwait btnOk");
	Session::ReturnToLogin(Session::SavedLogin::DELETED);
	RunSteps("wait text Guest\ntap Guest\nwait event socket_connect_success\ncut line\nlag 0s\nwait event login_finish\nwait scene lobby");
}

TEST_F(NetMonitorTest, TheLineEndsWhenTheServerSaysSo)
{
	walk.Server().Send({{"cmd", "logout"}, {"reason", "test"}, {"error", {{"code", 1}, {"info", "string_loginstatusexpire"}}}});
	// Sent after the logout, so a userId of 5 would show that the client still listens.
	walk.Server().Send({{"cmd", "user_info"}, {"result", {{"userId", 5}, {"udata", Json::Object()}}}});
	RunSteps("wait btnOk\nwait 0.5s");
	EXPECT_EQ(Me::userId(), 0) << "nothing is heard after the end";
	RunSteps("tap btnOk\nwait scene slotsLogin\nwait 15s\nexpect no btnOk");
	EXPECT_FALSE(NetMonitor::Inst()->CheckState());
}

TEST_F(NetMonitorTest, AClosedConnectionIsNotRenewed)
{
	RunSteps("cut line\nwait btnOk");
	// Closed while the window is open, so the tap on btnOk must not bring the line back.
	NetMonitor::Inst()->Close();
	RunSteps("tap btnOk\nwait 3s\nexpect scene lobby");
	EXPECT_FALSE(NetMonitor::Inst()->CheckState());
}
