// How special fish and bosses are announced before they swim in.
#pragma once

#include "client/fish/effects/FishShow.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// A banner with the boss and his name on the dark table, which is gone before he swims in. It waits for shows and notices to end, and is
// dropped if the boss has come by then.
class GameEffectEnter : public TableShow, public FishShow {
public:
	void Begin(const FishBorn &fish) override;
	// Removes the banner, which would cover the menu.
	void OnMenu();

protected:
	// Waits until the table has room for the announcement.
	void AnnounceWhenFree();
	// Whether the boss is still to be announced.
	virtual bool IsDue() const;
	// Whether the boss waits outside for the end of a freeze.
	virtual bool IsHeldBack() const;
	// Announces the boss: by a banner, or by an entrance of his own.
	virtual void _BossComingEffect();
	// Plays the boss's own entrance in place of the banner.
	Ref<Node> PlayEntrance(const char *name);
	// Lays the entrance's night behind all that the player wins, whose sums keep clear of the boss and his name. Others' panels hide.
	void TakeTable(Ref<Node> entrance);
	void ShowBanner();
	// Lets the boss and his name fill a high screen, too.
	static void GrowOnTablet(Ref<Node> entrance);
	void PlayEnterSound();

	// The dark behind the boss who is announced.
	Ref<Node> night;

private:
	void AnnounceIfDue();

	Ref<Node> banner;
};

// The same "Boss coming" for all bosses.
class GameEffectBossComing : public Component {
public:
	void OnStart() override;

	Ref<Image> img;
};
}
