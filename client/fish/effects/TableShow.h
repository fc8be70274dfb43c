#pragma once

#include "ScoreEffects.h"
#include "TableShake.h"
#include "client/actions/GActionManager.h"
#include "client/core/Owned.h"
#include "client/fish/fishes/FishNode.h"
#include "client/fish/places/LiveRefs.h"
#include "client/fish/places/TableSpot.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableSender.h"

namespace Rivu {
// A show above the table for one seat: a special weapon, or a boss that the seat has caught. A fish that the show has taken leaves with it,
// and so do its coins: they are added to the displayed balance.
class TableShow : public Component {
public:
	void OnDisable() override;
	// Whether the show is small and stands at its seat.
	bool IsInBubble() const { return isInBubble; }
	// Whether a show at that seat sums up its catches. No other sum is needed then.
	static bool IsCounting(int seatId);

	// The shows of the bosses that the player has caught: one that runs, and others that wait for its end.
	static const std::vector<Ref<TableShow>> &OwnBosses() { return ownBosses.All(); }
	// Whether what the show does in the water has to hide: that of neighbours does while the player's own show has the table.
	virtual bool IsWaterHidden() const;
	// Tells the sum of a neighbour's hidden weapon at his cannon, as soon as it is known.
	void TellIfHidden();
	// Whether the show waits for the end of an earlier one.
	bool IsWaiting() const { return caughtFish && caughtFish->isWaiting(); }

	Owned<int, TableShow> seatId = 0;
	Owned<int, TableShow> fishId = 0, fishResId = 0;

protected:
	static constexpr Vec2 PANEL_SIZE{470, 124};
	// The extra width for the boss's face and the round.
	static constexpr Vec2 PANEL_MARGIN{200, 0};
	// Place of the beaten boss.
	static constexpr Vec2 BOSS_PLACE{0, 90};

	void SetSeat(int newSeatId);
	void SetFish(int newFishId, int newFishResId);
	virtual bool SumsUpCatches() const { return false; }
	// The template of the land in which the boss lives, if he has one.
	Text LandName() const;
	bool IsOwn() const;
	// Where the seat lies on the screen.
	Position::RelativeSeat RelativeSeat() const { return Position::GetRelativeSeat(seatId); }
	// Whether this client controls the seat and reports the show's hits: the player's own seat, and its robots.
	bool ReportsHits() const;

	// Runs a step later, unless the show is over by then.
	template <class F> void After(float seconds, F step)
	{
		RunAction(node, Sequence({DelayTime(seconds), CallFunc(this, std::move(step))}));
	}

	// Removes the part after `seconds`, else with the show.
	Ref<Node> Load(const Text &name, Vec2 at = {}, std::optional<float> seconds = {});
	// Loads a panel that counts the win, in the size of the seat's panels. Another player's panel is silver.
	Ref<Node> LoadPanel(const Text &name, Vec2 at = {}, std::optional<float> seconds = {});
	// Reserves a place for that panel: a different one for each show.
	Vec2 ReservePanelPlace();
	Vec2 PanelSize() const { return PANEL_SIZE * ScaleForSeat(); }
	// Scale of the show's panels.
	float ScaleForSeat() const;

	// The player's own great shows come one after another, each to its end. False for one that has to wait.
	bool IsItsTurn() const;
	// Waits for that turn, but not for ever: a show that is still not due plays in a bubble. The caught fish stays where it is, behind
	// the show before.
	Routine AwaitTurn(int caughtFishId, float maxSeconds = 60);
	// Takes the stage for the player's own show if it is free. Other shows, and those of other players, play in a bubble at their seat.
	// Panels do not shrink with the show.
	void EnterStageOrBubble();
	// Behind this show lies only what weapons do in the water.
	void LayBehindEffects();
	// For a show that strikes the fish: they stay in sight, in the dusk.
	void KeepFishInSight();
	// What another player's weapon does happens in the water: behind bosses, before all other fish.
	void LayInWater(Ref<Node> part);
	// Fire and its coins never cover a boss who swims on: he would seem to be beaten.
	void LayFire(Ref<Node> fire);
	// Removes what is left of earlier catches, and for a moment what the same shots still bring.
	void ClearEarlierWins();
	// Two neighbours' weapons at a time are enough: a third one is hidden.
	void HideAsThird();
	// Makes the show invisible. It still reports its hits to the server. By default this takes a little longer than WinPanelPlaces needs to
	// bring a panel back into sight, which may have just begun.
	void HideShow(float fadeSeconds = 0.45f);
	// Frees the stage for the win.
	void LeaveStage();
	// Frees the stage, and fades out the panel with the sum.
	void EndCount(Ref<Node> countingPanel);
	// Replaces the panel, which has counted to the whole gain, by the window of a big win.
	void BigWin(Ref<Node> countingPanel);

	// Small animals cheer, and coins spring out of the beaten boss.
	Ref<Node> ShowCheering(const Text &picture, int kind);
	bool IsCheered() const { return bool(cheering); }
	// Loads a mask behind the whole show, and above the fish.
	Ref<Node> Darken(const Text &maskName);

	struct Fading {
		float wait = 0, seconds;
	};

	void FadeAndRemove(Ref<Node> part, Fading fading);
	// The point of the show that lies at this point of the screen.
	Vec2 FromScreen(Vec2 screen) const;
	// Keeps a wide scene within the bubble of a small show, or on the stage between the buttons.
	void FitToStage(Ref<Node> scene);
	// Scenery fills the whole stage: nobody comes out of the dark at its sides.
	void OpenStage();
	// Leaves only the figures of such a scene: a land has its own light.
	static void HideLights(Ref<Node> scene);
	// Moves a caught fish to its place in the show, at the show's scale.
	Obj<GAction> MoveToStage(float seconds, Vec2 at = {}, float scale = 1) const;

	// Plays a sound: softly for another player's show.
	void PlaySound(const Text &name) const;
	// Shakes the table: only slightly for another player's show.
	void Shake(TableShake::Shock shock);
	void ShakeStrongly();
	void SwingTable(std::initializer_list<TableShake::ScaleStep> sizes);

	// Leaves only the sum of a panel: the bubble shows the boss, and the cannon the owner.
	void NarrowPanel(Ref<Node> panel);

	// Takes the caught fish over from the table. Null if it has gone.
	Ref<FishNode> TakeOverFish(int id);

	// Small fish in a square, about `interval` apart from each other.
	struct Square {
		Vec2 middle{};
		// Half the width of the square.
		float radius;
		float interval;
	};

	NetSender::Fishes FishesIn(Square square) const;

	// From now on the show has these holds, until it releases them. A player who leaves before, or loses the connection, sees the rewards
	// in the next scene. Coins among them set `holdId`.
	void TakeOverHolds(const std::vector<int> &holdIds);
	void TakeOverHolds(int id) { TakeOverHolds(std::vector<int>{id}); }
	void ReleaseGain();

	// The player has caught this boss.
	void BecomeOwnBoss() { ownBosses.Add(this); }

	int64_t gain = 0;
	// Id of the player's held-back coins.
	int holdId = 0;
	// The fish that the show has taken over.
	Ref<FishNode> caughtFish;
	// Holds the parts that lie below bosses.
	Ref<Node> water;

private:
	void LayBelowBosses(Ref<Node> part);
	// `body` is what the fish fills of the screen.
	void ComeIntoView(const TableSpot &body);
	void EnterStage();
	void EnterBubble();
	// Reserves the panel's place on the stage.
	Vec2 ReservePanelOnStage();
	Routine ThrowCoins();

	static inline LiveRefs<TableShow> ownBosses;
	bool isInBubble = false;
	bool isHiddenAsThird = false;
	bool isStageOpen = false;
	// Darkens the table around the stage.
	Ref<Node> stageLight;
	// The effect of ShowCheering.
	Ref<Node> cheering;
	// Holds scenes that are too wide for the place.
	Ref<Node> sceneFrame;
};
}
