#include "HandlerPlayerProperty.h"

#include "SpinHold.h"
#include "client/core/AddSaturated.h"
#include "client/core/AtStart.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/player/Me.h"

using namespace std;

namespace Rivu {
namespace {
	// Names under which scripts read the shown counts.
	struct ScriptItem {
		const char *name;
		int itemId;
	};
	constexpr ScriptItem SCRIPT_ITEMS[] = {
		{"gold", CurrencyId::COINS},
		{"diamond", CurrencyId::DIAMONDS},
		{"medal", CurrencyId::MEDALS},
		{"conch", CurrencyId::COUPONS},
		{"locking", ItemId::LOCK},
		{"freeze", ItemId::FREEZE},
		{"summon", ItemId::SUMMON},
		{"fury", ItemId::FURY},
		{"laser1", ItemId::LASER1},
		{"laser2", ItemId::LASER2},
		{"laser3", ItemId::LASER3},
		{"laser4", ItemId::LASER4},
		{"bomb", ItemId::NBOMB},
		{"superBomb", ItemId::SUPER_NBOMB},
		{"compass", ItemId::COMPASS},
		{"monopoly_dice", ItemId::MONOPOLY_DICE},
	};
}

map<int, HandlerPlayerProperty::Balance> HandlerPlayerProperty::balances = [] {
	map<int, Balance> empty;
	for(const ScriptItem &item : SCRIPT_ITEMS)
		empty.try_emplace(item.itemId);
	return empty;
}();

AT_START
{
	HeldGains::onChange = [] { HandlerPlayerProperty::ShowBalances(); };
}

void HandlerPlayerProperty::Update()
{
	set<int> changedItems;
	for(auto &[itemId, balance] : balances) {
		const int64_t owned = OwnedCount(itemId);
		if(owned == balance.owned)
			continue;
		// A change goes first to the holds that await it. The reels take the rest of the coins.
		const int64_t rest = HeldGains::ApplyChange(itemId, owned - exchange(balance.owned, owned));
		if(itemId == CurrencyId::COINS)
			SpinHold::ApplyChange(rest);
		// Told even if the shown amount stays: listeners check what the player can pay.
		changedItems.insert(itemId);
	}

	ShowBalances(changedItems);
}

void HandlerPlayerProperty::SyncUserData()
{
	ClearEvtList();
	Update();
}

void HandlerPlayerProperty::ClearEvtList()
{
	HeldGains::EndAllWithoutShow();
	SpinHold::AbandonLost();
}

void HandlerPlayerProperty::ShowBalances(set<int> changedItems)
{
	for(auto &[itemId, balance] : balances) {
		int64_t shown = balance.owned;
		AddSaturated(shown, -HeldGains::ArrivedCount(itemId));
		if(itemId == CurrencyId::COINS)
			AddSaturated(shown, -SpinHold::HeldCoins());
		shown = max<int64_t>(shown, 0);
		if(exchange(balance.shown, shown) != shown)
			changedItems.insert(itemId);
	}

	if(changedItems.erase(CurrencyId::COINS))
		Raise(CoinsChanged{.userId = Me::userId(), .amount = gold()});
	if(changedItems.erase(CurrencyId::DIAMONDS))
		Raise(DiamondsChanged{.userId = Me::userId(), .amount = diamond()});
	if(changedItems.erase(CurrencyId::MEDALS))
		EventCenter::Trigger("medal_info_chg");
	if(changedItems.erase(CurrencyId::COUPONS))
		EventCenter::Trigger("conch_info_chg");
	// One event tells of all other items.
	if(!changedItems.empty())
		EventCenter::Trigger("item_info_chg");
}

int64_t HandlerPlayerProperty::GetItemCount(int itemId)
{
	auto balance = balances.find(itemId);
	return balance == balances.end() ? 0 : balance->second.shown;
}

void HandlerPlayerProperty::OnFrame()
{
	SpinHold::AbandonLost();
	Update();
	HeldGains::EndOverdue();
}

void HandlerPlayerProperty::OnAddProperty(int64_t id) { HeldGains::End(id); }

void HandlerPlayerProperty::OnPlayerLeave(const PlayerLeft &player)
{
	if(player.userId == Me::userId())
		ClearEvtList();
}

int64_t HandlerPlayerProperty::OwnedCount(int itemId)
{
	auto realCount = [itemId]() -> int64_t {
		switch(itemId) {
			case CurrencyId::COINS: return Me::gold();
			case CurrencyId::DIAMONDS: return Me::diamond();
			case CurrencyId::MEDALS: return Me::medal();
			case CurrencyId::COUPONS: return Me::conch();
			default: return countInBag ? countInBag(itemId) : 0;
		}
	};
	return max<int64_t>(realCount(), 0);
}

REFLECT(HandlerPlayerProperty, Component)
{
	STATICS(SyncUserData, RegisterPropertyEvent, ClearEvtList, AddMedal, SubStractMedal, AddConch, SubStractConch, AddGold, AddDiamond,
		SubtractGold, SubtractDiamond, SubtractItem, AddItem, GetItemCount);

	// Scripts may still call these, although the wallet follows the player and the bag by itself.
	for(const char *name : {"SetPlayerData", "OnEvtItemListReceive"})
		this->AddStatic(name, +[](Variant) { Self::SyncUserData(); });
	for(const ScriptItem &item : SCRIPT_ITEMS)
		this->AddStaticProperty(item.name, [id = item.itemId] { return Self::GetItemCount(id); });
	ON_EVENT("event_add_property", OnAddProperty);
	HEARS(PlayerLeft, OnPlayerLeave);
}
}
