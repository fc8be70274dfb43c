/*
 * Logs a guest in, spoils the later logins in several ways and checks when the saved login type is
 * dropped. The scripts run in one game, each going on where the last one stopped.
 */
#include "client/platform/MacInterface.h"
#include "client/player/Me.h"
#include "engine/system/Sdk.h"
#include "engine/system/Settings.h"
#include "tests/walks/SteppedGame.h"

using namespace std;
using namespace Rivu;

// The login on a desktop, where the client itself asks the account server.
struct Login : testing::Test, SteppedGame {
	void SetUp() override { MacInterface::UseAccountServer(); }

	void TearDown() override
	{
		Sdk::GetPhone().gameConfig = config;
		// The test replaces the handler of loginByToken, so both commands get one that sends the
		// phone's login again.
		for(const char *command : {"loginByType", "loginByToken"})
			Sdk::On(command, [](const Json &) { Sdk::SendToClient(Sdk::GetPhone().login); });
		Me::ClearLoginInfo();
	}

	void RunSteps(const Text &steps) { EXPECT_EQ(Play(steps), ""); }

	// Copied while the fixture is built, before SetUp runs, so TearDown can put it back.
	Variant config = Sdk::GetPhone().gameConfig;
};

TEST_F(Login, IsForgottenByARefusalAndByNothingElse)
{
	RunSteps("start\nwait text Guest\ntap Guest\nwait scene lobby");
	RunSteps("fault error lbtoken\nstart again\nwait text being updated\ntap btnOk\nwait text Guest");
	// After an error or a cut the guest button returns, but the login type stays saved.
	RunSteps("fault cut lbtoken\nstart again\nwait text No connection\ntap btnOk\nwait text Guest");
	EXPECT_EQ(Settings::GetText("last_login_type"), "qxGuest");
	RunSteps("fault none\nstart again\nwait scene lobby");
	Sdk::On("loginByToken", [](const Json &) { Sdk::SendToClient({{"cmd", "login_failed_ret"}}); });
	RunSteps("start again\nwait text expired\nwait text Guest");
	EXPECT_EQ(Settings::GetText("last_login_type"), "");
}
