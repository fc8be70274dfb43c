// How special fish and bosses are announced before they swim in.
#pragma once

#include "client/fish/effects/FishShow.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/places/TableSpot.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
// A banner with the fish's name and picture, above everything at the table. The banner waits for shows and notices to end, and is
// dropped if the fish is no news by then.
class GameEffectEnter : public TableShow, public FishShow {
public:
	void Begin(const FishBorn &fish) override;
	// Removes the banner, which would cover the menu.
	void OnMenu();

protected:
	// Waits until the table has room for the announcement.
	void AnnounceWhenFree();
	// Whether the fish is still to be announced.
	virtual bool IsDue() const;
	// Whether the fish waits outside for the end of a freeze.
	virtual bool IsHeldBack() const;
	// Announces the fish: by a banner, or by an entrance of its own.
	virtual void _BossComingEffect();
	// Plays the boss's own entrance in place of the banner.
	Ref<Node> PlayEntrance(const char *name, float seconds);
	// Keeps the boss's name in the entrance off the player's own sums. Great wins wait while it can be read.
	void KeepNameReadable(Ref<Node> entrance);
	void ShowBanner();
	void PlayEnterSound();

private:
	void AnnounceIfDue();
	// The banner stands until the boss has been seen with his name. It makes way for the player's own catches and shows.
	Routine KeepBanner();
	// Moves the banner off the player's own catch. False without a free place.
	bool MoveOffOwnWin();
	// Whether all of the boss has come into the picture.
	bool IsWholeInScreen() const;
	// What the boss will fill on the screen while the banner is there, step by step.
	std::vector<TableSpot> WayOfBoss() const;
	// Whether the boss has reached letters there.
	bool IsBossAt(Vec2 at) const;
	// Places for the banner, a little to the side to which the boss swims.
	std::vector<Vec2> PlacesAwayFromBoss() const;
	// The place where the boss comes last, and the banner covers least of others.
	Vec2 ReservePlace();

	Ref<Node> banner;
};

// The same "Boss coming" for all bosses.
class GameEffectBossComing : public Component {
public:
	void OnStart() override;

	Ref<Image> img;
};
}
