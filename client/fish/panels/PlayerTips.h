#pragma once

#include "client/fish/table/TableEvents.h"

namespace Rivu {
// A banner at the player's seat, with hints and the coins from upgrades.
class PlayerTips : public Component {
public:
	void OnStart() override;
	void OnPlayerFire(const PlayerFired &shot);
	void OnWeaponUpgrade(const CannonUpgraded &upgrade);
	void OnSpecialWeapon(const auto &weapon);
	void OnStrike(const auto &weapon);
	void OnSummon(const FishSummoned &summon);
	void OnFishInScreen(const FishEntered &entered);

	// Shows a hint that the player gets only once: a setting with the name of its text keeps that.
	static void ShowHintOnce(const char *textKey, std::function<bool()> isNeeded, std::function<void(Ref<Node>)> onShown = nullptr);
	// Whether the notice is the hint about lasers and bombs.
	static bool IsAboutSuperWeapons(Ref<Node> notice) { return notice && notice == superWeaponHint; }

	Ref<Node> bg;
	Ref<LabelBase> tips;
	// Tells that the cannon was upgraded.
	Ref<Node> unlock;
	// The cannon's new multiple.
	Ref<LabelBase> multiple;
	// The coins that the upgrade has brought.
	Ref<LabelBase> reward;

private:
	static constexpr int SHOTS_BEFORE_FIRST_HINT = 35, SHOTS_BETWEEN_HINTS = 70;
	// Until it is seen whether a boss has swum in.
	static constexpr float SECONDS_BETWEEN_LOOKS = 0.5f;

	enum Banner { HIDDEN, WEAPON_HINT, COINS };

	void HintAtButtons();
	// The hint goes as soon as it is no longer needed.
	void ShowHint(const char *textKey, std::function<bool()> isNeeded = nullptr, std::function<void(Ref<Node>)> onShown = nullptr);
	// Tells about the boss as soon as all of it can be seen.
	void ExplainBoss();
	void AnnounceBetterCannon(int weaponId);
	void SlideThrough();
	void HideBanner();

	Banner shown = HIDDEN;
	// The coins from the upgrades on the banner.
	int64_t upgradeCoins = 0;
	// The boss that came last.
	int bossId = 0;
	// The shots until the hint to aim at large fish; 0 when it is not to come.
	int shotsToFirstHint = 0;
	// These hints are still to come, one after each SHOTS_BETWEEN_HINTS.
	bool willTipsLock = false, willTipsSummon = false, willTipsSuperWeapon = false;
	int fireCount = 0;
	// A player who has summoned a fish needs no hint how to.
	bool hasSummoned = false;
	static inline Ref<Node> superWeaponHint;
};
}
