#pragma once

#include "AttentionCue.h"
#include "Weapons.h"

namespace Rivu {
// At the table's edge: the next cannon, the diamonds that it costs and the coins that come with it. It stands out for as
// long as there are enough diamonds and he does not fire, and when he has opened it until he has chosen.
class GameWeaponUpgrade : public Component {
public:
	void OnEnable() override;
	void OnStart() override;
	void OnFrame() override;
	void PanelAppare();
	void PanelDisAppare();
	void OnClickWeapon();
	void LookAtPanel();
	void OnClickPanel();
	// While a finger holds it the cannon grows step by step, as far as the diamonds go.
	void OnHold();
	void OnRelease();
	void GotoNextRoom();

	void OnFire(Args args);
	void OnEventDiamondChanged(Args args);
	void OnEventWeaponUpgrade(Args args);
	void CanShowGIft(Args);
	void CloseWeaponUpGift(Args);
	void ShowWeaponUpGiftPanel(Args);
	void OnMultipleChanged(Args args);
	void GiftBuyDone(Args args);
	void OnShowRewardDone(Args);

	// Slides by its "isShow".
	Ref<Animator> animator;
	Ref<AttentionCue> panel;
	Ref<LateTaps> late;
	Ref<Lettering> textDiamond, textMulpitle, textGold;
	Ref<Slider> slider;
	// For when there are enough diamonds, but the second.
	Ref<Node> effectGo, diamonGo, goldGo, guideGo;
	// Tells how far that is, when it is more than one step.
	Ref<Lettering> textHold;
	Ref<Node> WeaponUpgradeGiftBtn;
	// On the button, for when the panel is behind it.
	Ref<Node> dot;

private:
	bool IsEnough() const { return config && diamondNum >= config->unlockCost; }
	void Refresh();
	void GoOn();
	void SwitchParts();
	void DelayAnimationDone();
	void OfferGift();
	void ShowRoom();
	void Celebrate();
	void CoinFountain();

	Obj<Config::WeaponUnlock> config;
	Ref<Node> burst;
	int64_t diamondNum = 0;
	bool isShow = false, isShowWeaponUpgradeGift = false;
	// He has pressed for the gift that is open.
	bool isAskedFor = false;
	float timer = 0;
	double lastShot = -10, released = -10;
	// That of the last confirmation, and the one whose room was told.
	int weaponId = 0, toldFor = 0;
};
}
