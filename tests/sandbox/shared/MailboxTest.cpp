/*
 * Fills, reads, empties and charges the player's mailbox through the same requests that a client
 * sends. Ask clears the last answer, sends the request, lets time pass so that the new answer
 * arrives, and encodes it as for a real client. The tests cover long absence, the age at which a
 * mail goes, the room in the list, and postage.
 */
#include "sandbox/shared/Mailbox.h"
#include "client/core/ItemId.h"
#include "client/net/NetCoder.h"
#include "engine/scene/Time.h"
#include "sandbox/calendar/ServerDay.h"
#include "tests/sandbox/GameTables.h"

using namespace std;
using namespace Rivu;

namespace {
struct MailboxTest : GameTables {
	MailboxTest() { server->account.ResetToFirstVisit(); }

	// Returns the server's answer, after checking that it can be encoded.
	Json Ask(const char *action, Json params)
	{
		// If no answer comes, the previous one must not be taken for it.
		received = {};
		server->Ask("message", action, params);
		Time::Advance(0.1f);
		server->Update();
		Text sent;
		NetCoder().EncodeForClient(sent, received);
		return received.At("result");
	}

	Json Mails(Mailbox::Kind kind) { return Ask("list", {{"typeid", int(kind)}}).At("msgs"); }

	// Declared before the server, whose callback writes to it, so it is built first and destroyed
	// last.
	Json received;
	Obj<Sandbox> server = New<Sandbox>("", [this](Json message) {
		if(message.At("cmd").ToText() == "message")
			received = message;
	});
};
}

TEST_F(MailboxTest, CanBeReadAndEmptiedAfterAHundredAndTwentyDays)
{
	constexpr int DAYS = 120;
	const Json gifts = Account::Rewards({{CurrencyId::COINS, 123'456'789}, {CurrencyId::DIAMONDS, 100}, {ItemId::LOCK, 5},
		{ItemId::FURY, 3}, {ItemId::LASER1, 1}});
	Account &account = server->account;

	// Two mails a day make 240, of which 120 hold gifts.
	for(int day = 0; day < DAYS; ++day, Sandbox::SkipTime(ServerDay::DAY_SECONDS)) {
		Mailbox::WriteMail(account, server->Now(), Mailbox::SYSTEM, "Daily Dash", "string_letter_dash", gifts);
		Mailbox::WriteMail(account, server->Now(), Mailbox::SYSTEM, "System",
			"恭喜您在昨日狩猎大白鲨活动中，伤害爆炸，获得了第1名，奖励3个激光III，请尽快领取！");
	}

	int64_t taken = 0;
	// A list shows at most 100 mails, so it takes several rounds of claiming and deleting to reach
	// the end.
	while(Json mails = Mails(Mailbox::SYSTEM)) {
		ASSERT_LE(mails.Size(), 100);
		if(mails.IsEmpty())
			break;
		// A code of 0 means success and adds 1. The mails without a gift must answer with another
		// code, or the total would pass 120.
		for(const Json &mail : mails.Items())
			taken += !Ask("receive", {{"msgid", mail.At("id")}}).At("code").As<int>();
		Ask("del", {{"typeid", int(Mailbox::SYSTEM)}, {"msgid", 0}});
	}

	EXPECT_EQ(taken, DAYS) << "what lies in a letter is never thrown away";
	EXPECT_EQ(account.Count(ItemId::LASER1), DAYS);
}

TEST_F(MailboxTest, AMailOfAPresentIsKeptForSevenDays)
{
	server->account.Set(ItemId::LASER1, 1);
	server->Ask("game", "present", {{"toUserId", 10002}, {"itemId", ItemId::ToServer(ItemId::LASER1)}, {"count", 1}});
	// 6.9 days are still within the seven; with the 0.2 below it is 7.1.
	Sandbox::SkipTime(6.9 * ServerDay::DAY_SECONDS);
	EXPECT_EQ(Mails(Mailbox::SYSTEM).Size(), 1);
	Sandbox::SkipTime(0.2 * ServerDay::DAY_SECONDS);
	EXPECT_EQ(Mails(Mailbox::SYSTEM).Size(), 0);
}

TEST_F(MailboxTest, DeletedMailsTakeNoRoomAndLeaveNoMarkOnLaterOnes)
{
	constexpr int ROOM = 100;
	Account &account = server->account;
	auto write = [&](int number) { return Mailbox::WriteMail(account, server->Now(), Mailbox::SYSTEM, "System", to_string(number)).id; };
	for(int i = 0; i < ROOM; ++i)
		write(i);
	// This is mail 101 in a room for 100. Deleting it must leave 100 others to list.
	const int deleted = write(ROOM);
	Ask("del", {{"typeid", int(Mailbox::SYSTEM)}, {"msgid", deleted}});
	EXPECT_EQ(Mails(Mailbox::SYSTEM).Size(), ROOM);

	// A request for the mail comes late.
	Ask("read", {{"typeid", int(Mailbox::SYSTEM)}, {"msgid", deleted}});
	// The late request must not leave a read mark that this new mail would inherit.
	write(ROOM + 1);
	EXPECT_EQ(Mails(Mailbox::SYSTEM).At(0).At("isRead").As<int>(), 0);
}

TEST_F(MailboxTest, AMailSentAgainAfterALostAnswerCostsPostageOnce)
{
	server->account.Set(CurrencyId::COINS, 5000);
	auto send = [&](int to, const char *words) {
		EXPECT_EQ(Ask("send_chat_msg", {{"to_uid", to}, {"msg_text", words}}).At("code").As<int>(), 0);
		return server->account.Count(CurrencyId::COINS);
	};
	// Postage is 1000. The same words to the same player soon after are free, while another
	// receiver, or an hour's wait, costs again.
	EXPECT_EQ(send(20001, "Nice shot!"), 4000);
	EXPECT_EQ(send(20001, "Nice shot!"), 4000);
	EXPECT_EQ(send(20002, "Nice shot!"), 3000);
	Sandbox::SkipTime(DateTime::HOUR_SECONDS);
	EXPECT_EQ(send(20002, "Nice shot!"), 2000);
}

TEST_F(MailboxTest, AMailToNobodyCostsNothing)
{
	constexpr int NOBODY = -2;
	server->account.Set(CurrencyId::COINS, 5000);
	// No player has the number 7, so the mail is refused before any postage is taken.
	EXPECT_EQ(Ask("send_chat_msg", {{"to_uid", 7}, {"msg_text", "Ahoy!"}}).At("code").As<int>(), NOBODY);
	EXPECT_EQ(server->account.Count(CurrencyId::COINS), 5000);
}
