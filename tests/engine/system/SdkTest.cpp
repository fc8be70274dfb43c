/*
 * Checks the calls from the game to the phone and the messages that come back. A Bridge component
 * on a named node collects the cmd of each message it can read, so one text shows what arrived and
 * in which order. Messages wait for the next frame, and commands wait until they are taken.
 */
#include "engine/system/Sdk.h"
#include "engine/scene/App.h"
#include "engine/scene/Component.h"
#include "engine/system/Screen.h"

using namespace std;

namespace {
struct Bridge : Component {
	void OnJavaMessage(Text text) { heard += Json::ParseObject(text).At("cmd").ToText() + " "; }
	Text heard;
};

REFLECT(Bridge, Component) { METHODS(OnJavaMessage); }
}

TEST(Sdk, AnswersANodeByItsNameInALaterFrame)
{
	// Drops commands of earlier tests, so that the count below is this test's own.
	Sdk::TakeCommands();
	Ref<Node> node = NewNode("Framework4Engine");
	Ref<Bridge> bridge = node->Add<Bridge>();

	Sdk::Call("callSDKFunction", R"({"cmd": "loginByType", "loginType": "qxGuest"})");
	Sdk::Call("callSDKFunction", R"({"cmd": "firebaseReport", "event": "login"})");
	Sdk::Call("callSDKFunction", "no document");
	EXPECT_EQ(bridge->heard, "");

	// Sent from another thread. It isn't JSON, so it adds nothing to heard, but it must not stop
	// the later messages.
	thread([] { Sdk::SendToClient("Framework4Engine", "OnJavaMessage", "broken"); }).join();
	Sdk::SendToClient("nobody", "OnJavaMessage", "{}");
	Sdk::SendToClient(Json{{"cmd", "login_out_ret"}});
	App::RunFrame(0.1f);
	EXPECT_EQ(bridge->heard, "login_success_ret login_out_ret ");

	vector<Json> sent = Sdk::TakeCommands();
	// The call whose argument is no document leaves no command.
	ASSERT_EQ(sent.size(), 2u);
	EXPECT_EQ(sent[1].At("event").ToText(), "login");
	DestroyNow(node);
}

TEST(Sdk, TellsWhatThePhoneHas)
{
	Screen::Resize(1136, 640);
	EXPECT_EQ(Sdk::Call("getDisplayHeight").As<int>(), 640);
	EXPECT_TRUE(Sdk::Call("getFileData", "manifest of nothing").IsNone());
	EXPECT_THROW(Sdk::Call("getFileData", "../secret"), IoError);
}
