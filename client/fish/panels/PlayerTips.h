#pragma once

#include "client/core/PerPlayer.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A banner at the player's seat, with the coins from upgrades. After so many shots, hints tell new players of buttons that they have not
// used.
class PlayerTips : public Component {
public:
	void OnStart() override;
	void OnPlayerFire(const PlayerFired &shot);
	void OnCannonUpgraded(const CannonUpgraded &upgrade);
	void OnSummon(const FishSummoned &summon);

	// The hint to use the skill that takes this item, while it is shown.
	static Ref<Node> HintAbout(int itemId) { return itemId == hintedItemId ? skillHint : nullptr; }

	Ref<Node> bg;
	// The cannon's new multiple.
	Ref<LabelBase> multiple;
	// The coins that the upgrade has brought.
	Ref<LabelBase> reward;

private:
	static constexpr int SHOTS_BEFORE_FIRST_HINT = 35, SHOTS_BETWEEN_HINTS = 70;

	// The hint how to summon fish. A player who does so needs none, not even one that is shown already.
	enum class SummonHint { NOT_NEEDED, TO_COME, SHOWN };

	void HintAtButtons();
	static void HintAtSkill(const char *textKey, int itemId, std::function<bool()> isNeeded = nullptr);
	void AnnounceBetterCannon(int weaponId);
	void SlideThrough();
	Vec2 PlaceBesideFish(Vec2 wanted);
	void HideBanner();

	// The coins from the upgrades on the banner.
	int64_t upgradeCoins = 0;
	// The shots until the hint to aim at large fish; 0 when it is not to come.
	int shotsToFirstHint = 0;
	// Hints that are still to come, one after each SHOTS_BETWEEN_HINTS.
	bool willTipsLock = false, willTipsSuperWeapon = false;
	SummonHint summonHint = SummonHint::NOT_NEEDED;
	int fireCount = 0;
	static inline Ref<Node> skillHint;
	static inline PerPlayer<int> hintedItemId = 0;
};
}
