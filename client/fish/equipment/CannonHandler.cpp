// The server's answers about cannons: upgrades at the table and in the forge, the player's skins, and what strong cannons can do.
#include "Equipment.h"
#include "MsgWeaponPrivilege.h"
#include "client/core/CannonLevel.h"
#include "client/core/EventCenter.h"
#include "client/core/GameId.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/core/SkinId.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/fish/table/TableMessages.h"
#include "client/fish/table/TableSender.h"
#include "client/fish/table/Weapon.h"
#include "client/messages/ProfileMessages.h"
#include "client/models/GameConfig.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "client/player/PlayerEvents.h"
#include "client/player/Where.h"
#include "client/tables/Config.h"
#include "client/tables/Weapons.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/GainLedger.h"

namespace Rivu {
namespace {
	// Reports some upgrades for attribution and analytics.
	void ReportUpgrade(int weaponId)
	{
		static const std::map<int, Text> names{
			{CannonLevel::X50, "weapon upgrade 50"},
			{CannonLevel::X100, "weapon upgrade 100"},
			{CannonLevel::X200, "weapon upgrade 200"},
			{CannonLevel::X300, "weapon upgrade 300"},
		};
		if(auto name = names.find(weaponId); name != names.end())
			SDKInterface::Inst().Report(name->second, name->second);
	}

	// A cannon that the player owns without having read so; 0 for none.
	PerPlayer<int> untoldCannon;

	void TellCannon()
	{
		if(!untoldCannon)
			return;
		const Text multiple = Numbers::Format(Config::weapons.Get(std::exchange(untoldCannon, 0), &Config::Weapon::multiple));
		NoticeQueue::AddText(NoticeQueue::RESULT, NoticeQueue::ALWAYS,
			Config::Str("string_table_upgraded") + ": " + Texts::Format(Config::Str("string_Xbeipao"), {multiple}));
	}
}

LISTEN_TO(const BetterCannonFound &found)
{
	untoldCannon = found.weaponId;
	if(Where::IsAtTable())
		TellCannon();
}

// After a lost line the lobby may open twice: the player reads it in the one that stays.
LISTEN("evt_lobby_arrival") { TellCannon(); }

// The forge's window may be closed by now.
HANDLE("wpForge", const Json &msg)
{
	auto forged = ReadAs<MsgWeaponForge>(msg.At("result"));

	// The message names the returned crystals.
	if(forged->reason == MsgWeaponForge::FAILED)
		GainLedger::MarkSeen(ItemId::CRYSTAL_RAW, forged->spar);
	if(forged->reason != MsgWeaponForge::FORGED)
		Me::MarkUpgradeRefused();
	else {
		Me::SetBestCannon(forged->level);
		// The server leaves the selection as it was.
		if(PlayerInfo *me = Game::players.Me())
			Weapon::UnlockNext(*me, forged->level, me->curWeapon().weaponId);
	}

	EventCenter::Trigger("weapon_forge", {forged});
}

// Opens the equipment window, with the player's own skins first.
HANDLE("game_activeGunCrg", const MsgActiveGun &msg)
{
	if(msg.gameId != FISH_GAME || msg.userId != Me::userId())
		return;

	Weapon::EquipSkin(msg.crgId);

	// The available skins and wings may not be loaded yet.
	if(!GameConfig::gunConfig())
		NetSender::GetGameConfig("display_gun_crg");
	if(!GameConfig::wingConfig())
		NetSender::GetGameConfig("display_wing");

	Weapon::SetSkins(msg.activeGuns, GameConfig::gunConfig());
	if(Ref<Equipment> window = Popup::Show<Equipment>("ui_lobby", "gun"))
		window->ShowView();
}

HANDLE("game_weapon_privilege", const Json &msg)
{
	EventCenter::Trigger("weapon_privilege", {ReadAs<MsgWeaponPrivilege>(msg.At("result"))});
}

HANDLE("gup", const MsgWeaponUpgrade &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId);
	if(msg.reason && Game::IsOwnSeat(msg.seatId))
		Me::MarkUpgradeRefused();
	if(msg.reason || !player)
		return;

	if(player->IsMe()) {
		Me::SetBestCannon(msg.gLv);
		if(msg.gLv == CannonLevel::WITH_FORGE)
			Weapon::AskForForgeGuide();
		ReportUpgrade(msg.gLv);
		Weapon::UnlockNext(*player, msg.gLv, msg.gLv);
		GainLedger::MarkSeen(CurrencyId::COINS, msg.gain.chip);
	}
	else {
		player->Unlock(msg.gLv);
		player->Select(msg.gLv);
	}

	Raise(CannonUpgraded{.seatId = msg.seatId, .weaponId = msg.gLv, .coins = msg.gain.chip});
	Raise(MultipleChanged{.seatId = msg.seatId, .multiple = player->curWeapon().multiple});

	if(player->IsMe() && player->cannonId() == SkinId::FIRST && msg.gLv == CannonLevel::WITH_SECOND_SKIN) {
		player->EquipSkin(SkinId::SECOND);
		NetSender::ChangeWeapon(SkinId::SECOND);
	}
}

HANDLE("gchg", const MsgGchg &msg)
{
	PlayerInfo *player = Game::players.Get(msg.seatId < 1 ? Game::seatId() : msg.seatId);
	if(msg.reason > 0 || !player || (player->IsMe() && Weapon::AwaitsSelection()))
		return;
	player->Select(msg.gLv);
	if(player->IsPreview())
		player->Unlock(msg.gLv);
	Raise(MultipleChanged{.seatId = player->seatId, .multiple = player->curWeapon().multiple});
}
}
