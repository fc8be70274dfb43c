#include "UntoldGains.h"

#include "App.h"
#include "Bag.h"
#include "EventCenter.h"
#include "Files.h"
#include "GameReward.h"
#include "HandlerPlayerProperty.h"
#include "ItemId.h"
#include "Me.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Orders.h"
#include "Reflect.h"
#include "RequestTracker.h"
#include "ServerClock.h"
#include "Where.h"

using namespace std;

namespace Rivu {
using Wallet = HandlerPlayerProperty;

namespace {
	// Late answers tell more.
	constexpr double LATE = 3;
	constexpr float KEPT_EVERY = 0.5f;
	// In milliseconds; it is noted by the minute, so that a file that says the same is not written anew.
	constexpr int64_t WORTH_TELLING = 3600'000, KEPT_TIME = 60'000;
	// Fewer coins than so many shots at the table are not worth a window.
	constexpr int FEW_SHOTS = 5;
	constexpr const char *LEFT_AT_TABLE = "string_left_at_table", *LEFT_REELS = "The reward of your last machine.";

	constexpr pair<int, const char *> MONEY[] = {{Money::COINS, "chip"}, {Money::DIAMONDS, "diamond"}, {Money::MEDALS, "coupon"}, {Money::COUPONS, "conch"}};
	bool IsMoney(int id) { return ranges::find(MONEY, id, &pair<int, const char *>::first) != end(MONEY); }

	Json Counts(const map<int, int64_t> &things)
	{
		Json counts = Json::Object();
		for(auto [id, count] : things)
			if(count)
				counts.Set(to_string(id), count);
		return counts;
	}
	int64_t CountOf(const Json &counts, int id)
	{
		int64_t count = 0;
		ReadMember(counts, false, to_string(id).c_str(), count);
		return count;
	}

	// As a purchase names its content.
	Json Content(const map<int, int64_t> &things)
	{
		Json content = Json::Object();
		for(auto [id, count] : things) {
			auto money = ranges::find(MONEY, id, &pair<int, const char *>::first);
			content.Set(money == end(MONEY) ? "item:" + to_string(ItemId::SERVER + id) : money->second, count);
		}
		return content;
	}
}

void UntoldGains::OnCreate()
{
	OnSceneLoaded().Add({this, &UntoldGains::OnScene});
	CallEvery(&UntoldGains::Keep, KEPT_EVERY, KEPT_EVERY);
}

// Coupons that were ordered for money come when the player has paid, if he does.
void UntoldGains::Begin()
{
	int64_t coupons = Wallet::untold.things[Money::COUPONS];
	Wallet::CountUntold();
	if(Orders::AwaitsMoney())
		Wallet::untold.things[Money::COUPONS] = coupons;
	state.coupons = Me::conch;
}

void UntoldGains::DoubtAll()
{
	if(!NetCenter::IsOnline())
		Wallet::CutOff();
	state.doubt = ALL;
	state.cause = State().cause;
	state.awaitsPurse = state.awaitsBag = true;
}

void UntoldGains::OnFrame()
{
	if(!state.isPurseKnown)
		return;
	bool isOnline = NetCenter::IsOnline();
	if(exchange(state.wasOnline, isOnline) && !isOnline) {
		// Who logs out comes back as after a new start.
		if(!Me::userId) {
			state = State();
			return;
		}
		DoubtAll();
	}
	if(isOnline && Orders::IsOverdue()) {
		state.doubt = max(state.doubt, ORDER);
		AskForPurse();
	}
	if(state.doubt != ALL && !RequestTracker::IsAnyPending())
		Begin();
	// Before the server pays.
	if(IsUnderWay() && state.kept.empty())
		Keep();
	if(state.doubt && isOnline && !state.awaitsPurse && !state.awaitsBag && !RequestTracker::IsAnyPending() && !Where::IsOnTheWay() &&
		Time::Now() - state.since > Time::Micros(LATE))
		Tell();
}

bool UntoldGains::IsUnderWay() { return state.doubt || RequestTracker::IsAnyPending() || Wallet::HasMoreToTell(); }

// Who leaves a machine while its reels turn has yet to hear what they bring. What was still his at a table comes when he has left
// it; the next scene asks for his purse.
void UntoldGains::OnScene(int)
{
	bool wasAtTable = exchange(state.isAtTable, Where::IsInTableScene()), hasLeftTable = wasAtTable && !state.isAtTable;
	bool hasLeftReels = Wallet::LoseShows(state.doubt == ALL);
	if(state.doubt == ALL || (!hasLeftReels && !hasLeftTable))
		return;
	if(hasLeftTable) {
		Wallet::CutOff();
		state.awaitsPurse = true;
	}
	state.cause = hasLeftReels ? LEFT_REELS : LEFT_AT_TABLE;
	state.doubt = ALL;
	state.since = Time::Now();
}

void UntoldGains::AskForPurse()
{
	state.awaitsPurse = true;
	NetSender::SendHallMsg("user_info", nullptr);
}

void UntoldGains::AskForAll()
{
	DoubtAll();
	AskForPurse();
	NetSender::BagInfo();
}

// Purses ask by themselves.
void UntoldGains::OnAnswerMissed(Args)
{
	DoubtAll();
	NetSender::BagInfo();
}

void UntoldGains::OnPurse(Args)
{
	if(!exchange(state.isPurseKnown, true)) {
		state.file = Paths::Join(Paths::Persistent(), "untold-" + to_string(Me::userId) + ".json");
		Guarded("untold gains", [] { state.before = Files::Exists(state.file) ? Json::ParseObject(Files::ReadText(state.file)) : Json(); });
		// After that he may have been anywhere, on another device, too.
		if(state.before && abs(ServerClock::Tick() - state.before.At("at").As<int64_t>()) > WORTH_TELLING)
			state.before = Json();
		state.awaitsBag = bool(state.before);
		state.doubt = !state.before ? NONE : state.before.At("isOnlyOrder").As<bool>() ? ORDER : ALL;
		Recall(true);
	}
	if(exchange(state.awaitsPurse, false))
		state.since = Time::Now();
}

void UntoldGains::OnBag(Args)
{
	Wallet::Follow();
	if(!exchange(state.isBagKnown, true))
		Recall(false);
	if(exchange(state.awaitsBag, false))
		state.since = Time::Now();
}

void UntoldGains::Forget()
{
	if(!state.file.empty())
		Guarded("untold gains", [] { Files::Remove(state.file); });
	state = State();
}

HANDLE("logout", const Json &) { UntoldGains::Forget(); }

// What the server tells for the first time is no gain, unless something was under way when the game ended.
void UntoldGains::Recall(bool isPurse)
{
	const Json &before = state.before;
	if(isPurse)
		Wallet::untold = Wallet::Untold();
	for(auto &[id, count] : Wallet::untold.things)
		if(IsMoney(id) == isPurse)
			count = 0;
	if(!before)
		return;
	auto grown = [&](int id) {
		int64_t change = Wallet::Has(id) - CountOf(before.At("had"), id);
		if(id == Money::COINS && change)
			change += before.At("stake").As<int64_t>();
		Wallet::untold.things[id] = CountOf(before.At("untold"), id) + max<int64_t>(change, 0);
	};
	if(isPurse) {
		Wallet::untold.isInFeature = before.At("isInFeature").As<bool>();
		for(auto [id, name] : MONEY)
			grown(id);
		state.coupons = before.At("coupons").As<int32_t>();
		vector<Orders::Unsettled> orders;
		ReadMember(before, false, "orders", orders);
		ranges::for_each(orders, &Orders::Reopen);
	}
	else
		for(int id : Bag::items.Keys())
			grown(id);
}

// A game may end at any time, without a word.
void UntoldGains::Keep()
{
	if(!state.isBagKnown)
		return;
	Text text;
	if(IsUnderWay() || Orders::AwaitsMoney()) {
		Wallet::Untold untold = Wallet::UntoldSoFar();
		map<int, int64_t> had;
		for(auto [id, name] : MONEY)
			had[id] = Wallet::Has(id);
		for(int id : Bag::items.Keys())
			had[id] = Wallet::Has(id);
		Json orders = Json::Array();
		for(const Orders::Unsettled &order : Orders::Open())
			orders.Append({{"prodId", order.prodId}, {"orderId", order.orderId}, {"isForMoney", order.isForMoney}});
		text = Json{{"had", Counts(had)}, {"untold", Counts(untold.things)}, {"stake", untold.stake}, {"coupons", state.coupons}, {"orders", orders},
			{"isOnlyOrder", !IsUnderWay()}, {"isInFeature", untold.isInFeature}, {"at", ServerClock::Tick() / KEPT_TIME * KEPT_TIME}}.Dump();
	}
	if(text != exchange(state.kept, text))
		Guarded("untold gains", [&] { text.empty() ? Files::Remove(state.file) : Files::WriteText(state.file, text); });
}

void UntoldGains::Tell()
{
	map<int, int64_t> come = Wallet::untold.things;
	if(Wallet::untold.isInFeature || come[Money::COINS] < Wallet::untold.shot * FEW_SHOTS)
		come.erase(Money::COINS);
	// The bag is asked for in the lobby, and tells what he has seen fall at the table, too.
	erase_if(come, [](const auto &thing) { return thing.second <= 0 || (state.cause == LEFT_AT_TABLE && thing.first != Money::COINS); });
	state.doubt = NONE;
	if(!come.empty())
		Log::Info("paid without a word: " + Content(come).Dump());
	if(!deliverOrders(Content(come), Me::conch < state.coupons) && !come.empty()) {
		Rewards rewards;
		for(auto [id, count] : come)
			rewards.Add({id, count, MsgGiftItem::NEVER});
		GameReward::ShowWhenIdle(rewards, state.cause);
	}
	state.cause = State().cause;
	Begin();
	Keep();
}

REFLECT(UntoldGains, Component)
{
	HEARS("user_info", OnPurse);
	HEARS("item_list_recive", OnBag);
	HEARS("evt_answer_missed", OnAnswerMissed);
}
}
