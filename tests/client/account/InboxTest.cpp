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
// Notes which letters the client collects and deletes, and lists those in `paid` as collected.
struct InboxServer : Sandbox {
	void OnRequest(const Json &request) override
	{
		Text name = MessageNames::Of(request);
		if(name == "slot_inbox_receive")
			collected.push_back(request.At("params").At("msgid").As<int32_t>());
		else if(name == "slot_inbox_del")
			deleted.push_back(request.At("params").At("msgid").As<int32_t>());
		else if(name == "slot_inbox_get_info") {
			Json result = BookMessage("slot_inbox_get_info").At("result");
			Json info = result.At("info");
			Json box = info.At("mail_box_info");
			Json list = Json::Array();

			for(Json letter : box.At("list").Items()) {
				letter.Set("isReceived", int(paid.contains(letter.At("id").As<int32_t>())));
				list.Append(letter);
			}

			box.Set("list", list);
			info.Set("mail_box_info", box);
			result.Set("info", info);
			NetCenter::Deliver({{"cmd", "slot_inbox"}, {"result", result}});
		}
	}

	vector<int32_t> collected, deleted;
	set<int32_t> paid;
};
}

struct InboxTest : testing::Test {
	void EnterHall(Obj<Sandbox> server)
	{
		stage.SkipFrames();
		NetCenter::UseLocalServer(server);
		stage.Enter("slotsHall");
		App::Run(0.5f);
	}

	Stage stage;
};

// Answers don't name their letter: after a lost answer, the next one must not count for the wrong letter.
TEST_F(InboxTest, CollectsOneLetterAfterTheOther)
{
	Obj<InboxServer> server = New<InboxServer>();
	EnterHall(server);

	NetCenter::Deliver(server->BookMessage("slot_inbox_get_info"));
	App::Run(3);
	EXPECT_EQ(Popup::GetViewName(0), "Inbox");

	auto answer = [](int code) { NetCenter::Deliver({{"cmd", "slot_inbox"}, {"result", {{"action", "receive"}, {"code", code}}}}); };
	const int32_t first = SlotsInboxModel::mails().at(0).id;
	const int32_t second = SlotsInboxModel::mails().at(1).id;
	SlotsInboxModel::Collect(first);
	SlotsInboxModel::Collect(first);
	SlotsInboxModel::Collect(second);
	EXPECT_EQ(server->collected, vector{first});

	answer(1);
	App::Run(1);
	EXPECT_TRUE(server->deleted.empty()) << "refused";
	EXPECT_EQ(server->collected, (vector{first, second}));

	// The answer for the second letter is lost, but the list of letters shows that it was paid.
	server->paid = {second};
	App::Run(16);
	constexpr int32_t THIRD = 3;
	SlotsInboxModel::Collect(first);
	SlotsInboxModel::Collect(THIRD);
	App::Run(0.5f);
	EXPECT_EQ(server->deleted, vector{second});

	server->paid.insert(first);
	answer(0);
	App::Run(1);
	EXPECT_TRUE(ranges::count(server->deleted, first));
	EXPECT_EQ(server->collected.back(), THIRD) << "an answer that may be late does not end the collection";
	EXPECT_FALSE(FindByName("page1")->IsActive()) << "the last one is gone";

	stage.Enter("lobby");
	EXPECT_FALSE(Popup::IsOpen("Inbox"));

	// An empty box does not open by itself.
	NetCenter::Deliver({{"cmd", "slot_inbox"},
		{"result", {{"action", "get_info"}, {"info", {{"mail_box_info", {{"recvCnt", 0}, {"list", Json::Array()}}}}}}}});
	App::Run(3);
	EXPECT_FALSE(Popup::IsOpen("Inbox"));
}
