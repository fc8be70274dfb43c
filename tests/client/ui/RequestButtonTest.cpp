/*
 * Runs one scenario over a table of windows: a button is tapped three times, and the requests that
 * reach a fake server are counted. The server notes the requests that may be sent once only and
 * passes the others on to the sandbox, so the lobby works as usual around the test. Its mood
 * changes from silence to refusal to an answer within one test, with the same window where it is
 * still open. A separate test covers a button that is pressed inside the action of another.
 */
#include "client/ui/requests/RequestButton.h"

#include "client/View.h"
#include "client/net/MessageNames.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "sandbox/answers/gifts/Festival.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

namespace {
// Requests that pay or cost something are lost, refused or answered.
struct MoodyServer : Sandbox {
	enum { LOSES, REFUSES, ANSWERS } mood = LOSES;

	void OnRequest(const Json &request) override
	{
		const Text name = MessageNames::Of(request);
		// Requests that may be repeated take the normal path and are not noted, so the list holds
		// only what the taps are judged by.
		if(!RequestTracker::WasSentOnceOnly(name))
			return Sandbox::OnRequest(request);
		requests.push_back(name);
		// With LOSES neither branch runs: the request is noted, and no reply goes out.
		if(mood == ANSWERS)
			Sandbox::OnRequest(request);
		else if(mood == REFUSES)
			Reply(request, {{"code", -1}, {"reason", 1}});
	}

	vector<Text> requests;
};

struct Case {
	const char *bundle, *window, *button, *request;
};
// The request is also the name of the test case, so it must be unique in this table and consist of
// letters, digits and underscores, as GoogleTest demands.
constexpr Case BUTTONS[] = {
	{"slots_chip_lottery", "chip_lottery", "anchor/middle/btnLottery", "game_slot_chip_lottery_do_lottery"},
	{"slots_hall_store", "SlotsStore", "anchor/free/ready", "game_get_rewards_by_store_free_chip"},
	{"slots_lucky_benefit", "lucky_benefit", "anchor/coins/btnGet", "game_slot_get_free_coin_rewards"},
	{"slots_piggy_bank", "SlotsPiggyBankPigPanel", "anchor/btnBuy", "game_piggy_bank_buy"},
	{"slots_userinfo", "user_name", "anchor/btnConfirm", "user_setName"},
	{"ui_activity_charge", "charge", "btnGet", "activity_fish_reward"},
	{"ui_activity_daily_free_coin", "free_coin", "coins/btnGet", "game_get_free_coin_rewards"},
	{"ui_activity_growth_big_gift", "growth_big_gift", "buttons/btnGetAll", "game_grow_up_fund_get_reward"},
	{"ui_activity_hunt_shark", "get_torpedo", "anchor/btnGet", "game_dbs_get_reward_by_charge"},
	{"ui_activity_magic_box", "activity_magicbox", "anchor/btnSlot", "game_magicbox_slot"},
	{"ui_activity_push_gift", "push_gift", "btnGet", "game_get_push_gift_reward"},
	{"ui_growth_gift", "growth_gift", "anchor/now/btnBuy", "growth_gift_buy"},
	{"ui_lobby", "3day_gift", "anchor/btnGetReward", "game_get_new_user_3day_gift_reward"},
	{"ui_lobby", "benefit_lobby", "", "fish_benefits_get"},
	// Pages in Lua.
	{"ui_festival_checkin", "festival_main", "anchor/btnCollect", "game_new_year_checkin_reward"},
	{"ui_monopoly", "monopoly", "btnThrow", "game_monopoly_move"},
	{"ui_regatta", "regatta", "anchor/board/list/1/button", "activity_fish_regatta_take"},
};
}

struct RequestButtonTest : testing::TestWithParam<Case> {
	// Presses the button three times, and confirms each question.
	void Press()
	{
		for(int tap = 0; tap < 3; ++tap) {
			// Looked up anew for each tap, because the reply to an earlier one may have closed the
			// window.
			Ref<Node> at = view ? view->Find(GetParam().button) : nullptr;
			if(at)
				at->Get<Button>()->Press();
			App::Run(0.1f);
			if(Ref<Node> box = FindByName("message_box"))
				box->Get<MessageBox>()->btnOk->Press();
		}
	}

	bool IsFree() const { return view->Find(GetParam().button)->Get<Button>()->IsInteractable(); }

	Stage stage;
	Obj<MoodyServer> server = New<MoodyServer>();
	Ref<Node> view;
};

TEST_P(RequestButtonTest, AsksOnceAndIsFreeAgain)
{
	const Text request = GetParam().request;
	server->account.Write(Saved::FESTIVAL_GIFTS, {});
	stage.SkipFrames();
	stage.Enter("lobby", server);
	App::Run(1);

	// The window may have opened by itself in the lobby.
	view = Popup::Root()->Find(GetParam().window);

	// A window that outlived the last phase is used again, and one that has closed is opened anew.
	auto open = [&] {
		if(!view)
			view = Popup::Show(GetParam().bundle, GetParam().window);
		App::Run(0.6f);
		// Entering and opening may send requests of their own. They are dropped here, so that only
		// those of the taps are compared.
		server->requests.clear();
	};

	open();
	Press();
	EXPECT_EQ(server->requests, vector{request}) << "nothing came";
	EXPECT_FALSE(IsFree());
	App::Run(16);
	EXPECT_TRUE(IsFree()) << "nobody knows what has become of it";

	server->mood = MoodyServer::REFUSES;
	open();
	Press();
	// Unlike the other phases this one sets no exact count: a refusal can free the button between
	// two taps, and the next tap then asks again.
	ASSERT_FALSE(server->requests.empty()) << "refused";
	App::Run(1);
	EXPECT_TRUE(!view || IsFree()) << "refused";

	server->mood = MoodyServer::ANSWERS;
	open();
	Press();
	EXPECT_EQ(server->requests, vector{request}) << "answered";
}

INSTANTIATE_TEST_SUITE_P(Window, RequestButtonTest, testing::ValuesIn(BUTTONS),
	[](const auto &info) { return string(info.param.request); });

// An answer to a question opens the next one: that still belongs to the first button.
TEST(PressedButton, IsTheOuterOneAgainAfterAnActionThatFails)
{
	Ref<Button> outer = NewNode("outer")->Add<Button>();
	Ref<Button> inner = NewNode("inner")->Add<Button>();
	RequestButton::RunAsPressed(outer, [&] {
		// The inner action throws out of RunAsPressed. The error must reach the caller, and the
		// outer button must be the pressed one again.
		EXPECT_THROW(RequestButton::RunAsPressed(inner, [] { throw KeyError("none"); }), KeyError);
		EXPECT_EQ(RequestButton::Pressed(), outer);
	});
	EXPECT_FALSE(RequestButton::Pressed());
	DestroyNow(outer->node);
	DestroyNow(inner->node);
}
