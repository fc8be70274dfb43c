/*
 * Drives the client's inbox against a local server that notes claims and deletions, but answers
 * nothing except requests for the list. The tests deliver the answers to claims themselves, and so
 * decide whether a claim is paid, refused or left without an answer. The fixture delivers the
 * first list and lets the window open before a test begins.
 */
#include "client/View.h"
#include "client/account/SlotsInboxModel.h"
#include "client/net/CommonSender.h"
#include "client/net/MessageNames.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;
using NS_SLOTS::SlotsInboxModel;

namespace {
// Notes which mails the client claims and deletes, and lists those in `paid` as claimed.
struct InboxServer : Sandbox {
	void OnRequest(const Json &request) override
	{
		const Text name = MessageNames::Of(request);
		if(name == "slot_inbox_receive")
			claimed.push_back(request.At("params").At("msgid").As<int>());
		else if(name == "slot_inbox_del")
			deleted.push_back(request.At("params").At("msgid").As<int>());
		else if(name == "slot_inbox_get_info")
			SendList();
	}

	// Sends the recorded list with `isReceived` set by `paid`, so a test changes what the client
	// learns next by changing that set.
	void SendList()
	{
		Json message = BookMessage("slot_inbox_get_info");
		Json &box = message["result"]["info"]["mail_box_info"];
		Json list = Json::Array();
		for(Json mail : box.At("list").Items()) {
			mail.Set("isReceived", int(paid.contains(mail.At("id").As<int>())));
			list.Append(mail);
		}
		box.Set("list", list);
		NetCenter::Deliver(message);
	}

	vector<int> claimed, deleted;
	set<int> paid;
};
}

struct InboxTest : testing::Test {
	InboxTest()
	{
		stage.SkipFrames();
		NetCenter::UseLocalServer(server);
		stage.Enter("slotsHall");
		App::Run(0.5f);
		NetCenter::Deliver(server->BookMessage("slot_inbox_get_info"));
		App::Run(OPENING_SECONDS);
	}

	// A window that opens by itself waits for a quiet moment.
	static constexpr float OPENING_SECONDS = 3;
	enum ClaimCode { PAID = 0, REFUSED = 1 };

	// The answer carries a code but no mail id, so the client has to match it with the claim under
	// way.
	static void AnswerClaim(ClaimCode code)
	{
		NetCenter::Deliver({{"cmd", "slot_inbox"}, {"result", {{"action", "receive"}, {"code", code}}}});
	}

	Stage stage;
	Obj<InboxServer> server = New<InboxServer>();
	const int first = 1, second = 2, third = 3;
};

TEST_F(InboxTest, OpensByItselfWhileItHasCoins) { EXPECT_TRUE(Popup::IsOpen("Inbox")); }

TEST_F(InboxTest, StaysClosedWithoutCoins)
{
	// The fixture has already opened the window, so it must go before an empty list can show that
	// nothing opens it again.
	DestroyNow(FindByName("Inbox"));
	const Json emptyBox{{"recvCnt", 0}, {"list", Json::Array()}};
	NetCenter::Deliver({{"cmd", "slot_inbox"}, {"result", {{"action", "get_info"}, {"info", {{"mail_box_info", emptyBox}}}}}});
	App::Run(OPENING_SECONDS);
	EXPECT_FALSE(Popup::IsOpen("Inbox"));
}

TEST_F(InboxTest, ClaimsOneMailAfterTheOther)
{
	SlotsInboxModel::Claim(first);
	SlotsInboxModel::Claim(first);
	// The repeated claim is dropped, and this one waits until the first has its answer.
	SlotsInboxModel::Claim(second);
	EXPECT_EQ(server->claimed, vector{first});

	AnswerClaim(REFUSED);
	App::Run(1);
	EXPECT_TRUE(server->deleted.empty());
	EXPECT_EQ(server->claimed, (vector{first, second}));

	// The second mail is the one under way now, so the payment counts for it, and it is deleted.
	AnswerClaim(PAID);
	EXPECT_EQ(server->deleted, vector{second});
}

// Answers don't name their mail: after a lost answer, the next one must not count for the wrong mail.
TEST_F(InboxTest, AfterALostAnswerOnlyTheListShowsWhatWasPaid)
{
	constexpr float TIMEOUT_SECONDS = 17;
	SlotsInboxModel::Claim(first);
	server->paid = {first};
	// No answer comes in this time, so the first claim counts as lost.
	App::Run(TIMEOUT_SECONDS);
	SlotsInboxModel::Claim(second);
	SlotsInboxModel::Claim(third);
	App::Run(0.5f);
	EXPECT_EQ(server->deleted, vector{first});

	// The answer below could belong to either claim, so it is the list that has to show the second
	// mail as paid.
	server->paid.insert(second);
	AnswerClaim(PAID);
	App::Run(1);
	EXPECT_TRUE(ranges::count(server->deleted, second));
	EXPECT_EQ(server->claimed.back(), third) << "an answer that may be late does not end the claims";
	EXPECT_FALSE(FindByName("page1")->IsActive()) << "the last one is gone";
}
