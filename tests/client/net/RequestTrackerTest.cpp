/*
 * Checks how requests and answers find each other: which requests are sent, repeated or dropped,
 * which answers reach a listener, and when a button or a press counts as answered. A local server
 * records each request by name and the tests deliver the answers themselves, so order and time are
 * in their hands. Watch returns the id of what was sent inside its callback, and the tests ask the
 * tracker about that id. Requests marked OnceOnly are those that pay; the others are queries and
 * may be repeated freely.
 */
#include "client/net/RequestTracker.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "tests/stage/Arrange.h"

#include "client/core/RoomKind.h"
#include "client/models/GameConfig.h"
#include "client/net/NetCenter.h"
#include "client/net/PendingRequest.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/ui/requests/PressedRequest.h"
#include "client/ui/requests/RequestButton.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/account/Account.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

namespace {
struct Witness : Shared {
	void OnAnswer(const Json &) { ++heard; }
	// Stands for a listener that cannot read the answer.
	void OnDamaged(const Json &) { throw ParseError("no prize"); }
	void OnEvent(Args) { ++heard; }
	int heard = 0;
};

// Sends the same query again while its answer is still being handled. The new id is stored before
// the exception, so that the test can look at it in both cases.
struct SecondAsker : Shared {
	static RequestId Ask()
	{
		return RequestTracker::Watch([] { NetSender::SendFishMsg("activity_fish", "regatta"); });
	}

	void OnAnswer(const Json &)
	{
		second = Ask();
		if(isDamaged)
			throw ParseError("no course");
	}

	bool isDamaged = false;
	RequestId second = 0;
};
}

struct RequestTrackerTest : testing::Test {
	void SetUp() override
	{
		stage.Enter("none");
		Arrange(Me::userId) = Account::USER_ID;
		NetCenter::UseLocalServer(server);
		NetCenter::Listen<&Witness::OnAnswer>(KEY, witness.Get());
		// The tests count requests from here on, so whatever the scene has sent must not be among
		// them.
		server->requests.clear();
	}

	void TearDown() override { NetCenter::Ignore<&Witness::OnAnswer>(KEY, witness.Get()); }

	static void Ask(int box)
	{
		NetSender::SendFishMsg("game", NetSender::OnceOnly("second_anniversary_lottery_lock_box_reward"), {{"index", box}});
	}

	static void Answer(int prize)
	{
		// The answer names no box, so the prize is all that tells two answers apart.
		NetCenter::Deliver({{"cmd", "game"},
			{"result", {{"action", "second_anniversary_lottery_lock_box_reward"}, {"code", 0}, {"prize", prize}}}});
	}

	// Listeners are registered under the command and the action, joined by an underscore.
	static constexpr const char *KEY = "game_second_anniversary_lottery_lock_box_reward";
	Stage stage;
	Obj<RequestRecorder> server = New<RequestRecorder>();
	Obj<Witness> witness = New<Witness>();
};

TEST_F(RequestTrackerTest, PayingRequestsAndTheirAnswersCountOnce)
{
	Ask(1);
	Ask(1);
	Ask(2);
	// The second request for box 1 is dropped because the first still waits. Box 2 is another
	// request.
	EXPECT_EQ(server->requests.size(), 2u);

	Answer(5);
	Answer(6);
	Answer(5);
	Answer(6);
	// Four answers arrive, but 5 and 6 each come twice, and the copies are not passed on.
	EXPECT_EQ(witness->heard, 2) << "the line says both twice";

	Ask(1);
	EXPECT_EQ(server->requests.size(), 3u);
	Answer(5);
	// A new request came before this answer. That is what makes a prize of 5 news again.
	EXPECT_EQ(witness->heard, 3) << "the same prize once more is no copy";

	for(int i = 0; i < 3; ++i)
		NetSender::SendFishMsg("game", "get_magicbox_info");
	// The three equal queries bring the count from 3 to 6, although none of them has been
	// answered.
	EXPECT_EQ(server->requests.size(), 6u) << "queries are free";
}

TEST_F(RequestTrackerTest, ALevelIsReachedOnce)
{
	const char *key = "user_level_up";
	NetCenter::Listen<&Witness::OnAnswer>(key, witness.Get());
	// The level is told twice, a second apart, and heard once.
	for(int i = 0; i < 2; ++i) {
		NetCenter::Deliver({{"cmd", key}, {"result", {{"user_level", 0}}}});
		App::Run(1);
	}
	EXPECT_EQ(witness->heard, 1);
	NetCenter::Ignore<&Witness::OnAnswer>(key, witness.Get());
}

struct RequestButtonEndTest : RequestTrackerTest {
	void SetUp() override
	{
		// The scene and the server come first, because the button is created in that scene.
		RequestTrackerTest::SetUp();
		button = NewNode("button")->Add<Button>();
	}

	bool Press()
	{
		return RequestButton::Send(button, [] { Ask(1); });
	}

	bool IsFree()
	{
		// The button may follow a little after the answer, so some frames pass before the look.
		App::Run(0.4f);
		return button->IsInteractable();
	}

	Ref<Button> button;
};

TEST_F(RequestButtonEndTest, AnAnswerFreesTheButton)
{
	EXPECT_TRUE(Press());
	EXPECT_FALSE(Press());
	EXPECT_FALSE(IsFree());
	Answer(5);
	EXPECT_TRUE(IsFree());
}

TEST_F(RequestButtonEndTest, WithoutAnAnswerTheButtonIsFreeAfterAWhileAndTheBalancesTellWhatWasDone)
{
	constexpr float TIMEOUT_SECONDS = 16;
	Press();
	// The time runs out while the button is inactive, and it must still be free when it comes
	// back.
	button->node->SetActive(false);
	App::Run(TIMEOUT_SECONDS);
	button->node->SetActive(true);
	EXPECT_TRUE(IsFree());
	App::Run(10);
	// Nobody knows whether the unanswered payment was made, so the balances are asked for, exactly
	// once.
	EXPECT_EQ(ranges::count(server->requests, Text("user_info")), 1);
}

TEST_F(RequestButtonEndTest, AForgottenRequestFreesTheButtonAndItsLateAnswerIsHeard)
{
	Press();
	// Only the waiting ends here. The listener stays registered and hears the answer that comes
	// later.
	RequestTracker::ForgetRequests();
	EXPECT_TRUE(IsFree());
	Answer(5);
	EXPECT_EQ(witness->heard, 1);
}

TEST_F(RequestTrackerTest, AnAnswerEndsTheRequestThatItNames)
{
	PendingRequest first, second;
	first.Send([] { Ask(1); });
	second.Send([] { Ask(2); });
	// Both requests have the same action, so the index decides: 2 ends the second and leaves the
	// first waiting.
	NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "second_anniversary_lottery_lock_box_reward"}, {"index", 2}}}});
	EXPECT_TRUE(first.IsPending()) << "its own answer was lost";
	EXPECT_FALSE(second.IsPending());
}

TEST_F(RequestTrackerTest, OpenNothingWhereThePlayerHasLeft)
{
	stage.Enter("lobby");
	App::Run(1);

	auto ask = [] { NetSender::SendFishMsg("game", "activeGunCrg"); };
	auto answer = [] {
		const Json result{
			{"action", "activeGunCrg"},
			{"gameId", FISH_GAME},
			{"userId", Account::USER_ID},
			{"crgId", 1},
			{"crgIds", Json::Array({1})},
		};
		NetCenter::Deliver({{"cmd", "game"}, {"result", result}});
	};
	auto close = [](const char *window) { DestroyNow(FindByName(window)); };
	Arrange(GameConfig::gunConfig) = {1, 2};

	ask();
	App::Run(5);
	answer();
	// Five seconds of waiting alone do not keep the window from opening; what matters is what the
	// player has done meanwhile.
	EXPECT_TRUE(Popup::IsOpen("gun")) << "the player has waited";
	close("gun");

	ask();
	App::Run(5);
	Popup::Show("slots_bag", "bag");
	answer();
	EXPECT_FALSE(Popup::IsOpen("gun")) << "the player looks into the bag";

	// With the bag closed and the last request answered, the same message belongs to no request
	// and opens the window by itself.
	close("bag");
	App::Run(0.1f);
	answer();
	EXPECT_TRUE(Popup::IsOpen("gun")) << "nobody has asked: it is news";
}

TEST_F(RequestTrackerTest, ALateTableAnswerDoesNotMoveThePlayer)
{
	stage.Enter("game");
	App::Run(1);
	stage.Enter("slotsHall");
	App::Run(1);

	const Json result{
		{"roomId", RoomKind::SHALLOW_BAY},
		{"tableId", 5},
		{"seatId", 1},
		{"players", Json::Array()},
		{"groups", Json::Array()},
	};
	NetCenter::Deliver({{"cmd", "table_info"}, {"result", result}});

	// The description of the table came after the player had gone on to another hall. It must
	// neither seat the player nor load the table's scene.
	EXPECT_FALSE(Where::IsAtTable());
	NetCenter::Deliver({{"cmd", "quick_start"}, {"result", {{"reason", 1}}}});
	App::Run(1);
	EXPECT_EQ(ActiveScene(), "slotsHall");
}

TEST_F(RequestTrackerTest, UnansweredQueriesAreRepeatedExceptThoseOfATableThatWasLeft)
{
	NetSender::SendTableMsg("table_call2", "peal_present_discount_gift_info");
	NetSender::SendFishMsg("game", "get_magicbox_info");
	EventCenter::Trigger("evt_enter_scene", {"lobby"});
	// Takes the two first sendings out of the record, so that only repetitions are left for the
	// check below.
	ASSERT_EQ(exchange(server->requests, {}).size(), 2u);
	App::Run(30, 0.25f);
	// A set, because only the name matters and not how often it was repeated in 30 seconds.
	EXPECT_EQ(set<Text>(server->requests.begin(), server->requests.end()), set<Text>{"game_get_magicbox_info"});
}

TEST_F(RequestTrackerTest, EmptyMessagesAnswerNoQuery)
{
	const char *key = "activity_fish_regatta";
	NetCenter::Listen<&Witness::OnAnswer>(key, witness.Get());
	NetSender::SendFishMsg("activity_fish", "regatta");
	// Action and code alone say nothing about the regatta, so this does not count as its answer,
	// however often it comes.
	Json answer{{"cmd", "activity_fish"}, {"result", {{"action", "regatta"}, {"code", 0}}}};

	for(int i = 0; i < 3; ++i) {
		server->requests.clear();
		NetCenter::Deliver(answer);
		App::Run(30, 0.25f);
		EXPECT_FALSE(server->requests.empty()) << "it is asked for until it comes";
	}
	EXPECT_FALSE(witness->heard || RequestTracker::HasArrived(key));

	answer["result"].Set("left", 60);
	NetCenter::Deliver(answer);
	EXPECT_TRUE(witness->heard == 1 && RequestTracker::HasArrived(key));
	// With a time given, only what has arrived since then counts, and this answer came before.
	EXPECT_FALSE(RequestTracker::HasArrived(key, Time::Now())) << "a page that opens now has not heard it";
	NetCenter::Ignore<&Witness::OnAnswer>(key, witness.Get());
}

TEST_F(RequestTrackerTest, ARefusalIsToldEachTimeThatThePlayerAsks)
{
	const char *key = "activity_fish_regatta";
	NetCenter::Listen<&Witness::OnAnswer>(key, witness.Get());
	for(int visit = 1; visit <= 2; ++visit) {
		NetSender::SendFishMsg("activity_fish", "regatta");
		// Each visit gets the refusal twice. The copy is dropped, but the same refusal after a new
		// request is heard again, so the count equals the visits.
		for(int i = 0; i < 2; ++i) {
			NetCenter::Deliver({{"cmd", "activity_fish"}, {"result", {{"action", "regatta"}, {"code", 1}, {"left", 0}}}});
			App::Run(1);
		}
		EXPECT_EQ(witness->heard, visit);
	}
	NetCenter::Ignore<&Witness::OnAnswer>(key, witness.Get());
}

TEST_F(RequestTrackerTest, AnUnreadableAnswerRequestsTheBalances)
{
	Obj<Witness> missed = New<Witness>();
	EventCenter::Listen("evt_answer_missed", {missed.Get(), &Witness::OnEvent});
	Ask(1);
	Answer(1);
	// An answer that its listeners can read causes no event. Below, one listener that throws is
	// enough for it.
	EXPECT_EQ(missed->heard, 0);

	NetCenter::Listen<&Witness::OnDamaged>(KEY, missed.Get());
	Ask(2);
	Answer(2);
	EXPECT_EQ(missed->heard, 1);

	NetCenter::Ignore<&Witness::OnDamaged>(KEY, missed.Get());
	EventCenter::Ignore("evt_answer_missed", {missed.Get(), &Witness::OnEvent});
}

TEST_F(RequestTrackerTest, AQueryThatAListenerSendsAwaitsAnAnswerOfItsOwn)
{
	const char *key = "activity_fish_regatta";
	Obj<SecondAsker> asker = New<SecondAsker>();
	NetCenter::Listen<&SecondAsker::OnAnswer>(key, asker.Get());
	for(bool isDamaged : {false, true}) {
		asker->isDamaged = isDamaged;
		const RequestId first = SecondAsker::Ask();
		// The two rounds differ in "left", so the second answer is no copy of the first.
		NetCenter::Deliver({{"cmd", "activity_fish"}, {"result", {{"action", "regatta"}, {"left", isDamaged ? 60 : 70}}}});
		EXPECT_EQ(RequestTracker::IsPending(first), isDamaged) << "an answer that nobody can read is none";
		// The query was sent while the answer to the first one was being handled. That answer must
		// not end it too, or it would never be repeated.
		EXPECT_TRUE(RequestTracker::IsPending(asker->second));
		server->requests.clear();
		App::Run(10, 0.25f);
		EXPECT_FALSE(server->requests.empty()) << "it is repeated";
	}
	NetCenter::Ignore<&SecondAsker::OnAnswer>(key, asker.Get());
}

// The request for the list of prizes follows the answer about the box; the window needs both.
TEST_F(RequestTrackerTest, APressIsUnansweredUntilAllThatItNeedsHasCome)
{
	// The press covers both the query and whatever the click on the box sends later, as the
	// answers come in.
	RequestId press = RequestTracker::Watch([] {
		NetSender::RequestMagicInfo();
		EventCenter::Trigger("MAGIC_CLICK_OPEN");
	});

	auto deliver = [](const char *action, int code, const Json &res) {
		const Json result{
			{"action", action},
			{"gameId", FISH_GAME},
			{"userId", Account::USER_ID},
			{"code", code},
			{"res", res},
		};
		NetCenter::Deliver({{"cmd", "game"}, {"result", result}});
		App::Run(0.1f);
	};

	Json box{
		{"usedPositions", Json::Array()},
		{"isRoundEnd", 0},
		{"slotTimes", 1},
		{"hasGotSlotTime", 1},
		{"dayLeftSeconds", 3600},
	};

	struct Case {
		const char *what, *action;
		int code;
		Json res;
		bool isUnanswered;
	};
	// The rows build on each other. The box alone is not enough, a refused list leaves the press
	// waiting even the second time, and only the list itself ends it.
	const Case ANSWERS[] = {
		{"told", "get_magicbox_info", 0, box, true},
		{"refused", "get_magicbox_rewards", 1, {}, true},
		{"refused once more", "get_magicbox_rewards", 1, {}, true},
		{"told in full", "get_magicbox_rewards", 0, Json::Array(), false},
	};

	for(const Case &answer : ANSWERS) {
		deliver(answer.action, answer.code, answer.res);
		EXPECT_EQ(RequestTracker::IsChainPending(press), answer.isUnanswered) << answer.what;
	}
}

// A mail follows the check of its receiver, a payment follows its order.
TEST_F(RequestTrackerTest, RequestsSentByAnAnswerBelongToThePress)
{
	struct Next : Shared {
		// Asks for box 2 from inside an answer, which makes that request a part of the press.
		void OnAnswer(const Json &) { Ask(2); }
	};

	auto deliver = [](const char *action, int code) {
		NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", action}, {"index", 1}, {"code", code}}}});
	};

	Obj<Next> next = New<Next>();
	// The first request is a plain query in one round and one that may be sent only once in the
	// other; the chain must hold for both.
	for(const char *first : {"check_user", "hitNian"}) {
		Text key = Text("game_") + first;
		NetCenter::Listen<&Next::OnAnswer>(key, next.Get());
		RequestId press = RequestTracker::Watch([&] {
			NetSender::SendFishMsg("game", first == Text("hitNian") ? NetSender::OnceOnly(first) : NetSender::Action(first));
		});

		deliver(first, 0);
		NetCenter::Ignore<&Next::OnAnswer>(key, next.Get());
		App::Run(1);
		// Box 3 is asked for outside of any answer, so it does not belong to the press and must
		// not keep it waiting.
		Ask(3);
		EXPECT_TRUE(RequestTracker::IsChainPending(press)) << first;

		NetCenter::Deliver({{"cmd", "game"},
			{"result", {{"action", "second_anniversary_lottery_lock_box_reward"}, {"index", 2}, {"code", 7}}}});
		EXPECT_FALSE(RequestTracker::IsChainPending(press)) << first << ": what came later is another matter";
		// The press's own request was granted, but the one that followed was refused, and this
		// makes the whole press refused.
		EXPECT_TRUE(RequestTracker::IsRefused(press)) << first;
		// Ends the request for box 3, which would otherwise still wait in the next round. The 3 is
		// the prize, not the box.
		Answer(3);
	}
}

TEST_F(RequestTrackerTest, ARefusalWithoutAReasonShowsAGeneralText)
{
	stage.Enter("lobby");
	// In the second round another tip appears while the press waits. It counts as the explanation,
	// and the general text must not replace it.
	for(bool isExplained : {false, true}) {
		App::Run(3);
		PressedRequest::Watch(RequestTracker::Watch([] { Ask(1); }));
		App::Run(1);
		if(isExplained)
			MessageTip::ShowText("string_networkconnfail");

		NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "second_anniversary_lottery_lock_box_reward"}, {"code", 7}}}});
		App::Run(0.2f);
		Ref<Node> tip = FindByName("textTips");
		ASSERT_TRUE(tip);
		EXPECT_EQ(tip->Get<LabelBase>()->text == Config::Str("string_fail_exception"), !isExplained);
	}
}
