/*
 * Brings six system mails into one account by different routes, asks the sandbox for the list and
 * gives each text to the client's translation. A sentence that the client lacks keeps its Chinese
 * characters and fails the test.
 */
#include "client/account/MailView.h"
#include "client/core/ItemId.h"
#include "client/net/CommonSender.h"
#include "engine/scene/Time.h"
#include "sandbox/answers/sharkhunt/SharkPrizes.h"
#include "sandbox/calendar/Timetable.h"
#include "tests/sandbox/GameTables.h"

using namespace std;
using namespace Rivu;

struct MailSentencesTest : GameTables {
	MailSentencesTest() { server->account.ResetToFirstVisit(); }

	Json received;
	// The sandbox hands its messages to this function, which keeps the latest one about mails.
	// `received` is declared first, so that it exists before the server can call.
	Obj<Sandbox> server = New<Sandbox>("", [this](const Json &message) {
		if(message.At("cmd").ToText() == "message")
			received = message;
	});
};

// The mails are Chinese sentences, which the client knows to the mail.
TEST_F(MailSentencesTest, AllOfTheSandboxAreTranslated)
{
	constexpr int DAY_WITH_CODES = 5;
	Account &account = server->account;
	Timetable::SetDay(account, server->Now(), DAY_WITH_CODES);
	server->Ask("game_data", "", Json::Object());
	account.Set(ItemId::LASER1, 1);
	server->Ask("game", "present", {{"toUserId", 10002}, {"itemId", ItemId::ToServer(ItemId::LASER1)}, {"count", 1}});
	SharkPrizes::DAY.MailPrize(*server, 1);
	SharkPrizes::WEEK.MailPrize(*server, 1);
	// Two more are of old.
	account.Remove(Saved::NEWCOMER);

	server->Ask("message", "list", {{"typeid", NetSender::SYSTEM_MAIL}});
	Time::Advance(0.1f);
	server->Update();
	const Json mails = received.At("result").At("msgs");
	// With fewer mails the loop would check less and still pass.
	EXPECT_EQ(mails.Size(), 6);
	for(const Json &mail : mails.Items()) {
		const Text text = MailView::TranslateMail(mail.At("text").ToText());
		EXPECT_TRUE(ranges::none_of(Texts::Characters(text), Texts::IsChinese)) << text;
	}
}
