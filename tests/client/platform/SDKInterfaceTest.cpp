/*
 * Checks both directions between client and platform. Calls of SDKInterface become JSON commands,
 * which Sdk::TakeCommands hands over and forgets; JSON from the platform becomes an event of the
 * same name as its "cmd". The last tests cover the device's facts and the random numbers.
 */
#include "client/platform/Framework4Engine.h"

#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/platform/ZWAndroidInterface.h"
#include "client/player/Me.h"
#include "engine/scene/App.h"
#include "engine/system/Sdk.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/ScopedValue.h"

using namespace std;
using namespace Rivu;

// All values are texts, in the order that the platform expects.
TEST(SDKInterfaceTest, CommandsAreTexts)
{
	SDKInterface &sdk = Framework4Engine::Instance()->sdkInterface();
	// Too large for 32 bits, so a cut on the way to text would show.
	const ScopedValue userId(Arrange(Me::userId), 5'000'000'000);
	// Drops commands of earlier tests, which would otherwise stand before the first expected one.
	Sdk::TakeCommands();

	auto sent = [] {
		Text all;
		for(const Json &command : Sdk::TakeCommands())
			all += command.Dump();
		return all;
	};

	sdk.payDiamond("d6", "1", "Six", "0.99", "", "order", 0, Me::userId());
	EXPECT_EQ(sent(),
		R"({"cmd":"payDiamond","cpOrderid":"order","price":"0.99","diamondId":"d6","diamondName":"Six",)"
		R"("diamondCount":"1","userId":"5000000000","gameId":"20481","extraParam":""})");

	// One call makes two commands, AppsFlyer's before Firebase's.
	sdk.Report("af_purchase", "gamePurchaseSth", "0.99", "TWD");
	EXPECT_EQ(sent(),
		R"({"cmd":"appsflyerReport","event":"af_purchase","af_param_1":"5000000000","af_revenue":"0.99","af_currency":"TWD"})"
		R"({"cmd":"firebaseReport","event":"gamePurchaseSth","userId":"5000000000","fb_revenue":"0.99","fb_currency":"USD"})");

	const ScopedValue forVX(Arrange(Global::forVX), true);
	// With forVX set and no price given, just the AppsFlyer command is left, without members for
	// the revenue.
	sdk.Report("login", "login");
	EXPECT_EQ(sent(), R"({"cmd":"appsflyerReport","event":"login","af_param_1":"5000000000"})");
}

TEST(SDKInterfaceTest, AnswersBecomeEvents)
{
	struct Listener : Shared {
		void Hear(Args args) { heard = args.At(0).As<Json>().At("token").ToText(); }
		Text heard;
	} listener;

	EventCenter::Listen("login_success_ret", {&listener, &Listener::Hear});
	// Makes sure that the receiver exists before messages are sent to it by name.
	Framework4Engine::Instance();
	// An empty text, a list, an object without a command and a null command must all pass without
	// an exception.
	for(const char *nonsense : {"", "[]", "{}", "{\"cmd\":null}"})
		Sdk::SendToClient("Framework4Engine", "OnJavaMessage", nonsense);

	Sdk::SendToClient({{"cmd", "login_success_ret"}, {"token", "t"}});
	App::RunFrame(0.01f);
	EXPECT_EQ(listener.heard, "t");
	// The listener lives on the stack, so it has to be taken off with the same object and method
	// before the test returns.
	EventCenter::Ignore("login_success_ret", {&listener, &Listener::Hear});
}

TEST(SDKInterfaceTest, ADeviceWithoutSenseHasFactsAllTheSame)
{
	EXPECT_EQ(New<ZWAndroidInterface>()->deviceInfo.mac, "D1");
	// Neither a missing config nor one that can't be parsed may stop the construction: the uuid
	// still has its 32 characters, and the mac stays empty.
	for(const Variant &config : {Variant(), Variant("no document")}) {
		const ScopedValue gameConfig(Sdk::GetPhone().gameConfig, config);
		SDKInterface::DeviceInfo info = New<ZWAndroidInterface>()->deviceInfo;
		EXPECT_EQ(info.uuid.size(), 32u);
		EXPECT_EQ(info.mac, "");
	}
}

// The exact number is fixed, so that a changed formula is noticed even if it still repeats itself.
TEST(SDKInterfaceTest, ARandomNumberFollowsFromItsSeed) { EXPECT_EQ(SDKInterface::qxrand(1), 16838u); }
