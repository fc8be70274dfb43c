#include "Drawing.h"

#include "AccountSender.h"
#include "EventCenter.h"
#include "HandlerPlayerProperty.h"
#include "Mail.h"
#include "Me.h"
#include "NetCenter.h"
#include "Popup.h"
#include "Sandbox.h"
#include "SlotsInboxModel.h"

using namespace Rivu;
using Inbox = NS_SLOTS::SlotsInboxModel;

// The second mail is refused: it can be collected again, and nothing is paid for it.
TEST(Inbox, PaysEachMailOnceInTheOrderOfTheAnswers)
{
	Stage stage;
	stage.SetPainting(false);
	Obj<Sandbox> server = New<Sandbox>();
	NetCenter::Join(server);
	stage.Enter("slotsHall");
	App::Run(0.5f);
	NetCenter::Deliver(server->Message("slot_inbox_get_info"));
	App::Run(0.5f);
	EXPECT_EQ(Popup::GetViewName(0), "Inbox");
	auto answer = [](int code) { NetCenter::Deliver({{"cmd", "slot_inbox"}, {"result", {{"action", "receive"}, {"code", code}}}}); };
	HandlerPlayerProperty::SyncUserData();
	int64_t gold = HandlerPlayerProperty::gold;
	Inbox::receivedMailId = {1, 2};
	answer(0);
	EXPECT_EQ(Inbox::curReceivedMailId, 1);
	answer(1);
	EXPECT_EQ(Inbox::curReceivedMailId, 1);
	EXPECT_TRUE(Inbox::receivedMailId.empty());
	answer(0);
	// What he has is also read anew from time to time.
	Me::gold += 5000;
	App::Run(5);
	EXPECT_EQ(HandlerPlayerProperty::gold - gold, 5000);
	EXPECT_EQ(Inbox::Mails(), 1) << "what was collected is deleted";
	EXPECT_TRUE(Inbox::isShowInboxView);
	stage.Enter("lobby");
	EXPECT_FALSE(Inbox::isShowInboxView);
	NetCenter::Join(nullptr);
}

// Who collects the same letter again gets nothing, and a letter that was deleted is gone.
TEST(Inbox, PaysWhatLiesInALetterOnce)
{
	Stage stage;
	stage.SetPainting(false);
	Obj<Sandbox> server = New<Sandbox>();
	NetCenter::Join(server);
	Me::userId = Books::USER;
	stage.Enter("slotsHall");
	App::Run(0.5f);
	NetSender::RequestMailInfo();
	App::Run(0.5f);
	EXPECT_EQ(Popup::GetViewName(0), "mail");
	EXPECT_EQ(Mail::mailData.msgs.size(), 2U);
	int64_t gold = server->books.Coins();
	NetSender::ReceiveAttach(1);
	App::Run(0.5f);
	NetSender::ReceiveAttach(1);
	App::Run(2);
	EXPECT_EQ(server->books.Coins() - gold, 5000);
	EXPECT_EQ(Me::gold, server->books.Coins());
	EXPECT_EQ(Mail::mailData.msgs.at(0).isReceived, 1);
	NetSender::DeleteAllMail();
	NetSender::RequestMailInfo();
	App::Run(0.5f);
	EXPECT_TRUE(Mail::mailData.msgs.empty());
	Me::userId = 0;
	NetCenter::Join(nullptr);
}

TEST(Inbox, WhatALostLineHasNotAnsweredCanBeCollectedAgain)
{
	Inbox::receivedMailId = {1, 2};
	EventCenter::Trigger("socket_connect_success");
	EXPECT_TRUE(Inbox::receivedMailId.empty()) << "the next answer is for another mail";
}
