/*
 * Checks in the mail window that claims and deletions go out one at a time, and with a real
 * sandbox account that they have the right effect. The fixture's server merely records requests,
 * so its tests deliver each answer and list by hand. The last test needs no such answers, for the
 * sandbox pays the coins itself.
 */
#include "client/account/Mail.h"
#include "client/View.h"
#include "client/account/AccountSender.h"
#include "client/account/MailView.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

namespace {
// The 700 chips give the player something to claim as long as `isReceived` is 0.
Json ListedMail(int id, bool isReceived)
{
	const Json attachment{{"assets", Json::Array({Json{{"itemId", "user:chip"}, {"count", 700}}})}};
	return {{"id", id}, {"text", "string_letter_welcome"}, {"isReceived", int(isReceived)}, {"attachment", attachment}};
}

void DeliverList(NetSender::MailKind kind, const Json &mails)
{
	NetCenter::Deliver({{"cmd", "message"}, {"result", {{"action", "list"}, {"typeid", kind}, {"msgs", mails}}}});
}
}

struct MailTest : testing::Test {
	MailTest()
	{
		stage.SkipFrames();
		stage.Enter("lobby");
		NetCenter::UseLocalServer(server);
		window = Popup::Show("slots_mail", "mail")->Get<MailView>();
		App::Run(0.5f);
	}

	Stage stage;
	Obj<RequestRecorder> server = New<RequestRecorder>();
	Ref<MailView> window;
};

// The player writes to somebody meanwhile, which brings the list of private mails.
TEST_F(MailTest, AllMailsAreClaimedOneAfterTheOther)
{
	DeliverList(NetSender::SYSTEM_MAIL, Json::Array({ListedMail(1, false), ListedMail(2, false)}));

	auto count = [&] { return ranges::count(server->requests, "message_receive"); };
	window->OnBtnReceiveAll();
	// This list arrives while the first claim still waits for its answer, and must not set off the
	// second one.
	DeliverList(NetSender::PRIVATE_MAIL, Json::Array());
	EXPECT_EQ(count(), 1);

	// The first round pays mail 1, and the claim of mail 2 follows. The second round refuses mail
	// 2, which the list still shows as unclaimed, so the count has to stay at 2.
	for(int refusal : {0, 1}) {
		NetCenter::Deliver({{"cmd", "message"}, {"result", {{"action", "receive"}, {"code", refusal}}}});
		DeliverList(NetSender::SYSTEM_MAIL, Json::Array({ListedMail(1, true), ListedMail(2, false)}));
		EXPECT_EQ(count(), 2) << "a refused mail is not tried again";
	}
	App::Run(0.1f);
	EXPECT_FALSE(window->node->Find("gathering"));
}

// Without a mail, the request would delete all of them.
TEST_F(MailTest, TwoTapsDeleteOneMail)
{
	DeliverList(NetSender::SYSTEM_MAIL, Json::Array({ListedMail(1, true), ListedMail(2, true)}));
	// The second tap comes before the deletion has an answer, so it must not send another request.
	for(int tap = 0; tap < 2; ++tap)
		window->OnBtnDelete();
	EXPECT_EQ(ranges::count(server->requests, "message_del"), 1);
}

// Claiming a mail again pays nothing, and a deleted mail is gone.
TEST(Mail, PaysWhatLiesInAMailOnce)
{
	Stage stage;
	stage.SkipFrames();
	Obj<Sandbox> server = New<Sandbox>();
	Arrange(Me::userId) = Account::USER_ID;
	NetCenter::UseLocalServer(server);
	stage.Enter("slotsHall");
	App::Run(0.5f);

	NetSender::RequestMailInfo();
	App::Run(0.5f);
	EXPECT_EQ(Popup::GetViewName(0), "mail");
	EXPECT_EQ(Mail::mailData().msgs.size(), 2U);

	const int64_t coins = server->account.Coins();
	NetSender::ReceiveAttach(1);
	App::Run(0.5f);
	NetSender::ReceiveAttach(1);
	App::Run(2);
	// Two claims of the same mail went out, so a second payment would show here as a larger
	// difference.
	EXPECT_EQ(server->account.Coins() - coins, 5000);
	EXPECT_EQ(Me::gold(), server->account.Coins());
	EXPECT_EQ(Mail::mailData().msgs.at(0).isReceived, 1);

	NetSender::DeleteAllMail();
	// The list is asked for anew, so that its emptiness is the server's word and not just the
	// client's.
	NetSender::RequestMailInfo();
	App::Run(0.5f);
	EXPECT_TRUE(Mail::mailData().msgs.empty());
}
