#pragma once

#include "client/core/SkillId.h"
#include "client/fish/effects/TableShow.h"
#include "client/fish/table/WeaponEvents.h"
#include "client/player/PlayerEvents.h"

namespace Rivu {
// A caught fish that brings a weapon: a crab, the golden palm, the dragon plate.
struct WeaponFish {
	// The seat that has caught it.
	int seatId = 0;
	int fishId = 0, fishResId = 0;
	// The place of the catch on the screen.
	Vec2 at = {};
};

// The win at the end of a show.
struct HeldWin {
	int64_t coins = 0;
	// The number under which Wallet holds the coins back.
	int holdId = 0;
};

// The common parts of special weapons: the title over the cannon, and the wheel with the win. An AimedWeapon also waits for the player's
// tap.
class WeaponShow : public TableShow {
public:
	// Removes the player's title and wheel. The rest plays on.
	virtual void OnPlayerLeave(const PlayerLeft &player);

protected:
	static constexpr Vec2 TITLE_SIZE{312, 84};
	// From the middle of a neighbour's title to his name.
	static constexpr float NAME_DISTANCE = 50;

	bool SumsUpCatches() const override { return bool(titlePanel); }
	void Begin(int newSeatId, SkillId::Id newSkillId);
	// Begins the show of the weapon that this kind of fish brings.
	void BeginFor(const WeaponFish &fish);
	void SetWin(const HeldWin &win);
	// Some messages name only the seat, so weapons of the same kind take turns there, and those of neighbours at the whole table: their
	// bursts and sums can be told apart. False while another one is at work.
	bool TakeTurn();
	// Whether a message about the seat's weapon of this kind is for this one.
	bool HasTurn() const { return turn == Turn::NOW; }

	// The show has one end, which the next call replaces.
	void EndIn(float seconds) { CallOnceIn(&WeaponShow::RemoveShow, seconds); }

	// Ends the show if the server's total does not come.
	void AwaitTotal(float maxSeconds)
	{
		if(turn != Turn::OVER)
			EndIn(maxSeconds);
	}

	// The area that something there would cover of bosses in the next seconds: of those who swim, and of those who have been caught and
	// wait for the end of this show.
	static float CoveredBosses(Vec2 at, Vec2 size, double seconds);
	// Plays an explosion and shakes the table.
	void Burst(Vec2 at);
	// `inward` is the distance from the seat.
	void ShowTitle(const Text &name, float inward = 175);
	// Over the cannon.
	void PlaceTitle(float inward);
	// Where the player's title lies while his weapon has the table, below what it does in the water.
	Vec2 FootOfTable() const;
	void LayTitleAtFoot();
	void ShowNeighboursTitle();
	// The title comes with its first coins.
	void ShowTitleLater();
	// Hides a title that has only a name to show. It comes back with the first coins.
	void FoldTitle();
	void HideTitle();
	// Keeps the title in front of flights and explosions.
	void RaiseTitle();
	// Adds to the win so far, in place of the name.
	void AddToSum(int64_t coins);
	// Shows the total in the title, until the wheel replaces it.
	void ShowTotal(const HeldWin &total);
	// Replaces the title by a wheel with the total. A neighbour's title keeps it, and the show ends when everybody has read it.
	void ShowWheel(const Text &name);

	SkillId::Id skillId = SkillId::NONE;
	// The title over the cannon.
	Ref<Node> titlePanel;

private:
	// OVER: the server has sent the total.
	enum class Turn { NOT_YET, NOW, OVER };

	void RemoveShow() { Destroy(node); }
	// Whether another weapon of this kind is in use, so that this one has to wait.
	bool IsSameAtWork() const;
	void UnfoldTitle();
	void LayTitleBelowBosses();
	void CountUpTo(int64_t coins);
	// The title's scale while it is not folded: it does not shrink with the show.
	float TitleScale() const;

	Turn turn = Turn::NOT_YET;
	bool isTitleFolded = false;
	// How much smaller the title is at the foot of a narrow table.
	float footScale = 1;
	// The sum of all calls of AddToSum.
	int64_t sumSoFar = 0;
	// The wheel that replaces the title.
	Ref<Node> turntableGo;
};
}
