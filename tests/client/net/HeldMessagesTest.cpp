// Messages that would cover a boss's show wait for its end.
#include "client/core/EventCenter.h"
#include "client/core/FishKind.h"
#include "client/net/CurrentMessage.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "engine/scene/Time.h"

using namespace std;
using namespace Rivu;

namespace {
struct Held {
	// Messages of this type may be held back during a show. The handler of "test_prompt" takes
	// plain Json without this mark and runs at once.
	static constexpr bool isDelayable = true;
	int n = 0;
	void Read(const Json &in) { READ_REQUIRED(in, n); }
};

vector<int> taken;
// Messages in `taken` that nobody waited for.
vector<int> late;

HANDLE("test_held", const Held &msg)
{
	taken.push_back(msg.n);
	if(CurrentMessage::IsTooLate())
		late.push_back(msg.n);
}

HANDLE("test_prompt", const Json &msg) { taken.push_back(msg.At("n").As<int>()); }

struct HeldMessagesTest : testing::Test {
	HeldMessagesTest()
	{
		// The lists are global and would otherwise still hold the numbers of the test before.
		taken.clear();
		late.clear();
	}

	static void Begin(int fishId, int fishType)
	{
		NetCenter::Deliver({{"cmd", "catch_begin"}, {"result", {{"fishId", fishId}, {"fishType", fishType}}}});
	}

	static RequestId Ask()
	{
		return RequestTracker::Watch([] { RequestTracker::Begin({{"cmd", "test_held"}}, RequestKind::QUERY, Attempt::FIRST); });
	}

	static void Deliver(const char *cmd, int n) { NetCenter::Deliver({{"cmd", cmd}, {"n", n}}); }

	// All messages that have been taken when so much time has passed.
	static vector<int> TakenAfter(int seconds)
	{
		// The time passes first and a single update follows. With 0 seconds this is just one
		// update, which takes at most one held message. The result is everything taken so far, not
		// only what is new.
		for(int i = 0; i < seconds * 10; ++i)
			Time::Advance(0.1f);
		NetCenter::Update();
		return taken;
	}
};
}

TEST_F(HeldMessagesTest, WaitForNoOtherCatches)
{
	// The kind alone does not decide: SEA_BEAST holds messages back with type 5, as the last test
	// shows, but not with type 4 here.
	for(auto [fishId, fishType] : {pair(FishKind::SEA_BEAST, 4), {FishKind::GOLDEN_PIG, 5}, {FishKind::GOD_OF_WEALTH, 9}}) {
		Begin(fishId, fishType);
		Deliver("test_held", fishId);
	}
	EXPECT_EQ(taken, (vector{FishKind::SEA_BEAST, FishKind::GOLDEN_PIG, FishKind::GOD_OF_WEALTH}));
}

TEST_F(HeldMessagesTest, FollowTheShowOneAFrame)
{
	Begin(FishKind::GOLDEN_PALM, 0);
	Deliver("test_held", 1);
	Deliver("test_held", 2);
	Deliver("test_prompt", 3);
	EXPECT_EQ(TakenAfter(0), vector{3});
	EventCenter::Trigger("boss_end");
	EXPECT_EQ(TakenAfter(0), (vector{3, 1}));
	EXPECT_EQ(TakenAfter(0), (vector{3, 1, 2}));
}

TEST_F(HeldMessagesTest, AnswerTheirRequestsAsOthersDo)
{
	Begin(FishKind::GOLDEN_PALM, 0);
	const RequestId request = Ask();
	// The required number is absent, so reading fails and the request goes on waiting.
	NetCenter::Deliver({{"cmd", "test_held"}});
	EXPECT_TRUE(RequestTracker::IsPending(request)) << "nobody can read this one";
	Log::TakeLines();

	Ask();
	Ask();
	Deliver("test_held", 1);
	// A held message ends the request when it arrives, not when it is taken. The next one then
	// finds nobody waiting, and that is remembered until the show is over: only 2 is late.
	EXPECT_FALSE(RequestTracker::IsPending(request));
	Deliver("test_held", 2);
	EventCenter::Trigger("boss_end");
	TakenAfter(0);
	EXPECT_EQ(TakenAfter(0), (vector{1, 2}));
	EXPECT_EQ(late, vector{2});
}

TEST_F(HeldMessagesTest, ComeWhenThePlayerLeavesTheTable)
{
	Begin(1602, 5);
	Deliver("test_held", 1);
	EXPECT_EQ(taken, vector<int>());
	EventCenter::Trigger("evt_enter_scene", {"lobby"});
	EXPECT_EQ(TakenAfter(0), vector{1});
}

TEST_F(HeldMessagesTest, ComeInTheEndWhenTheEndOfTheShowIsNeverReported)
{
	Begin(FishKind::SEA_BEAST, 5);
	Deliver("test_held", 1);
	Time::Advance(60);
	Begin(FishKind::DRAGON_PLATE, 1);
	// The wait counts from the latest show. 88 seconds after it, 148 after the first, the message
	// is still held; at 91 it has come.
	EXPECT_EQ(TakenAfter(88), vector<int>());
	EXPECT_EQ(TakenAfter(3), vector{1});
}
