#include "MissedRewards.h"

#include "client/core/EventCenter.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/GameReward.h"
#include "client/store/StoreDeliveries.h"
#include "client/tables/Items.h"
#include "client/wallet/SpinHold.h"
#include "client/wallet/Wallet.h"
#include "engine/core/Log.h"
#include "engine/reflect/Reflect.h"
#include "engine/scene/App.h"

using namespace std;

namespace Rivu {
namespace {
	// Waits for late answers, which know what the reward is for.
	constexpr double LATE_ANSWER_SECONDS = 3;
	constexpr float SAVE_SECONDS = 0.5f;
	// How far two clocks may differ for the same login.
	constexpr double CLOCK_TOLERANCE_SECONDS = 2;
	constexpr const char *CAUSE_AT_TABLE = "string_left_at_table";
	constexpr const char *CAUSE_AT_MACHINE = "The reward of your last machine.";
	constexpr const char *UNKNOWN_CAUSE = "string_untold";

	// Writes the gains in the format of a purchase's content.
	Json PurchaseContent(const map<int, int64_t> &gains)
	{
		Json content = Json::Object();
		for(auto [id, count] : gains)
			content.Set(Config::ServerName(id), count);
		return content;
	}
}

void MissedRewards::OnCreate()
{
	OnSceneLoaded().Add({this, &MissedRewards::OnScene});
	CallEvery(&MissedRewards::SaveVisit, SAVE_SECONDS);
}

void MissedRewards::OnFrame()
{
	if(!state.tracking)
		return;

	const bool isOnline = NetCenter::IsOnline();
	const bool wasOnline = exchange(state.wasOnline, isOnline);
	if(wasOnline && !isOnline) {
		// The player has logged out, see OnLogout.
		if(!Me::userId())
			return StopTracking();
		ReconcileAll(Reconciliation::ALL_AFTER_LOSS);
	}

	if(isOnline && Orders::TakeNewlyOverdue()) {
		if(!reconciliation)
			reconciliation = Reconciliation{.scope = Reconciliation::ORDER};
		RequestBalance();
	}
	if(!IsReconcilingAll() && !RequestTracker::AwaitsOnceOnly())
		ReconcileNewlyMissed();

	// At once, before the server pays.
	if(HasUnfinished() && !state.tracking->file.IsWritten())
		SaveVisit();

	if(isOnline && HasWaited() && !Where::IsBetweenScenes())
		ShowMissed();
}

// Reels that still turned when the player left may yet bring a win. A table pays its rest after the player has left
// it; the next scene requests the balance.
void MissedRewards::OnScene(int)
{
	// Also for another one.
	const bool hasLeftTable = exchange(state.wasAtTable, Where::IsInTableScene());
	GameReward::RequeueUnseen();
	const bool isReconciling = IsReconcilingAll();
	const bool hasLeftReels = SpinHold::AbandonLost();
	if(isReconciling || hasLeftTable)
		Wallet::DropLostShows();

	if(isReconciling || (!hasLeftReels && !hasLeftTable))
		return;
	const bool awaitsBalance = hasLeftTable || (reconciliation && !reconciliation->startTime);
	reconciliation = Reconciliation{
		.cause = hasLeftReels ? CAUSE_AT_MACHINE : CAUSE_AT_TABLE,
		.startTime = awaitsBalance ? nullopt : optional(Time::Now()),
	};
}

void MissedRewards::OnBalance()
{
	if(!state.tracking)
		StartTracking();
	if(reconciliation && !reconciliation->startTime)
		reconciliation->startTime = Time::Now();
}

// Other parts of the game listen to the same event and request the coins and diamonds. The bag is requested here.
void MissedRewards::OnAnswerMissed()
{
	ReconcileAll();
	NetSender::BagInfo();
}

// The player logs out. As before the end of the program, what was not read yet is saved for the next login.
void MissedRewards::OnLogout()
{
	if(Text cause = GameReward::CurrentCause(); !cause.empty())
		state.cause = cause;
	SaveVisit();
	GameReward::DropForLogout();
	StopTracking();
}

void MissedRewards::ForgetAfterTakeover()
{
	if(state.tracking)
		state.tracking->file.Remove();
	StopTracking();
}

void MissedRewards::OnConnected()
{
	if(!loginStartTime)
		loginStartTime = Time::Now();
}

// Notices from the times of both logins whether another device was used in between. The player has then read the gains there.
void MissedRewards::OnLogin(LoginTimes login)
{
	// The times also arrive without a login.
	if(!loginStartTime)
		return;
	const double loginSeconds = Time::SecondsSince(*exchange(loginStartTime, nullopt));
	const bool isAnotherLogin = state.serverLoginTime && double(login.before - state.serverLoginTime) > CLOCK_TOLERANCE_SECONDS;
	if(isAnotherLogin && double(login.now - login.before) > loginSeconds + CLOCK_TOLERANCE_SECONDS) {
		Log::Info("the player was on another device");
		ForgetAfterTakeover();
		StartTracking();
	}
	state.serverLoginTime = login.now;
}

void MissedRewards::RecoverAll()
{
	ReconcileAll();
	RequestBalance();
	NetSender::BagInfo();
}

// Takes the balance at login as known, unless something was unfinished when the game ended.
void MissedRewards::StartTracking()
{
	state.tracking = Tracking{.file = LastVisitFile(Me::userId())};
	reconciliation.reset();
	GainLedger::MarkAllSeen();

	if(optional<LastVisit> last = state.tracking->file.Load()) {
		reconciliation = Reconciliation{
			.scope = last->isOnlyOrder ? Reconciliation::ORDER : Reconciliation::ALL,
			.cause = last->cause,
			.startTime = Time::Now(),
		};
		state.tracking->coupons = last->coupons;
		state.serverLoginTime = last->loginTime;
		Orders::Reopen(last->orders);
		GameReward::DropMissed();
		GainLedger::Restore(last->seenGains);
	}
}

void MissedRewards::StopTracking()
{
	state = State();
	reconciliation.reset();
}

void MissedRewards::ReconcileNewlyMissed()
{
	GainLedger::ForgetUnmatched();
	state.tracking->coupons = Me::conch();
	// At a table the player hears of missed gains only after leaving. Ordered coupons have a message of their own.
	const bool canHear = !Where::IsInTableScene() && !SpinHold::IsAnySpinning() && !Orders::AwaitsPayment();
	if(canHear && !GainLedger::Missed().empty())
		reconciliation = Reconciliation{.cause = UNKNOWN_CAUSE, .startTime = Time::Now()};
}

// What began with a lost connection stays so.
void MissedRewards::ReconcileAll(Reconciliation::Scope scope)
{
	reconciliation = Reconciliation{.scope = reconciliation ? max(reconciliation->scope, scope) : scope, .cause = state.cause};
}

void MissedRewards::RequestBalance()
{
	reconciliation->startTime.reset();
	NetSender::RequestUserInfo();
}

bool MissedRewards::HasUnfinished()
{
	const bool isComparing = reconciliation || RequestTracker::AwaitsOnceOnly();
	const bool isShowing = SpinHold::IsAnySpinning() || Wallet::IsAnyOnShow();
	return isComparing || isShowing || !GainLedger::Missed().empty() || !GameReward::WaitingMissed().empty();
}

Text MissedRewards::CurrentCause()
{
	if(Text cause = GameReward::CurrentCause(); !cause.empty())
		return cause;
	if(Where::IsInTableScene())
		return CAUSE_AT_TABLE;
	return Where::IsAtMachine() ? CAUSE_AT_MACHINE : UNKNOWN_CAUSE;
}

bool MissedRewards::HasWaited()
{
	if(!reconciliation || !reconciliation->startTime || SpinHold::IsAnySpinning() || RequestTracker::AwaitsOnceOnly())
		return false;
	return Time::IsOlder(*reconciliation->startTime, LATE_ANSWER_SECONDS);
}

void MissedRewards::ShowMissed()
{
	const Text cause = exchange(reconciliation.Mutable(), nullopt)->cause;
	Json gains = PurchaseContent(GainLedger::Missed());
	if(gains.Size())
		Log::Info("paid without a word: " + gains.Dump());
	StoreDeliveries::DeliverLost(gains, Me::conch() < state.tracking->coupons);
	GameReward::ShowMissed(GainLedger::TakeMissed(), cause.empty() ? UNKNOWN_CAUSE : cause);
	ReconcileNewlyMissed();
	SaveVisit();
}

// Called regularly, because the game may be killed at any time.
void MissedRewards::SaveVisit()
{
	if(!state.tracking)
		return;

	if(!reconciliation)
		state.cause = CurrentCause();

	optional<LastVisit> unfinished;
	if(HasUnfinished() || Orders::AwaitsPayment()) {
		unfinished = LastVisit{
			.seenGains = LastVisit::SeenGains(),
			.orders = Orders::OpenOrders(),
			.coupons = state.tracking->coupons,
			.isOnlyOrder = !HasUnfinished(),
			.cause = state.cause,
			.loginTime = state.serverLoginTime,
		};
	}
	state.tracking->file.Save(unfinished);
}

// Unlike "user_logout", this message means that another device has logged in.
HANDLE("logout", const Json &) { MissedRewards::ForgetAfterTakeover(); }

HANDLE("socket_connected", const Json &) { MissedRewards::OnConnected(); }

HANDLE("game_data", const MsgGameData &msg)
{
	if(!msg.gdata.lastlogin.empty())
		MissedRewards::OnLogin({.before = Texts::ToInt64(msg.gdata.lastlogin), .now = int64_t(msg.gdata.nowServerTime)});
}

REFLECT(MissedRewards, Component)
{
	ON_EVENT("user_info", OnBalance);
	ON_EVENT("evt_answer_missed", OnAnswerMissed);
	ON_EVENT("user_logout", OnLogout);
}
}
