/*
 * Collects letters from two mailboxes in the slots hall and checks that each pays once. The first
 * test uses a server that records requests and leaves the answers to the test, so they can be
 * refused, lost or late. The second runs against the full sandbox and compares the coins of the
 * account with those of the player. Both set the local server of the whole program and take it out
 * at the end.
 */
#include "Drawing.h"

#include "AccountSender.h"
#include "Mail.h"
#include "Me.h"
#include "NetCenter.h"
#include "Popup.h"
#include "RequestTracker.h"
#include "Sandbox.h"
#include "SlotsInboxModel.h"
#include "View.h"

using namespace std;
using namespace Rivu;
using Inbox = NS_SLOTS::SlotsInboxModel;

// Answers don't name their letter: after a lost answer, the next one must not count for the wrong letter.
TEST(Inbox, CollectsOneLetterAfterTheOther)
{
	// Notes which letters are to be paid or deleted. It answers only the request for the list, and
	// marks the letters in paid as received.
	struct Server : Sandbox {
		void OnRequest(const Json &request) override
		{
			Text name = RequestTracker::NameOf(request);
			if(name == "slot_inbox_receive")
				asked.push_back(request.At("params").At("msgid").As<int32_t>());
			else if(name == "slot_inbox_del")
				gone.push_back(request.At("params").At("msgid").As<int32_t>());
			else if(name == "slot_inbox_get_info") {
				Json message = ReadMessageFile("slot_inbox_get_info"), list = Json::Array();
				for(Json letter : message.At("result").At("info").At("mail_box_info").At("list").Items()) {
					letter.Set("isReceived", int(paid.contains(letter.At("id").As<int32_t>())));
					list.Append(letter);
				}
				Json box = message.At("result").At("info").At("mail_box_info"), info = message.At("result").At("info"),
					 result = message.At("result");
				// Each changed part is set into the one around it, from the list outwards;
				// otherwise the message would still hold the old list.
				box.Set("list", list);
				info.Set("mail_box_info", box);
				result.Set("info", info);
				NetCenter::Deliver({{"cmd", "slot_inbox"}, {"result", result}});
			}
		}

		vector<int32_t> asked, gone;
		set<int32_t> paid;
	};
	Stage stage;
	stage.SetPainting(false);
	Obj<Server> server = New<Server>();
	NetCenter::UseLocalServer(server);
	stage.Enter("slotsHall");
	App::Run(0.5f);
	NetCenter::Deliver(server->ReadMessageFile("slot_inbox_get_info"));
	App::Run(3);
	EXPECT_EQ(Popup::GetViewName(0), "Inbox");
	auto answer = [](int code) { NetCenter::Deliver({{"cmd", "slot_inbox"}, {"result", {{"action", "receive"}, {"code", code}}}}); };
	int32_t one = Inbox::mails.at(0).id, two = Inbox::mails.at(1).id;
	Inbox::Collect(one);
	Inbox::Collect(one);
	Inbox::Collect(two);
	// The second request for the first letter is dropped, and the other letter waits until the
	// first is answered.
	EXPECT_EQ(server->asked, vector{one});
	// Code 1 refuses the first letter: it is not deleted, but the queue moves on to the second.
	answer(1);
	App::Run(1);
	EXPECT_TRUE(server->gone.empty()) << "refused";
	EXPECT_EQ(server->asked, (vector{one, two}));
	// The answer for the second letter is lost, but the list of letters shows that it was paid.
	server->paid = {two};
	// Time enough to give up on the lost answer and learn from the list what was paid.
	App::Run(16);
	Inbox::Collect(one);
	App::Run(0.5f);
	// Only the second letter was paid. Had the loss been counted for the first, that one would be
	// deleted unpaid.
	EXPECT_EQ(server->gone, vector{two});
	// Marked as paid before the answer, so a list fetched afterwards agrees with it.
	server->paid.insert(one);
	answer(0);
	App::Run(1);
	EXPECT_TRUE(ranges::count(server->gone, one));
	EXPECT_FALSE(FindByName("page1")->IsActive()) << "the last one is gone";
	// Leaving the hall must also clear the flag, or the check below would prove nothing.
	stage.Enter("lobby");
	EXPECT_FALSE(Inbox::isShowInboxView);
	// An empty box does not open by itself.
	NetCenter::Deliver({{"cmd", "slot_inbox"},
		{"result", {{"action", "get_info"}, {"info", {{"mail_box_info", {{"recvCnt", 0}, {"list", Json::Array()}}}}}}}});
	App::Run(3);
	EXPECT_FALSE(Inbox::isShowInboxView);
	NetCenter::UseLocalServer(nullptr);
}

// Collecting a letter again pays nothing, and a deleted letter is gone.
TEST(Inbox, PaysWhatLiesInALetterOnce)
{
	Stage stage;
	stage.SetPainting(false);
	Obj<Sandbox> server = New<Sandbox>();
	NetCenter::UseLocalServer(server);
	Me::userId = Account::USER;
	stage.Enter("slotsHall");
	App::Run(0.5f);
	NetSender::RequestMailInfo();
	App::Run(0.5f);
	EXPECT_EQ(Popup::GetViewName(0), "mail");
	EXPECT_EQ(Mail::mailData.msgs.size(), 2U);
	int64_t gold = server->account.Coins();
	NetSender::ReceiveAttach(1);
	App::Run(0.5f);
	// The first request has had time to be paid, so this one asks for a letter that is already
	// empty.
	NetSender::ReceiveAttach(1);
	App::Run(2);
	EXPECT_EQ(server->account.Coins() - gold, 5000);
	EXPECT_EQ(Me::gold, server->account.Coins());
	EXPECT_EQ(Mail::mailData.msgs.at(0).isReceived, 1);
	NetSender::DeleteAllMail();
	// Asks again after deleting, so the empty list is also what the server tells.
	NetSender::RequestMailInfo();
	App::Run(0.5f);
	EXPECT_TRUE(Mail::mailData.msgs.empty());
	// The user id is shared by the whole program, so the next test must not find this one.
	Me::userId = 0;
	NetCenter::UseLocalServer(nullptr);
}
