// The side buttons of the contest and of the pearls, and the slot at a table that all activities share.
#include "Activity.h"
#include "Benefit.h"
#include "CommonSender.h"
#include "Competitionbtn.h"
#include "Competitioncmd.h"
#include "Competitiondata.h"
#include "Dock.h"
#include "Game.h"
#include "GiftAction.h"
#include "Hall.h"
#include "Lottery.h"
#include "PearlGiftData.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "SeasonSender.h"
#include "SlotsLevelModel.h"

using namespace std;

namespace Rivu {
// The button of the season's contest, in the lobby and at machines.
class DockCompetition : public Dock {
public:
	using Dock::Dock;
	using Kind = DockCompetition;

	void OnStart() override
	{
		Competitioncmd::getBaseInfo();
		SetVisible(Competitiondata::isCanShowByGameLogic());
	}

	void OnChange(Args)
	{
		const bool isShown = visible;
		SetVisible(Competitiondata::isCanShowByGameLogic());
		if(visible && !isShown)
			Competitioncmd::getRankInfo();
	}

	// After a reconnect, earlier requests are lost.
	void OnLogin(Args) { Competitioncmd::getBaseInfo(); }
	int64_t SecondsLeft() const override { return Competitiondata::season().leftSeconds; }
};

class DockCompetitionFishHall : public DockCompetition {
public:
	DockCompetitionFishHall() : DockCompetition("ui_dock", "btnCompetition_lobby", Left, -1) {}
};

class DockCompetitionSlots : public DockCompetition {
public:
	DockCompetitionSlots() : DockCompetition("ui_dock", "btnCompetition_slot", Right, 11) {}

	void OnStart() override
	{
		DockCompetition::OnStart();
		Competitioncmd::getLastRankPop();
	}
};

// A button that opens the contest, in the slots' top bar and elsewhere. Visible while a season runs.
class SeasonButton : public Component {
public:
	void OnStart() override
	{
		Competitioncmd::getBaseInfo();
		ShowWhileOpen();
	}

	void OnChange(Args) { ShowWhileOpen(); }
	void OnLogin(Args) { Competitioncmd::getBaseInfo(); }
	void OnBtn() { Competitionbtn::OpenRanking(); }

	Ref<Node> button;

private:
	void ShowWhileOpen() { button->SetActive(Competitiondata::status == Competitiondata::STATUS_OPEN); }
};

// The pearls' button in the lobby. At a table, the pearls use the slot that all activities share.
class DockPearlGift : public Dock {
public:
	DockPearlGift() : Dock("ui_lobby", "btnPearlGift", Left, 11) {}
	void OnStart() override { ShowWhileOpen(); }
	void OnActivities(Args) { ShowWhileOpen(); }
	void OnLobbyTime(Args) { SetVisible(visible); }
	int64_t SecondsLeft() const override { return PearlGiftData::lobbyCountDown(); }

	void OnTimeOver() override
	{
		Hide();
		NetSender::RequestNextActivities();
	}

private:
	void ShowWhileOpen()
	{
		SetVisible(Hall::IsOpen("peal_present_gift"));
		if(visible)
			NetSender::RequestPearlLobbyTime();
	}
};

// The slot at a table that all activities share.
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
		constexpr float COLUMN_X = -40;
		Dock::Show(parent);
		// Only the lottery's button touches the edge of the screen. The others stand in the column of buttons.
		if(go && templateName != "game_ui_lottery")
			go->localPos.x = COLUMN_X;
	}

	// The server has sent the activity of this table.
	void OnLotteryTypes(Args)
	{
		if(Game::HasDrops() && Activity::lotteryType() == Activity::PEARLS)
			NetSender::RequestPearlTask();
		ShowActivity();
	}

	void OnShowRank(Args)
	{
		if(YieldsToRanking())
			Hide();
	}

	void OnHideRank(Args)
	{
		if(YieldsToRanking())
			Dock::Show();
	}

	void OnActivityOver(Args)
	{
		if(!Game::HasDrops() || Activity::lotteryType() == Activity::LOTTERY)
			return;
		Hide();
		NetSender::UpdateLotteryTypes();
	}

	// Shows the new remaining time.
	void OnPearls(Args) { SetVisible(visible); }

	int64_t SecondsLeft() const override
	{
		if(templateName == "btnPearlGift" && PearlGiftData::IsRunning())
			return PearlGiftData::msgPearlGiftTaskInfo()->countdown_sec;
		return templateName == "btnCompetition" ? Competitiondata::season().leftSeconds : 0;
	}

private:
	// Beside the ranking of a match, there is only room for the button that upgrades bought cannons.
	static bool YieldsToRanking() { return Game::SellsCannons(); }

	void ShowActivity()
	{
		const Text activity = Game::HasDrops() ? Activity::lotteryType() : Text(Activity::LOTTERY);
		const bool isOnLeft = activity == Activity::PEARLS && PearlGiftData::isLeft;
		auto button = BUTTONS.find(activity);
		// An unknown name keeps the current button.
		if(button != BUTTONS.end() && templateName != button->second.name && !isOnLeft) {
			bundleName = button->second.bundle;
			templateName = button->second.name;
			Hide();
		}
		Dock::Show();
	}
};

// Offers a finished draw while another activity uses the lottery's slot.
class DockLotteryDraw : public Dock {
public:
	DockLotteryDraw() : Dock("ui_lottery", "btnDraw", LeftNext, 8) {}
	void OnStart() override { ShowWhileReady(); }
	void OnChange(Args) { ShowWhileReady(); }

private:
	void ShowWhileReady()
	{
		const bool isSlotTaken = Game::HasDrops() && Activity::lotteryType() != Activity::LOTTERY &&
			DockGameUILottery::BUTTONS.contains(Activity::lotteryType());
		SetVisible(Lottery::IsReady() && isSlotTaken);
	}
};

// An offer for players who run out of coins during the pearl activity. Its window opens without a tap once, unless the pack has
// been bought.
class DockPearlBankrupt : public Dock {
public:
	DockPearlBankrupt() : Dock("ui_lobby", "btnPearlBankrupt", LeftNext, 11) {}

	void OnStart() override
	{
		if(Game::playing)
			NetSender::RequestFirstPearlBankruptGift();
	}

	void OnGiftInfo(Args)
	{
		SetVisible(PearlGiftData::HasBankruptGift());
		const bool hadRunOut = exchange(hasJustRunOut, false);
		if(!hadRunOut || !IsNew() || PearlGiftData::isOpenBankruptGift)
			return;
		PearlGiftData::MarkOfferOpened();
		PopUpQueue::Add(PopUpQueue::OFFER, [] {
			if(IsNew() && Benefit::isBankrupt())
				NS_SLOTS::GiftAction::OpenByItself([] { Popup::Show("ui_activity_pearlgift", "activity_pearlgift_bankrupt"); });
		});
	}

	void OnBankrupt(Args args)
	{
		if(!PearlGiftData::IsRunning() || args.At(0).As<int64_t>() != Game::seatId)
			return;
		hasJustRunOut = true;
		// The table may be gone after a lost connection.
		if(Game::playing)
			NetSender::RequestPearlBankruptGift();
	}

	void OnShowRoleMain(Args)
	{
		// A second offer, which opens after this one.
		PopUpQueue::Add(PopUpQueue::OFFER, [] {
			if(Benefit::isBankrupt())
				NS_SLOTS::GiftAction::OpenByItself([] { NS_SLOTS::GiftActionDeal().ShowWindow(nullptr); });
		});
	}

	void OnOver(Args) { Hide(); }
	int64_t SecondsLeft() const override { return PearlGiftData::msgPearBankruptGift().countdown; }
	void OnTimeOver() override { Hide(); }

private:
	static bool IsNew() { return PearlGiftData::PaidPack() && !PearlGiftData::PaidPack()->buy_count; }

	// The player has run out of coins, and the server tells next what it offers.
	bool hasJustRunOut = false;
};

REFLECT(DockCompetition, Dock)
{
	ON_EVENT("competition_get_base_info", OnChange);
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", OnChange);
	ON_EVENT("evt_slots_level_up", OnChange);
	ON_EVENT("login_finish", OnLogin);
}

REFLECT(SeasonButton, Component)
{
	FIELDS(button);
	METHODS(OnBtn);
	ON_EVENT("competition_get_base_info", OnChange);
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", OnChange);
	ON_EVENT("login_finish", OnLogin);
}

DOCK(DockCompetitionFishHall, "lobby") {}
DOCK(DockCompetitionSlots, "slots_game") {}

DOCK(DockPearlGift, "lobby")
{
	ON_EVENT("evt_new_activity_update", OnActivities);
	ON_EVENT("ZHENZHU_LOBBY_TIME", OnLobbyTime);
}

DOCK(DockGameUILottery, "game")
{
	ON_EVENT("xiao_gei_mu_refresh", OnLotteryTypes);
	ON_EVENT("ZHENZHU_UPDATE_TASK", OnPearls);
	ON_EVENT("competition_get_base_info", OnPearls);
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

DOCK(DockPearlBankrupt, "game")
{
	ON_EVENT("ZHENZHU_BANKRUPT_GIFTINFO", OnGiftInfo);
	ON_EVENT("ZHENZHU_BANKRUPT_FINISH_GIFT", OnOver);
	ON_EVENT("bankrupt", OnBankrupt);
	ON_EVENT("ZHENZHU_SHOW_ROLEMAIN", OnShowRoleMain);
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", OnOver);
}
}

namespace NS_SLOTS {
// At a machine, spins drop the pearls; in the hall, the button only opens the activity's window.
class DockSlotsPearlGift : public Dock {
public:
	DockSlotsPearlGift() : Dock("slots_pearl", "slots_pearl_game_enter", Left, 10) {}

	void OnStart() override
	{
		ShowWhileRunning();
		NetSender::RequestPearlTask();
	}

	void SendRequest(Args) { NetSender::RequestPearlTask(); }
	void ShowPearlActivity(Args) { ShowWhileRunning(); }

	// The next day may have a new pearl activity.
	void HidePearlActivity(Args)
	{
		Hide();
		NetSender::RequestPearlTask();
	}

	int64_t SecondsLeft() const override { return PearlGiftData::IsRunning() ? PearlGiftData::msgPearlGiftTaskInfo()->countdown_sec : 0; }

private:
	void ShowWhileRunning()
	{
		if(PearlGiftData::IsOpenAt(SlotsLevelModel::Level()))
			Show();
	}
};

DOCK(DockSlotsPearlGift, "slots_game", "slots_hall")
{
	ON_EVENT("evt_pearl_show", ShowPearlActivity);
	ON_EVENT("ZHENZHU_UPDATE_TASK", ShowPearlActivity);
	ON_EVENT("evt_pearl_hide", HidePearlActivity);
	ON_EVENT("NEXT_DAY_TRIGGER", SendRequest);
}
}
