/*
 * Drives the wallet once a frame and opens it to scripts. At the start it tracks the items that
 * scripts can read. Each frame then matches changes of the real balance with holds and ends the
 * holds that are due. Scripts get functions, a property for each item and an event that ends a
 * hold by its id.
 */
#include "HandlerPlayerProperty.h"

#include "SpinHold.h"
#include "client/core/AtStart.h"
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

// Without this an item would have no entry in Balances, and its shown count would stay 0.
AT_START
{
	for(const ScriptItem &item : SCRIPT_ITEMS)
		Balances::Track(item.itemId);
}

void HandlerPlayerProperty::SyncUserData()
{
	// Clearing removes holds without refreshing the balance, so Update has to follow.
	ClearEvtList();
	Update();
}

void HandlerPlayerProperty::ClearEvtList()
{
	Wallet::EndAllWithoutShow();
	SpinHold::AbandonLost();
}

void HandlerPlayerProperty::OnFrame()
{
	// Destroyed reels go first, so that they take no new coins and Update already shows what they
	// held. Overdue holds go last, so that a change found in this frame still reaches its hold.
	SpinHold::AbandonLost();
	Update();
	Wallet::EndOverdue();
}

// Release raises this very event, so calling it here instead of End would go round without end.
void HandlerPlayerProperty::OnAddProperty(int64_t id) { Wallet::End(id); }

void HandlerPlayerProperty::OnPlayerLeave(const PlayerLeft &player)
{
	if(player.userId == Me::userId())
		ClearEvtList();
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
