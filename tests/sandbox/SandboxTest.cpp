/*
 * Tests how the sandbox answers requests, using a few answers defined here for the purpose. A
 * request for "test" and "buy" reaches the answer "test_buy"; its replies and the changed totals
 * are then read with Receive, which also clears what earlier steps have left. The tests cover
 * purchases, answers that fail halfway, saving, and data files.
 */
#include "TalkingSandbox.h"
#include "client/player/Me.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/Answer.h"
#include "sandbox/account/Account.h"
#include "sandbox/calendar/DailyValues.h"

using namespace std;
using namespace Rivu;

ANSWER("test_buy")
{
	const bool isPaid = account.Spend(CurrencyId::COINS, params.At("price").As<int64_t>());
	if(isPaid)
		account.AddRewards(Account::Rewards({{ItemId::LOCK, 2}}));
	Reply({{"code", isPaid ? 0 : 1}});
}

// Takes the place of the plain answer when the request carries the fish game's id, and sends its
// message a second later.
ANSWER("test_buy@28") { SendLater(1, "sold", Json::Object()); }

namespace {
// Holds a number outside the account, to show that features are rolled back as well.
struct TestShelf : ServerFeature {
	using ServerFeature::ServerFeature;
	int sold = 0;
};
}

// Fails when everything is done: after another answer, a change of a feature, and a new one.
ANSWER("test_fail")
{
	// Each step up to the error has to be undone, even the finished purchase inside. With
	// "replaces", the feature itself is exchanged, and the old object must return.
	Send("sold", Json::Object());
	server.Ask("test", "buy", {{"price", 70}});
	++Feature<TestShelf>().sold;
	account.Write(Saved::SHOTS, account.Read(Saved::SHOTS) + 1);
	if(params.Has("replaces"))
		server.StartAnew<TestShelf>();
	throw Error("the shelf breaks down");
}

// Goes on after another answer that fails.
ANSWER("test_try")
{
	// This count must outlast the failure of the inner answer.
	++Feature<TestShelf>().sold;
	server.Ask("test", "fail");
	Reply(Json::Object());
}

struct SandboxTest : TalkingSandbox {};

TEST_F(SandboxTest, APurchaseIsAnsweredAndNotedInTheAccount)
{
	server->account.Set(CurrencyId::COINS, 100);
	server->account.Set(ItemId::LOCK, 0);
	// Drops the messages sent so far, since the next comparison is with the exact text.
	Receive();
	Ask("test", "buy", {{"price", 70}});
	EXPECT_EQ(Receive(), R"({"cmd":"test","result":{"gameId":28,"action":"buy","code":0}}
{"cmd":"chg","result":{"gameId":28,"userId":10001,"ud":{"chip":30},"itm":{"item:13101":2},"won":{"item:13101":2}}}
)");

	// Only 30 coins are left of the 100, so the price of 70 is refused.
	Ask("test", "buy", {{"price", 70}});
	EXPECT_EQ(Receive(), "{\"cmd\":\"test\",\"result\":{\"gameId\":28,\"action\":\"buy\",\"code\":1}}\n")
		<< "too little, and nothing has changed";

	Ask("test", "buy", {{"gameId", FISH_GAME}});
	EXPECT_EQ(Receive(), "") << "later";
	EXPECT_EQ(Receive(1), "{\"cmd\":\"sold\",\"result\":{\"gameId\":28}}\n");
}

TEST_F(SandboxTest, AnAnswerThatFailsChangesNothingAndRefuses)
{
	server->account.Set(CurrencyId::COINS, 100);
	TestShelf &shelf = server->Feature<TestShelf>();
	shelf.sold = 5;
	Receive();
	const Text before = server->account.ToText();

	constexpr const char *REFUSAL = R"({"cmd":"test","result":{"gameId":28,"action":"fail","code":1,"reason":1}})";
	for(const Json &params : {Json::Object(), Json{{"replaces", 1}}}) {
		Ask("test", "fail", params);
		EXPECT_EQ(server->account.ToText(), before);
		// Comparing addresses shows that the same object is back and not a copy, so references to
		// it stay valid.
		EXPECT_EQ(&server->Feature<TestShelf>(), &shelf);
		EXPECT_EQ(shelf.sold, 5);
		// The totals come once more, as they were.
		EXPECT_TRUE(Receive().starts_with(REFUSAL + "\n"s));
	}

	Ask("test", "try");
	// The count goes from 5 to 6; the inner answer's own step is taken back.
	EXPECT_EQ(shelf.sold, 6) << "only the inner answer has failed";
	EXPECT_TRUE(Receive().starts_with(REFUSAL + "\n"s));
}

TEST_F(SandboxTest, AFailedSaveIsReportedOnce)
{
	// On Linux, each write to this device fails as if the disk were full.
	RestartWith("/dev/full/books.json");
	const Text messages = Receive(60);
	EXPECT_NE(messages.find("string_devicefull"), Text::npos);
	// The first and the last place found are the same, so the text occurs once.
	EXPECT_EQ(messages.find("string_devicefull"), messages.rfind("string_devicefull"));
}

TEST_F(SandboxTest, DrawsAreSavedBeforeTheyAreSent)
{
	const Text file = Paths::PersistentFile("drawn.json");
	// A file from an earlier run could otherwise pass for the new save.
	Files::Remove(file);
	RestartWith(file);
	Receive(0.7);
	Ask("slots_login_reward", "do_lottery_by_free");
	constexpr double LONGEST_WAIT_SECONDS = 5;
	const double end = Time::RealTime() + LONGEST_WAIT_SECONDS;
	// Looks in short steps, so that the file is read as soon as the dice are out.
	while(Receive(0.02).find("dices") == Text::npos)
		ASSERT_LT(Time::RealTime(), end) << "no dice have come";
	EXPECT_EQ(Account(file).Coins(), server->account.Coins()) << "who starts again now would throw once more";
}

TEST_F(SandboxTest, DataFilesFillInSavedValuesAndParameters)
{
	server->account.Set(CurrencyId::COINS, 123);
	Receive();
	Ask("user_info", "");
	EXPECT_NE(Receive().find(R"("name":"Player1","chip":123,)"), string::npos);
	// A path that leads out of the folder and an unknown name both get no answer.
	Ask("../player", "");
	Ask("nobody", "knows");
	EXPECT_EQ(Receive(), "");
}

// Time counts at tables and in the lobby.
TEST_F(SandboxTest, AllMinutesCountThatThePlayerIsThere)
{
	constexpr int VISITS = 10;
	constexpr double VISIT_SECONDS = 45;
	for(int visit = 0; visit < VISITS; ++visit) {
		if(visit % 3)
			Ask("game", "quick_start", {{"gameId", FISH_GAME}});
		else
			Ask("table_call", "leave", {{"gameId", FISH_GAME}});
		// Each visit is shorter than a minute, so the seconds have to add up across visits to
		// reach 7.5 minutes.
		Receive(VISIT_SECONDS, 0.1f);
	}
	EXPECT_NEAR(double(DailyValues::CountOf(server->account, server->Now(), DailyValues::MINUTES)), VISITS * VISIT_SECONDS / 60, 1);
}
