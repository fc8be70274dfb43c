/*
 * Decides whether the player may enter a room and may fire, with messages and offers for a player
 * who lacks something. Both ways into a room end in Enter, which checks the connection and
 * ObstacleTo, then stores the destination and either loads the game scene or asks to leave the
 * current table. PrepareShot trades a weapon on preview for one that SetMaxWeapon finds and leaves
 * the verdict to CanFire. Balance, seat and destination are read afresh from Me, Game and
 * Destination.
 */
#include "Logic.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/core/Statics.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Weapon.h"
#include "client/models/Benefit.h"
#include "client/models/RoomList.h"
#include "client/net/NetCenter.h"
#include "client/platform/BI.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/rewards/FreeCoinsHint.h"
#include "client/store/SlotsStore.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/store/offers/SlotsPopGifts.h"
#include "client/store/offers/WeaponLevelUpOffer.h"
#include "client/tables/Weapons.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/scenes/SceneLoading.h"
#include "client/ui/tips/MessageTip.h"

namespace Rivu {
namespace {
	void ShowTip(const Text &key, const Variant &value = {}) { MessageTip::ShowPlain(Texts::Format(Config::Str(key), {value})); }

	// Offers the next step to a cannon that costs `diamonds`: a table to upgrade at, or the store.
	void AskForCannon(const Text &multiple, int64_t diamonds)
	{
		auto ask = [&](const char *question, int64_t amount, const char *button, const Callback<void()> &go) {
			MessageBox::Ask(Texts::Format(Config::Str(question), {multiple, Numbers::Format(amount)}), button, go);
		};
		// A player with 300 diamonds who faces a cost of 500 is asked about the missing 200; with
		// 500 or more, the full cost is shown and the button leads to another table.
		if(Me::diamond() >= diamonds)
			ask("string_room_upgrade", diamonds, "string_quest_go", [] { Logic::EnterRoom(Logic::ANY_ROOM, Logic::ANOTHER_TABLE); });
		else
			ask("string_room_diamonds", diamonds - Me::diamond(), "string_qianwangshangcheng", &NS_SLOTS::SlotsStore::ShowDiamonds);
	}

	void ShowCoinsNeeded(int64_t coins)
	{
		// A gift with coins replaces the question about the store.
		if(NS_SLOTS::SlotsPopGifts::CheckAndShowGift("enterFish"))
			return ShowTip("string_fangjiantiaozhuan1", Numbers::Format(coins));
		MessageBox::AskAbout({.itemId = CurrencyId::COINS, .count = coins},
			Texts::Format(Config::Str("string_room_coins"), {Numbers::Format(coins)}), "string_qianwangshangcheng",
			[] { LobbyPopGifts::OpenStore(ShopType::CHIP); });
	}

	// The room needs a better cannon. `offersWay` offers the way to it, too.
	void ShowCannonNeeded(int weaponId, bool offersWay)
	{
		constexpr float READ_SECONDS = 3;
		const Text multiple = Numbers::Format(Config::weapons.Get(weaponId, &Config::Weapon::multiple));
		const int64_t diamonds = Config::GetUpgradeDiamonds(Me::weaponId(), weaponId);
		if(offersWay && !WeaponLevelUpOffer::IsNew() && !Where::IsAtTable())
			return AskForCannon(multiple, diamonds);

		const Text text = Texts::Format(Config::Str("string_fangjiantiaozhuan2"), {multiple, Numbers::Format(diamonds)});
		Ref<MessageTip> tip = MessageTip::Inst();
		if(tip && offersWay)
			tip->Show(text, READ_SECONDS, &WeaponLevelUpOffer::ShowIfNew);
		else if(tip)
			tip->Show(text, READ_SECONDS);
	}
}

// The cannon counts before the coins, so a player who lacks both hears of the cannon alone. A room
// without info has no obstacle, hence Enter may use `room` in both obstacle cases without a null
// check.
Logic::Obstacle Logic::ObstacleTo(int roomId)
{
	const RoomList::RoomInfo *room = RoomList::GetRoomInfo(roomId);
	if(room && Me::weaponId() < room->minWeapon)
		return CANNON;
	return room && Me::gold() < room->minGold ? COINS : NO_OBSTACLE;
}

void Logic::EnterRoom(int roomId, bool forceEnter) { Enter({.roomId = roomId, .way = NextTable::THROUGH_LOBBY}, forceEnter); }
void Logic::EnterGameRoom(int roomId, bool forceEnter) { Enter({.roomId = roomId, .way = NextTable::AT_ONCE}, forceEnter); }

bool Logic::CanFire()
{
	if(Benefit::isBankrupt() && !Benefit::IsOffered()) {
		FreeCoinsHint::Show();
		return false;
	}

	if(Benefit::isBankrupt()) {
		LobbyPopGifts::OpenStore(ShopType::GIFT);
		MessageTip::ShowText("string_jinbibuzu");
		BI::Report(POP_SHOP_BANKRUPT);
		return false;
	}

	const PlayerInfo *me = Game::players.Me();
	if(!me || Me::gold() < me->curWeapon().costGold)
		return false;
	if(!me->IsPreview())
		return true;

	MessageBox::Ask(Config::Str("string_wuqibeilvweijiesuo"), "string_switch", &Logic::SetMaxWeapon);
	return false;
}

bool Logic::PrepareShot()
{
	// The switch comes first because CanFire refuses a weapon on preview with a question. If no
	// weapon is affordable, the preview stays and CanFire decides.
	if(const PlayerInfo *me = Game::players.Me(); me && me->IsPreview())
		SetMaxWeapon();
	return CanFire();
}

void Logic::SetMaxWeapon()
{
	const PlayerInfo *me = Game::players.Me();
	// Goes down from maxWeapon and takes the first id whose cost is at least 1 and within the
	// balance: with 500 coins and costs of 1000, 600 and 400 from the top, the third. If none
	// fits, the selection stays as it is.
	for(int id = me ? me->maxWeapon().weaponId : 0; id >= Config::minWeaponId; --id) {
		if(int cost = Config::GetWeaponCost(id); cost >= 1 && cost <= Me::gold())
			return Weapon::SelectWeapon(id);
	}
}

void Logic::Enter(const NextTable &next, bool forceEnter)
{
	if(!NetCenter::IsOnline())
		return EventCenter::Post("socket_not_connected");

	const RoomList::RoomInfo *room = RoomList::GetRoomInfo(next.roomId);
	switch(ObstacleTo(next.roomId)) {
		case CANNON: return ShowCannonNeeded(room->minWeapon, next.way == NextTable::THROUGH_LOBBY);
		case COINS: return ShowCoinsNeeded(room->minGold);
		case NO_OBSTACLE: break;
	}

	if(!Where::IsAtTable()) {
		Destination::Set(next);
		SceneLoading::LoadScene("game");
	}
	else if(forceEnter || (next.roomId != ANY_ROOM && next.roomId != Game::RoomKind())) {
		// Only the request goes out here. SceneGame::LeaveScene later asks Destination whether to
		// skip the lobby, so the destination has to be set before.
		Destination::Set(next);
		NetSender::LeaveGame();
	}
	else if(next.roomId != ANY_ROOM)
		ShowTip("string_jinzhutiaozhuan5");
}

REFLECT_STATICS(Logic)
{
	// Writing the property changes the room alone and keeps the way in that was chosen before.
	this->AddStaticProperty(
		"enterRoomId", [] { return Logic::enterRoomId(); },
		+[](int roomId) { Destination::Set({.roomId = roomId, .way = Destination::table().way}); });
	STATICS(EnterRoom, EnterGameRoom, CanFire);
}
}
