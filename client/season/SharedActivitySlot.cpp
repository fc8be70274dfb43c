// The slot at a table that the lottery shares with the activities, the season among them.
#include "Competitiondata.h"
#include "client/fish/lottery/Lottery.h"
#include "client/fish/table/Game.h"
#include "client/models/Activity.h"
#include "client/models/PearlGiftData.h"
#include "client/net/CommonSender.h"
#include "client/ui/docks/Dock.h"

using namespace std;

namespace Rivu {
class DockGameUILottery : public Dock {
public:
	struct ButtonTemplate {
		const char *bundle, *name;
	};

	// The button of each activity.
	static inline const map<Text, ButtonTemplate> BUTTONS{
		{Activity::LOTTERY, {"ui_lottery", "game_ui_lottery"}},
		{"pirate", {"ui_game_ui", "game_ui_corsair"}},
		{"monopoly", {"ui_monopoly", "monopoly_dock"}},
		{"competition", {"ui_dock", "btnCompetition"}},
		{Activity::PEARLS, {"ui_lobby", "btnPearlGift"}},
	};

	DockGameUILottery() : Dock("ui_lottery", "game_ui_lottery", RightEdge) {}

	void OnStart() override
	{
		if(!Game::IsArena())
			ShowActivity();
		NetSender::UpdateLotteryTypes();
	}

	void Show(Ref<Node> parent) override
	{
		constexpr float COLUMN_X = -44;
		Dock::Show(parent);
		// Only the lottery's button touches the edge of the screen. The others stand in the column of buttons.
		if(go && shown != Activity::LOTTERY)
			go->localPos.x = COLUMN_X;
	}

	// The server has sent the activity of this table.
	void OnLotteryTypes() { ShowActivity(); }

	void OnShowRank()
	{
		if(YieldsToRanking())
			Hide();
	}

	void OnHideRank()
	{
		if(YieldsToRanking())
			Dock::Show();
	}

	void OnActivityOver()
	{
		if(!Game::HasDrops() || Activity::lotteryType() == Activity::LOTTERY)
			return;
		Hide();
		NetSender::UpdateLotteryTypes();
	}

	void OnTimesKnown() { StartCountdowns(); }

	int64_t SecondsLeft() const override
	{
		if(shown == Activity::PEARLS)
			return PearlGiftData::TaskTimeLeft();
		return shown == "competition" ? Competitiondata::season().leftSeconds : 0;
	}

private:
	// Beside the ranking of a match, there is only room for the button that upgrades bought cannons.
	static bool YieldsToRanking() { return Game::SellsCannons(); }

	void ShowActivity()
	{
		const Text activity = Game::HasDrops() ? Activity::lotteryType() : Text(Activity::LOTTERY);
		const bool isOnLeft = activity == Activity::PEARLS && PearlGiftData::isLeft();
		auto button = BUTTONS.find(activity);
		// An unknown name keeps the current button.
		if(button != BUTTONS.end() && shown != activity && !isOnLeft) {
			shown = activity;
			bundleName = button->second.bundle;
			templateName = button->second.name;
			Hide();
		}
		Dock::Show();
	}

	// The activity whose button stands there.
	Text shown = Activity::LOTTERY;
};

// Offers a finished draw while another activity uses the lottery's slot.
class DockLotteryDraw : public Dock {
public:
	DockLotteryDraw() : Dock("ui_lottery", "btnDraw", LeftNext, 8) {}
	void OnStart() override { ShowWhileReady(); }
	void OnChange() { ShowWhileReady(); }

private:
	void ShowWhileReady()
	{
		const bool isSlotTaken = Game::HasDrops() && Activity::lotteryType() != Activity::LOTTERY &&
			DockGameUILottery::BUTTONS.contains(Activity::lotteryType());
		SetVisible(Lottery::IsReady() && isSlotTaken);
	}
};

DOCK(DockGameUILottery, "game")
{
	ON_EVENT("xiao_gei_mu_refresh", OnLotteryTypes);
	ON_EVENT("ZHENZHU_UPDATE_TASK", OnTimesKnown);
	ON_EVENT("competition_get_base_info", OnTimesKnown);
	ON_EVENT("rmatch_show_rank", OnShowRank);
	ON_EVENT("rmatch_hide_rank", OnHideRank);
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", OnActivityOver);
	ON_EVENT("monopoly_activity_over", OnActivityOver);
}

DOCK(DockLotteryDraw, "game")
{
	ON_EVENT("evt_lottery_fish", OnChange);
	ON_EVENT("evt_lottery_drawn", OnChange);
	ON_EVENT("xiao_gei_mu_refresh", OnChange);
}
}
