#include "client/fish/activities/ActivityView.h"
#include "client/models/GameNotify.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/rewards/ClaimGifts.h"
#include "client/rewards/Gifts.h"
#include "client/ui/windows/Middle.h"
#include "sandbox/Sandbox.h"
#include "sandbox/answers/activities/Journey.h"
#include "sandbox/answers/activities/WeeklyTopUpGift.h"
#include "sandbox/answers/store/MonthCard.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/RedDots.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// One tap claims every gift with a red dot, and gifts that open by it. Dots for games, choices and mails to read stay.
TEST(CollectAll, LeavesOnlyGamesAndChoices)
{
	// On this day of the timetable, all these activities are open.
	constexpr int DAY = 8;
	constexpr int ENOUGH_FOR_ANY_TASK = 10'000;
	const set<Text> LEFT{
		"captain", "chinese_new_year", "hydt_charge", "magicbox", "missions", "monopoly", "pinball", "slots_chat_msg", "theme_exchange"};
	const set<Text> COME_LATER{"gift_store_", "theme_schedule"};

	Stage stage;
	stage.SkipFrames();
	Obj<Sandbox> server = New<Sandbox>();
	NetCenter::UseLocalServer(server);

	// No new day begins meanwhile, whatever the tests before have left on the clock.
	Sandbox::SkipTime(double(ServerDay::SecondsLeft(server->Now())));
	Account &account = server->account;
	const int today = ServerDay::DayNumber(server->Now());
	Timetable::SetDay(account, server->Now(), DAY);

	account.Write(Saved::CATCHES, 100);
	account.Write(Saved::PURCHASES, 100);
	account.Write(Saved::DOLLARS_PAID, 100);
	account.Write(Saved::MONTH_CARD, {.endDay = today + 9});
	account.Write(WeeklyTopUpGift::STATE, {.week = today / 7});
	account.Write(Saved::GROWTH_GIFTS, {{"1", Json::Array()}});
	account.Write(Saved::JOURNEY, {.today = {.day = today, .thrownDice = 3}, .lastDiceDay = today});
	account.Set(Account::MONOPOLY_DICE, 1);
	for(int task = DailyValues::FISH; task <= DailyValues::SPINS; ++task)
		DailyValues::Count(account, server->Now(), DailyValues::Counter(task), ENOUGH_FOR_ANY_TASK);

	NetSender::RequestGameData();
	stage.Enter("lobby");
	App::Run(3);

	auto expectGifts = [&](bool areDue) {
		for(const Json &dot : server->Feature<RedDots>().ToJson().Items()) {
			if(Text name = dot.At("name").ToText(); !LEFT.contains(name) && !(areDue && COME_LATER.contains(name)))
				EXPECT_EQ(dot.At("count").As<int>(), int(areDue)) << name;
		}
	};
	expectGifts(true);

	Ref<ActivityView> window = Middle::Show<ActivityView>("ui_activity", "activity");
	App::Run(1);
	Ref<ClaimGifts> all = window->node->FindFirst<ClaimGifts>();
	ASSERT_TRUE(all->button->IsActive());
	all->OnBtnCollect();
	App::Run(8);

	expectGifts(false);
	EXPECT_FALSE(all->button->IsActive());
	EXPECT_TRUE(window->btnNext->IsActive());
	stage.Enter("none");
}

TEST(CollectAll, ARefusedRewardIsNotClaimedAgainWithoutATap)
{
	Obj<RequestRecorder> server = New<RequestRecorder>();
	NetCenter::UseLocalServer(server);
	auto receive = [](const Json &result) {
		App::Run(0.1f);
		NetCenter::Deliver({{"cmd", "activity_fish"}, {"result", result}});
	};
	auto receiveFeast = [&] {
		const Json task{{"id", "1"}, {"target", 1}, {"done", 1}, {"taken", false}};
		const Json page{{"Id", "theme_task"}, {"isOpen", 1}, {"info", {{"list", Json::Array({task})}}}};
		receive({{"action", "get_theme_info"}, {"gameId", FISH_GAME}, {"info", Json::Array({page})}});
	};
	auto countClaims = [&] { return ranges::count(server->requests, "activity_fish_theme_get_task_reward"); };

	NetSender::RequestFeastActivities();
	receiveFeast();
	EXPECT_EQ(countClaims(), 0) << "he has only looked";

	GameNotify::OnMsgGameNotify({.modules = {{.name = "theme_task", .count = 1}}});
	Gifts::ClaimAll();
	receiveFeast();
	EXPECT_EQ(countClaims(), 1);

	receive({{"action", "theme_get_task_reward"}, {"gameId", FISH_GAME}, {"code", 1}});
	NetSender::RequestFeastActivities();
	receiveFeast();
	EXPECT_EQ(countClaims(), 1);
}
