#include "MissedRewards.h"

#include "App.h"
#include "EventCenter.h"
#include "Files.h"
#include "GameDataMessage.h"
#include "GameReward.h"
#include "HeldGains.h"
#include "Me.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Reflect.h"
#include "RequestTracker.h"
#include "Where.h"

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

	// None after the login.
	optional<int64_t> loginStartTime;

	constexpr pair<int, const char *> MONEY[] = {
		{Money::COINS, "chip"},
		{Money::DIAMONDS, "diamond"},
		{Money::MEDALS, "coupon"},
		{Money::COUPONS, "conch"},
	};
	auto FindMoney(int id) { return ranges::find(MONEY, id, &pair<int, const char *>::first); }

	// Writes the gains in the format of a purchase's content.
	Json PurchaseContent(const map<int, int64_t> &gains)
	{
		Json content = Json::Object();
		for(auto [id, count] : gains)
			content.Set(FindMoney(id) == end(MONEY) ? "item:" + to_string(ItemId::ToServer(id)) : FindMoney(id)->second, count);
		return content;
	}
}

void MissedRewards::OnCreate()
{
	OnSceneLoaded().Add({this, &MissedRewards::OnScene});
	CallEvery(&MissedRewards::SaveFile, SAVE_SECONDS);
}

void MissedRewards::OnFrame()
{
	if(!state.isBalanceKnown)
		return;

	const bool isOnline = NetCenter::IsOnline();
	const bool wasOnline = exchange(state.wasOnline, isOnline);
	if(wasOnline && !isOnline) {
		// A logout is treated like a restart.
		if(!Me::userId) {
			state = State();
			return;
		}
		DoubtAll();
		GameReward::SetPaymentState(GameReward::OFFLINE);
	}

	if(state.doubt.about == Doubt::NONE || GameReward::GetPaymentState() != GameReward::OFFLINE)
		GameReward::SetPaymentState(state.doubt.about == Doubt::ALL ? GameReward::UNSETTLED : GameReward::SETTLED);

	if(isOnline && Orders::TakeOverdue()) {
		state.doubt.about = max(state.doubt.about, Doubt::ORDER);
		RequestBalance();
	}
	if(state.doubt.about != Doubt::ALL && !RequestTracker::IsAnyPending())
		DoubtMissed();

	// Writes the file at once, before the server pays.
	if(HasUnfinished() && state.fileContent.empty())
		SaveFile();

	if(state.doubt.about && isOnline && HasWaited() && !Where::IsBetweenScenes())
		ShowMissed();
}

// Reels that still turned when the player left may yet bring a win. A table pays its rest after the player has left
// it; the next scene requests the balance.
void MissedRewards::OnScene(int)
{
	const bool wasAtTable = exchange(state.wasAtTable, Where::IsInTableScene());
	const bool hasLeftTable = wasAtTable && !state.wasAtTable;
	GameReward::RequeueUnread();
	const bool isInDoubt = state.doubt.about == Doubt::ALL;
	const bool hasLeftReels = SpinningReels::DropLost();
	if(isInDoubt || hasLeftTable)
		HeldGains::DropLostShows();

	if(isInDoubt || (!hasLeftReels && !hasLeftTable))
		return;
	state.doubt = {
		.about = Doubt::ALL,
		.cause = hasLeftReels ? CAUSE_AT_MACHINE : CAUSE_AT_TABLE,
		.awaitsBalance = hasLeftTable || state.doubt.awaitsBalance,
		.startTime = Time::Now(),
	};
}

void MissedRewards::OnBalance(Args)
{
	if(!state.isBalanceKnown)
		StartTracking();
	if(exchange(state.doubt.awaitsBalance, false))
		state.doubt.startTime = Time::Now();
}

// Other parts of the game listen to the same event and request the coins and diamonds. The bag is requested here.
void MissedRewards::OnAnswerMissed(Args)
{
	DoubtAll();
	NetSender::BagInfo();
}

// A logout is treated like a restart. Open windows close with their scene.
void MissedRewards::OnLogout(Args)
{
	if(Text cause = GameReward::CauseNow(); !cause.empty())
		state.cause = cause;
	SaveFile();
	GameReward::LeaveAllToLogin();
	state = State();
}

void MissedRewards::StopShowing()
{
	if(!state.file.empty())
		RunGuarded("untold gains", [] { Files::Remove(state.file); });
	state = State();
}

// After a login on another device, the player has read the gains there. Compares times, as an attempt of this device may have gone
// unanswered.
void MissedRewards::OnLogin(int64_t before, int64_t now)
{
	const int64_t startTime = exchange(loginStartTime, nullopt).value_or(0);
	const double loginSeconds = double(Time::Now() - startTime) / double(Time::Micros(1));
	const bool isAnotherLogin = state.loginTime && double(before - state.loginTime) > CLOCK_TOLERANCE_SECONDS;
	if(isAnotherLogin && double(now - before) > loginSeconds + CLOCK_TOLERANCE_SECONDS) {
		Log::Info("the player was on another device");
		StopShowing();
		StartTracking();
	}
	state.loginTime = now;
}

void MissedRewards::RecoverAll()
{
	DoubtAll();
	RequestBalance();
	NetSender::BagInfo();
}

// The balance at login is no gain, unless something was unfinished when the game ended.
void MissedRewards::StartTracking()
{
	state.isBalanceKnown = true;
	state.file = Paths::Join(Paths::Persistent(), "untold-" + to_string(Me::userId) + ".json");
	state.doubt = Doubt();
	HeldGains::ledger.MarkAllSeen();

	if(optional<LastVisit> last = LastVisit::Load(state.file)) {
		state.doubt = {.about = last->isOnlyOrder ? Doubt::ORDER : Doubt::ALL, .cause = last->cause, .startTime = Time::Now()};
		state.coupons = last->coupons;
		state.loginTime = last->loginTime;
		ranges::for_each(last->orders, &Orders::Reopen);
		GameReward::LeaveMissedToLogin();
		HeldGains::ledger.Restore(last->seenGains);
	}
}

// At a table the player hears of missed gains only after leaving. Ordered coupons have a message of their own.
void MissedRewards::DoubtMissed()
{
	HeldGains::ledger.ForgetUnmatched();
	state.coupons = Me::conch;
	if(!Where::IsInTableScene() && !SpinningReels::IsAnySpinning() && !Orders::AwaitsPayment() && !HeldGains::ledger.Missed().empty())
		state.doubt = {.about = Doubt::ALL, .cause = UNKNOWN_CAUSE, .startTime = Time::Now()};
}

void MissedRewards::DoubtAll() { state.doubt = {.about = Doubt::ALL, .cause = state.cause, .awaitsBalance = true}; }

void MissedRewards::RequestBalance()
{
	state.doubt.awaitsBalance = true;
	NetSender::RequestUserInfo();
}

bool MissedRewards::HasUnfinished()
{
	return state.doubt.about || RequestTracker::IsAnyPending() || SpinningReels::IsAnySpinning() || HeldGains::IsAnyOnShow() ||
		!HeldGains::ledger.Missed().empty() || !GameReward::UnreadMissed().empty();
}

Text MissedRewards::CauseNow()
{
	if(Text cause = GameReward::CauseNow(); !cause.empty())
		return cause;
	if(Where::IsInTableScene())
		return CAUSE_AT_TABLE;
	return Where::IsAtMachine() ? CAUSE_AT_MACHINE : UNKNOWN_CAUSE;
}

bool MissedRewards::HasWaited()
{
	const Doubt &doubt = state.doubt;
	return !doubt.awaitsBalance && !SpinningReels::IsAnySpinning() && !RequestTracker::IsAnyPending() &&
		Time::IsOlder(doubt.startTime, LATE_ANSWER_SECONDS);
}

void MissedRewards::ShowMissed()
{
	Doubt doubt = exchange(state.doubt, Doubt());
	Json gains = PurchaseContent(HeldGains::ledger.Missed());
	if(gains.Size())
		Log::Info("paid without a word: " + gains.Dump());
	deliverOrders(gains, Me::conch < state.coupons);
	GameReward::ShowMissed(HeldGains::ledger.TakeMissed(), doubt.cause.empty() ? UNKNOWN_CAUSE : doubt.cause);
	DoubtMissed();
	SaveFile();
}

// Called regularly, because the game may be killed at any time.
void MissedRewards::SaveFile()
{
	if(!state.isBalanceKnown)
		return;
	if(!state.doubt.about)
		state.cause = CauseNow();

	Text text;
	if(HasUnfinished() || Orders::AwaitsPayment()) {
		LastVisit visit = LastVisit::Capture();
		visit.coupons = state.coupons;
		visit.cause = state.cause;
		visit.loginTime = state.loginTime;
		visit.isOnlyOrder = !HasUnfinished();
		text = visit.Dump();
	}

	if(text == state.fileContent)
		return;
	state.fileContent = text;
	RunGuarded("untold gains", [&] {
		if(text.empty())
			Files::Remove(state.file);
		else
			Files::WriteText(state.file, text);
	});
}

HANDLE("logout", const Json &) { MissedRewards::StopShowing(); }

HANDLE("socket_connected", const Json &)
{
	if(!loginStartTime)
		loginStartTime = Time::Now();
}

// This message also arrives without a login.
HANDLE("game_data", const MsgGameData &msg)
{
	if(loginStartTime && !msg.gdata.lastlogin.empty())
		MissedRewards::OnLogin(Texts::ToInt64(msg.gdata.lastlogin), int64_t(msg.gdata.nowServerTime));
}

REFLECT(MissedRewards, Component)
{
	ON_EVENT("user_info", OnBalance);
	ON_EVENT("evt_answer_missed", OnAnswerMissed);
	ON_EVENT("user_logout", OnLogout);
}
}
