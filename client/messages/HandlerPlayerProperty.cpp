/*
 * Keeps the amounts that the player is shown, and delays gains until their effects are over.
 * RegisterPropertyEvent puts a gain into evtLists; Release takes it out when its time is up or
 * "event_add_property" names it, and AddProperty then changes the amount and tells the listeners.
 * When nothing waits, OnFixedStep replaces the shown amounts from time to time by those of Me and
 * Bag. The amounts and the list are static, so they do not depend on an instance of the component.
 */
#include "HandlerPlayerProperty.h"

#include "Bag.h"
#include "EventCenter.h"
#include "Grow.h"
#include "Items.h"
#include "Me.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int SKILL_ITEMS[] = {3101, 3102, 3103, 3104, 3106, 3107, 3108, 3109, 3110, 3126, 3559, 3564};
	constexpr float LONGEST = 60, BETWEEN_SYNCS = 10;
	constexpr int MANY = 500;

	// Coins may be below zero for a moment, while those that pay for a shot are still in flight.
	void TellGold() { EventCenter::Trigger("gold_info_change", {Me::userId, max(HandlerPlayerProperty::gold, int64_t(0))}); }
	void TellDiamonds() { EventCenter::Trigger("diamond_info_change", {Me::userId, max(HandlerPlayerProperty::diamond, int64_t(0))}); }
}

int HandlerPlayerProperty::RegisterPropertyEvent(float seconds, int64_t count, int itemId)
{
	// A delay of 90 seconds becomes 60. The number is raised before use, so ids start at 1, also
	// after OnFixedStep has set it back to 0.
	evtLists.push_back({Time::Now() + Time::Micros(double(min(seconds, LONGEST))), count, itemId, ++eventId});
	return eventId;
}

void HandlerPlayerProperty::AddProperty(int64_t count, int itemId)
{
	// A change of 0 coins matches no branch and so triggers no event.
	if(itemId == COINS && count) {
		Grow(gold, count);
		TellGold();
	}
	else if(itemId == DIAMONDS) {
		Grow(diamond, count);
		TellDiamonds();
	}
	else if(itemId == MEDALS)
		Grow(medal, count);
	else if(items.contains(itemId))
		AddItem(itemId, count);
}

template <class F> void HandlerPlayerProperty::Release(F isDue)
{
	vector<Property> due;
	// The due entries leave the list before the first one is added: AddProperty triggers events,
	// and a listener that registers another gain would otherwise change the list during the loop.
	erase_if(evtLists, [&](const Property &p) {
		bool is = isDue(p);
		if(is)
			due.push_back(p);
		return is;
	});
	for(const Property &p : due)
		AddProperty(p.count, p.itemId);
}

void HandlerPlayerProperty::SetPlayerData(int64_t chips, int64_t diamonds, int32_t medals, int32_t conches)
{
	// With 500 coins shown, 100 held back and 600 told by the server, an entry left here would
	// later raise the amount to 700.
	erase_if(evtLists, [](const Property &p) { return p.itemId == COINS || p.itemId == DIAMONDS; });
	gold = chips;
	diamond = diamonds;
	medal = medals;
	conch = conches;
	TellGold();
	EventCenter::Trigger("conch_info_chg");
	TellDiamonds();
}

void HandlerPlayerProperty::SyncUserData()
{
	sysDelta = 0;
	// What still waits is dropped without being added, since the amounts are read afresh below.
	evtLists.clear();
	CountItems();
	SetPlayerData(Me::gold, Me::diamond, Me::medal, Me::conch);
	EventCenter::Trigger("item_info_chg");
}

void HandlerPlayerProperty::CountItems()
{
	for(int id : SKILL_ITEMS)
		items[id] = Bag::Count(id);
}

void HandlerPlayerProperty::AddGold(int64_t count)
{
	// The shown amount follows about a second later, while the event below goes out at once.
	RegisterPropertyEvent(1, count, COINS);
	EventCenter::Trigger("evt_update_coin_info", {count});
}

void HandlerPlayerProperty::AddMedal(int32_t count)
{
	Grow(medal, count);
	EventCenter::Trigger("medal_info_chg");
}

void HandlerPlayerProperty::AddConch(int32_t count)
{
	Grow(conch, count);
	EventCenter::Trigger("conch_info_chg");
}

void HandlerPlayerProperty::AddItem(int itemId, int64_t count)
{
	// Other ids get no entry in `items`, but the event is triggered for them too.
	if(ranges::find(SKILL_ITEMS, itemId) != end(SKILL_ITEMS))
		Grow(items[itemId], count);
	EventCenter::Trigger("item_info_chg");
}

int64_t HandlerPlayerProperty::GetItemCount(int itemId)
{
	// Looking up with find adds no entry for an unknown id. A count of -2 is given as 0.
	auto it = items.find(itemId);
	return it == items.end() ? 0 : max(it->second, int64_t(0));
}

void HandlerPlayerProperty::OnFixedStep(float seconds)
{
	sysDelta += seconds;
	// While gains wait there is no sync, which would drop them before their effects land. sysDelta
	// keeps growing meanwhile, so an overdue sync follows in the next step that finds the list
	// empty.
	if(!evtLists.empty())
		return Release([](const Property &p) { return p.due <= Time::Now() + Time::NEARLY; });
	// Numbers start again only while the list is empty, so that two waiting gains never share one.
	if(eventId > MANY)
		eventId = 0;
	if(sysDelta > BETWEEN_SYNCS)
		SyncUserData();
}

// If the time limit has already released the gain, no entry matches and nothing is added twice.
void HandlerPlayerProperty::OnAddProperty(Args args) { Release([id = args.At(0).As<int64_t>()](const Property &p) { return p.evtId == id; }); }

void HandlerPlayerProperty::OnPlayerLeave(Args args)
{
	if(args.At(0).As<int64_t>() == Me::userId)
		ClearEvtList();
}

// The bag has been filled anew, with all that was held back.
void HandlerPlayerProperty::OnEvtItemListReceive(Args)
{
	// Coins and diamonds go on waiting, because CountItems does not read them anew.
	erase_if(evtLists, [](const Property &p) { return bool(Config::GetItem(p.itemId)) && p.itemId != COINS && p.itemId != DIAMONDS; });
	CountItems();
	EventCenter::Trigger("item_info_chg");
}

REFLECT(HandlerPlayerProperty, Component)
{
	STATICS(gold, diamond, medal, conch, SyncUserData, RegisterPropertyEvent, ClearEvtList, AddMedal, SubStractMedal, AddConch, SubStractConch, AddGold,
		AddDiamond, SubtractGold, SubtractDiamond, SubtractItem, AddItem, GetItemCount);
	HEARS("event_add_property", OnAddProperty);
	HEARS("player_leave", OnPlayerLeave);
	HEARS("item_list_recive", OnEvtItemListReceive);
}
}
