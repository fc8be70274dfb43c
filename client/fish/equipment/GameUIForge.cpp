#include "GameUIForge.h"

#include "Equipment.h"
#include "Game.h"
#include "GameRules.h"
#include "Me.h"
#include "NetSender.h"
#include "NoticeQueue.h"
#include "UI.h"
#include "View.h"
#include "Weapon.h"
#include "WeaponUpgradeGift.h"

using namespace std;

namespace Rivu {
void GameUIForge::OnStart()
{
	NetSender::SendFishMsg("game", "gift_level_up_get_info");
	OnEvtBagChange({});
	OnEvtGiftUpdate({});
}

bool GameUIForge::IsShow() const
{
	Obj<Config::Forge> step = Config::GetForge(Me::weaponId);
	return step && Weapon::HasCrystals() && Me::diamond >= step->diamond;
}

void GameUIForge::OnEvtBagChange(Args)
{
	if(Me::weaponId < GameRules::LAST_CANNON)
		par->SetActive(IsShow());
}

void GameUIForge::OnEvtGiftUpdate(Args) { WeaponUpgradeGiftBtn->SetActive(NS_SLOTS::WeaponUpgradeGiftBtn::IsUseful()); }

void GameUIForge::OnBtnForge()
{
	Equipment::showForge = true;
	NetSender::WeaponUnclockHall();
	par->SetActive(false);
}

void GameUIForgeTip::OnStart()
{
	RunAction(hummer, Sequence({ScaleTo(0.1f, 1, 1, 1), DelayTime(2), CallFunc(this, &GameUIForgeTip::AllowTouch), CallFunc(this, [this] {
									Fly(0.8f, 4.1f);
								})}));
}

void GameUIForgeTip::AllowTouch()
{
	isCanTouch = true;
	mask->SetActive(false);
}

void GameUIForgeTip::Fly(float seconds, float life)
{
	RunAction(hummer,
		Sequence({Spawn({MoveTo(seconds, p04->PosFromPivot())->Ease(EaseType::QuadIn), ScaleTo(seconds, 0, 0, 1)->Ease(EaseType::QuadIn)}),
			CallFunc(this, &GameUIForgeTip::Arrive)}));
	Destroy(node, seconds + life);
}

void GameUIForgeTip::Arrive()
{
	Destroy(eff);
	EventCenter::Trigger("show_forge_tip");
}

// Skips ahead to the flight.
void GameUIForgeTip::OnBtnClose()
{
	if(!exchange(isCanTouch, false))
		return;
	StopAllActions(hummer);
	Destroy(eff);
	Fly(0.5f, 4.5f);
}

// The hint darkens the whole table.
void GameUIForgeView::ShowTip() const
{
	NoticeQueue::Add(NoticeQueue::WINDOW, NoticeQueue::RESULT, NoticeQueue::ALWAYS, [](Ref<Node>) -> Ref<Node> {
		Ref<GameUIForgeTip> tip = Asset::LoadPrefab<GameUIForgeTip>(UI::view, "ui_game_ui", "forge_tip");
		return tip ? tip->eff : nullptr;
	});
}

void GameUIForgeView::OnEvtWeaponUpgrade(Args args)
{
	if(args.At(0).As<int>() == Game::seatId && args.At(1).As<int>() == Weapon::FIRST_FORGED && !WeaponLevelUpGiftData::isWeaponUpGift[1])
		ShowTip();
}

void GameUIForgeView::OnEvtRewardDone(Args)
{
	if(exchange(WeaponLevelUpGiftData::isWeaponUpGift[1], false))
		ShowTip();
	for(int gift : {3, 4})
		if(exchange(WeaponLevelUpGiftData::isWeaponUpGift[size_t(gift - 1)], false))
			NS_SLOTS::WeaponUpgradeGiftUnlock::Open(gift);
}

REFLECT(GameUIForge, Component)
{
	FIELDS(WeaponUpgradeGiftBtn, par);
	METHODS(OnBtnForge);
	ON_EVENT("bag_item_change", OnEvtBagChange);
	ON_EVENT("item_list_recive", OnEvtBagChange);
	ON_EVENT("weapon_upgrade_gift_update", OnEvtGiftUpdate);
	ON_EVENT("diamond_info_change", OnEvtBagChange);
}

REFLECT(GameUIForgeTip, Component)
{
	FIELDS(hummer, p04, eff, mask);
	METHODS(OnBtnClose);
}

REFLECT(GameUIForgeView, Component)
{
	ON_EVENT("weapon_upgrade", OnEvtWeaponUpgrade);
	ON_EVENT("lottery_reward_ani_finish", OnEvtRewardDone);
}
}
