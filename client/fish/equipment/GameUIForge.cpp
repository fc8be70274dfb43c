/*
 * Draws the player to the forge with a glow while the next forging step is affordable, and with a
 * hammer hint that flies to the button. Events recompute the glow and the gift's button from the
 * current state. GameUIForgeView decides when the hint is due and queues it. From then on the hint
 * runs by itself as a chain of actions, from OnStart through Leave and FlyToButton to Arrive.
 */
#include "GameUIForge.h"

#include "Equipment.h"
#include "ForgeCrystals.h"
#include "WeaponUpgradeGift.h"
#include "client/View.h"
#include "client/core/CannonLevel.h"
#include "client/fish/table/Game.h"
#include "client/player/Me.h"
#include "client/store/StoreSender.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
void GameUIForge::OnStart()
{
	NetSender::RequestWeaponLevelUpGift();
	ShowGlow();
	ShowGiftButton();
}

void GameUIForge::OnBtnForge()
{
	Equipment::OpenAt(Equipment::FORGE_PAGE);
	// The glow stays off until the next item or diamond event calls ShowGlow.
	par->SetActive(false);
}

bool GameUIForge::IsShow() const
{
	Obj<Config::Forge> step = Config::GetForge(Me::weaponId());
	// A cannon without a forging step gives a null step, which keeps the glow off.
	return step && ForgeCrystals::AreComplete() && Me::diamond() >= step->diamond;
}

void GameUIForge::ShowGlow() { par->SetActive(IsShow()); }

void GameUIForge::ShowGiftButton() { WeaponUpgradeGiftBtn->SetActive(NS_SLOTS::WeaponUpgradeGiftBtn::IsUseful()); }

void GameUIForgeTip::OnStart()
{
	constexpr float APPEAR_SECONDS = 0.1f, SHOWN_SECONDS = 2;
	RunAction(hummer, Sequence({ScaleTo(APPEAR_SECONDS, 1), DelayTime(SHOWN_SECONDS), CallFunc(this, &GameUIForgeTip::Leave)}));
}

// The hammer flies faster for the rest of its way, once.
void GameUIForgeTip::OnBtnClose()
{
	constexpr float FLIGHT_SECONDS = 0.5f, GLOW_SECONDS = 4.5f;
	// Taps count only between Leave and Arrive. Clearing the flag here keeps a second tap from
	// restarting the flight.
	if(!exchange(isCanTouch, false))
		return;
	// This also drops the pending Arrive of the slow flight, so that only the new flight triggers
	// it.
	StopAllActions(hummer);
	Destroy(eff);
	FlyToButton(FLIGHT_SECONDS, GLOW_SECONDS);
}

void GameUIForgeTip::Leave()
{
	constexpr float FLIGHT_SECONDS = 0.8f, GLOW_SECONDS = 4.1f;
	isCanTouch = true;
	mask->SetActive(false);
	FlyToButton(FLIGHT_SECONDS, GLOW_SECONDS);
}

void GameUIForgeTip::FlyToButton(float seconds, float glowSeconds)
{
	Obj<GAction> move = MoveTo(seconds, p04->PosFromPivot())->Ease(EaseType::QuadIn);
	Obj<GAction> shrink = ScaleTo(seconds, 0)->Ease(EaseType::QuadIn);
	RunAction(hummer, Sequence({Spawn({move, shrink}), CallFunc(this, &GameUIForgeTip::Arrive)}));
	// The delay counts from takeoff: after Leave it is 0.8 + 4.1 = 4.9 seconds, the last 4.1 of
	// them after the arrival.
	Destroy(node, seconds + glowSeconds);
}

void GameUIForgeTip::Arrive()
{
	isCanTouch = false;
	Destroy(eff);
	EventCenter::Trigger("show_forge_tip");
}

void GameUIForgeView::OnCannonUpgraded(const CannonUpgraded &upgrade)
{
	const bool opensForge = Game::IsOwnSeat(upgrade.seatId) && upgrade.weaponId == CannonLevel::WITH_FORGE;
	// While the gift is still unshown, the hint is left to OnRewardSeen, or it would come before
	// the reward animation has ended.
	if(opensForge && !WeaponLevelUpGiftData::IsUnshown(GIFT_10000))
		ShowTip();
}

void GameUIForgeView::OnRewardSeen()
{
	if(WeaponLevelUpGiftData::TakeUnshownGift(GIFT_10000))
		ShowTip();
	for(UpgradeGift gift : {GIFT_50000, GIFT_100000}) {
		if(WeaponLevelUpGiftData::TakeUnshownGift(gift))
			NS_SLOTS::WeaponUpgradeGiftUnlock::Open(gift);
	}
}

void GameUIForgeView::ShowTip()
{
	// In the queue for windows, as the hint darkens the whole table.
	NoticeQueue::Add(NoticePlace::WINDOW, NoticeQueue::RESULT, NoticeQueue::ALWAYS, [](Ref<Node>) -> Ref<Node> {
		Ref<GameUIForgeTip> tip = Asset::LoadPrefab<GameUIForgeTip>(UI::view(), "ui_game_ui", "forge_tip");
		// The queue gets the glow, which goes on a tap or on arrival, and not the tip's node,
		// which stays for seconds longer.
		return tip ? tip->eff : nullptr;
	});
}

REFLECT(GameUIForge, Component)
{
	FIELDS(WeaponUpgradeGiftBtn, par);
	METHODS(OnBtnForge);
	ON_EVENT("bag_item_change", ShowGlow);
	ON_EVENT("item_list_recive", ShowGlow);
	ON_EVENT("weapon_upgrade_gift_update", ShowGiftButton);
	HEARS(DiamondsChanged, ShowGlow);
}

REFLECT(GameUIForgeTip, Component)
{
	FIELDS(hummer, p04, eff, mask);
	METHODS(OnBtnClose);
}

REFLECT(GameUIForgeView, Component)
{
	HEARS(CannonUpgraded, OnCannonUpgraded);
	ON_EVENT("lottery_reward_ani_finish", OnRewardSeen);
}
}
