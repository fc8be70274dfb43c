#pragma once

#include "client/fish/panels/LateTapGuard.h"
#include "client/fish/places/TablePrompt.h"
#include "client/fish/table/TableEvents.h"
#include "client/tables/Weapons.h"

namespace Rivu {
// The panel at the table's edge with the next cannon, its price in diamonds and its reward in coins. Slides out while the
// player has enough diamonds and is not firing, or after a tap until the player has chosen or fires on.
class GameWeaponUpgrade : public Component {
public:
	void OnEnable() override;
	void OnStart() override;
	void OnFrame() override;
	void PanelAppare();
	void OnClickWeapon();
	void LookAtPanel();
	void OnClickPanel();
	// A held button upgrades step by step, as far as the diamonds go.
	void OnHold();
	void OnRelease();
	void GotoNextRoom();

	void OnFire(const PlayerFired &shot);
	void OnEventDiamondChanged(const DiamondsChanged &changed);
	void OnEventWeaponUpgrade(const CannonUpgraded &upgrade);
	void CanShowGIft() { DelayAnimationDone(); }
	void CloseWeaponUpGift();
	void ShowWeaponUpGiftPanel() { OfferGiftLater(); }
	void OnMultipleChanged(const MultipleChanged &changed);
	void GiftBuyDone(int level);
	void OnShowRewardDone();

	// Parameter `isShow` slides the panel.
	Ref<Animator> animator;
	Ref<TablePrompt> panel;
	Ref<LateTapGuard> lateTapGuard;
	Ref<LabelBase> textDiamond, textMulpitle, textGold;
	// The cannon on the button, below the panel.
	Ref<Image> picture;
	Ref<Slider> slider;
	// Shown while there are enough diamonds.
	Ref<Node> effectGo, goldGo, guideGo;
	// Shown while there are too few diamonds.
	Ref<Node> diamonGo;
	// The best affordable cannon, if it is more than one step away.
	Ref<LabelBase> textHold;
	// What the panel says, one after another.
	SharedList<Ref<Node>> pages;
	Ref<Node> WeaponUpgradeGiftBtn;
	// Marks the button while the panel is hidden.
	Ref<Node> dot;

private:
	enum Page { CANNON, REWARD, PRICE, HOLD_HINT };

	void PanelDisAppare();
	void FadePicture();
	bool HasEnoughDiamonds() const { return config && diamondNum >= config->unlockCost; }
	// The best cannon that the diamonds are enough for, step by step; 0 without a next one.
	int BestAffordableCannon() const { return config ? Config::GetBestAffordableCannon(config->weaponId, diamondNum) : 0; }
	// The diamonds are enough for more than one step.
	bool CanHold() const { return config && BestAffordableCannon() > config->nextWeaponId; }
	void Refresh();
	void RepeatPress();
	void ShowNextPage();
	void ShowPage(int page);
	bool HasToSay(int page) const;
	// The gift's button replaces the panel once that has closed.
	void DelayAnimationDone();
	void OfferGiftLater();
	void OfferGift();
	void AnnounceRoom(int weaponId);

	// The step to the next cannon, with its price; none after the last one.
	Obj<Config::WeaponUnlock> config;
	int64_t diamondNum = 0;
	int shownPage = CANNON;
	// Seconds for which the page has been seen.
	float pageTimer = 0;
	// The player has asked for the gift, and has not answered it yet.
	bool hasAskedForGift = false;
	// Seconds for which the panel has been seen.
	float timer = 0;
	double lastShotTime = Time::NEVER;
	// The last cannon whose room was announced.
	int announcedWeaponId = 0;
};
}
