/*
 * Keeps the player's cannon skins and weapon selection in step with the server. Skins come from
 * "game_data" and from the two messages about a changed skin, which both end in EquipOwnSkin. A
 * selection goes the other way: SelectWeapon shows it at once, and asks the server only for an
 * unlocked weapon. UnlockNext relies on it to move away from the server's choice.
 */
#include "Weapon.h"

#include "Game.h"
#include "TableEvents.h"
#include "TableSender.h"
#include "client/View.h"
#include "client/core/CannonLevel.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/ProfileMessages.h"
#include "client/net/HandleJson.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/questions/MessageBox.h"

namespace Rivu {
namespace {
	void ReportRefusal() { MessageBox::ShowText("string_huanpaoshibai"); }

	void EquipOwnSkin(const SkinChosen &msg)
	{
		if(msg.userId != Me::userId())
			return;
		Weapon::EquipSkin(msg.crgId);
		Raise(OwnSkinChanged{.userId = msg.userId, .skinId = msg.crgId});
	}
}

void Weapon::Apply(const GameData &msg)
{
	// The message may belong to another game, whose data must not replace the skins.
	if(msg.gameId != FISH_GAME)
		return;
	gunCrgId = msg.gdata.gunCrgId;
	rareGunLists = msg.gdata.rareGunLists;
	rareGunDict = msg.gdata.rareGunDict;
	Config::ExtendedForge::SetOpen(msg.gdata.isNewWeaponForgeOpen == 1);
}

void Weapon::SetSkins(const SharedList<int> &owned, const SharedList<int> &offered)
{
	// A copy, because the offered skins are added to it, while `owned` itself becomes the list of
	// unlocked skins.
	SharedList<int> all = owned.Clone();
	for(int skinId : offered ? offered : SharedList<int>()) {
		if(!owned.Has(skinId))
			all.Add(skinId);
	}
	_unLockList = owned;
	ShowGunList = all;
}

void Weapon::SelectWeapon(int weaponId)
{
	constexpr double ANSWER_SECONDS = 5;
	PlayerInfo *me = Game::players.Me();
	if(!me)
		return;
	me->Select(weaponId);
	selectionWait.Restart(ANSWER_SECONDS);
	ExtendPreview();
	// Must follow Select, which decides whether the weapon is a preview. The event below is raised
	// in both cases.
	if(!me->IsPreview())
		NetSender::ChangeMultiple(weaponId);
	const MultipleChanged changed{.seatId = me->seatId, .multiple = me->curWeapon().multiple, .isPreview = me->IsPreview()};
	Raise(changed);
}

void Weapon::UnlockNext(PlayerInfo &me, int weaponId, int selectedByServer)
{
	constexpr int64_t AFFORDABLE_SHOTS = 300;
	// Read before Unlock and Select change the player's weapons below.
	const int selected = me.curWeapon().weaponId;
	// A weaker selection stays. Otherwise the weapon is raised as far as the player's coins last for a while.
	int next = selected;
	if(selected >= me.maxWeapon().weaponId) {
		next = weaponId;
		// Steps down from the new weapon until 300 shots are affordable, but not below the
		// selection. With 40000 coins, a cost of 200 needs 60000 and is passed over; a cost of 100
		// needs 30000 and is taken.
		while(next > selected && Config::GetWeaponCost(next) * AFFORDABLE_SHOTS > Me::gold())
			next = Config::GetPrevWeaponId(next);
	}

	me.Unlock(weaponId);
	me.Select(selectedByServer);
	// The server already expects shots from its own choice, so only a different weapon needs a
	// request and a wait for the answer.
	if(next != selectedByServer)
		SelectWeapon(next);
}

void Weapon::ExtendPreview()
{
	constexpr double PREVIEW_SECONDS = 2;
	preview.Restart(PREVIEW_SECONDS);
}

HANDLE("game_data", const MsgGameData &msg) { Weapon::Apply(msg); }

HANDLE("game_chgGunCrg", const MsgChangeGun &msg)
{
	if(msg.reason)
		return ReportRefusal();
	EquipOwnSkin(msg);
}

HANDLE("chgGunCrg", const MsgChangeGun &msg)
{
	if(msg.reason)
		return ReportRefusal();
	// At a table this message reaches all players.
	if(PlayerInfo *player = Game::players.Get(msg.seatId)) {
		// Changes the skin at the seat, whoever sits there; EquipOwnSkin below then changes the
		// player's own setting if the user id fits.
		player->EquipSkin(msg.crgId);
		Raise(SkinChanged{.seatId = msg.seatId, .skinId = msg.crgId});
	}
	EquipOwnSkin(msg);
}

REFLECT(Weapon, Shared)
{
	STATICS(_unLockList, gunCrgId, ShowGunList, rareGunLists, rareGunDict, isShowForgeGuide, RareLevel);
	AddStatic("SetWeaponData", &HandleJson<MsgGameData, &Weapon::Apply>);
}
}
