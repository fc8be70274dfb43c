/*
 * Checks that a red dot is shown when there is something to claim, and goes out afterwards. The
 * first test starts a fresh sandbox for each of 30 calendar days, follows each lit dot with the
 * requests it leads to, and lets Pay see whether the account gained anything. The others follow
 * single dots through reading, claiming and buying.
 */
#include "sandbox/shared/RedDots.h"
#include "client/player/Me.h"
#include "sandbox/account/Account.h"
#include "sandbox/calendar/Timetable.h"
#include "tests/sandbox/TalkingSandbox.h"

using namespace std;
using namespace Rivu;

struct RedDotsTest : TalkingSandbox {
	struct Request {
		const char *cmd, *action;
		// Requests without parameters send an empty object.
		Json params = Json::Object();
	};

	// Whether the requests bring the player anything.
	static bool Pay(Sandbox &sandbox, const vector<Request> &requests)
	{
		Account::Counts before = sandbox.account.ItemCounts();
		for(const Request &request : requests)
			sandbox.Ask(request.cmd, request.action, request.params);
		// One item that rose is enough, so a claim that also costs something still counts.
		return ranges::any_of(sandbox.account.ItemCounts(), [&](const auto &item) { return item.second > before[item.first]; });
	}
};

TEST_F(RedDotsTest, ARedDotLeadsToWhatCanBeClaimedNow)
{
	// The requests to which the dots lead. Any other one leads to its own "take".
	const map<Text, vector<Request>> WAYS{
		{"captain", {{"activity_fish", "captain", {{"game", "die"}}}}},
		{"checkin", {{"month_checkin_fish", "checkin_new"}}},
		{"dbs_charge", {{"game", "dbs_get_reward_by_charge"}}},
		{"free_coin_lottery", {{"game", "get_free_coin_rewards", {{"type", 1}}}}},
		{"gift_store_", {{"game", "gift_store_free_get"}}},
		{"grow_up_fund", {{"game", "grow_up_fund_get_reward", {{"drawType", "2"}}}}},
		{"hydt_charge", {{"game", "second_anniversary_lottery_reward", {{"lottery_type", 1}}}}},
		{"magicbox", {{"game", "magicbox_slot"}, {"game", "get_magicbox_rewards"}}},
		{"message", {{"message", "receive", {{"msgid", 100}}}}},
		{"monopoly", {{"game", "monopoly_map"}}},
		{"pinball", {{"game", "get_pinball_path", {{"b_pos", 2}}}}},
		{"push_gift", {{"game", "get_push_gift_reward"}}},
	};

	set<Text> met;
	for(int day = 1; day <= 30; ++day) {
		// A new sandbox for each day, so that what was claimed on one day is not missing on the
		// next.
		Obj<Sandbox> fresh = New<Sandbox>();
		Account &account = fresh->account;
		account.ResetToFirstVisit();
		Timetable::SetDay(account, fresh->Now(), day);
		fresh->Ask("bind_user", "");

		for(const Json &dot : fresh->Feature<RedDots>().ToJson().Items()) {
			// A dot with a count of 0 is off and promises nothing.
			if(!dot.At("count").As<int>())
				continue;
			const Text name = dot.At("name").ToText();
			const auto way = WAYS.find(name);
			// Request keeps a bare pointer to the name, which is valid because name lives until
			// the end of this round.
			EXPECT_TRUE(Pay(*fresh, way == WAYS.end() ? vector<Request>{{name.c_str(), "take"}} : way->second))
				<< "the red dot " << name << " is on, and nothing can be claimed on day " << day;
			met.insert(name);
		}
	}

	// Guards against a test that passes because hardly any dots were lit: at least nine different
	// ones must have been followed.
	EXPECT_GT(met.size(), 8u);
}

TEST_F(RedDotsTest, ComeAndGo)
{
	Ask("module_tip", "update");
	EXPECT_NE(Receive().find(R"("name":"message")"), string::npos);
	// While nothing changes, the dot is not sent again.
	EXPECT_EQ(Receive(2), "");
	// Mail 3 is of type 4, the other two are of type 1.
	for(int mail : {1, 2, 3})
		Ask("message", "read", {{"msgid", mail}, {"typeid", mail == 3 ? 4 : 1}});
	EXPECT_EQ(Receive(1.2).find(R"("name":"message")"), string::npos) << "something still lies in the first one";
	Ask("message", "receive", {{"msgid", 1}, {"typeid", 1}});
	constexpr const char *NO_DOT =
		R"({"cmd":"module_tip","result":{"gameId":28,"action":"update","modules":[{"name":"message","type":0,"count":0,"needReport":0}]}})";
	// Claiming the gift turns the dot off, which the server tells by itself with a count of 0.
	EXPECT_NE(Receive(1.2).find(NO_DOT), string::npos);
}

TEST_F(RedDotsTest, APurchaseBringsTorpedoesAfterThoseOfTheDay)
{
	// Looks for the first day on which the dot is lit, and gives up after day 30.
	for(int day = 1; !server->Feature<RedDots>().IsShown("dbs_charge"); ++day) {
		ASSERT_LE(day, 30);
		Timetable::SetDay(server->account, server->Now(), day);
	}
	Ask("game", "dbs_get_reward_by_charge");
	EXPECT_FALSE(server->Feature<RedDots>().IsShown("dbs_charge"));
	// The day's torpedoes are taken by now, so it is this purchase that lights the dot again.
	server->account.Increase(Saved::PURCHASES);
	EXPECT_TRUE(server->Feature<RedDots>().IsShown("dbs_charge"));
}
