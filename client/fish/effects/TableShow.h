#pragma once

#include "FishNode.h"
#include "GActionManager.h"
#include "TableSender.h"
#include "TableShake.h"

namespace Rivu {
// A show above the table for one seat: a special weapon, or a boss that the seat has caught. A fish that the show has taken leaves
// with it.
class TableShow : public Component {
public:
	void OnDisable() override;

	int seatId = 0;
	int relativeSeat = 1;
	int fishId = 0, fishResId = 0;
	int64_t gain = 0;
	// The running show of the boss that the player has caught.
	static inline Ref<Node> ownBoss;
	// Id of the player's held-back coins.
	int evtId = 0;
	// Whether the show is small and stands at its seat.
	bool IsInBubble() const { return node->localScale.x < 1; }

protected:
	// Size of the panel, and extra width for the boss's face and the round.
	static constexpr Vec2 PANEL{430, 112}, PANEL_MARGIN{200, 0};
	// Place of the beaten boss.
	static constexpr Vec2 BOSS_PLACE{0, 90};
	void SetSeat(int seatId);
	// Whether this client controls the seat and reports the show's hits: the player's own seat, and its robots.
	bool ReportsHits() const;

	// Runs a step later, unless the show is over by then.
	template <class F> void After(float seconds, F step)
	{
		RunAction(node, Sequence({DelayTime(seconds), CallFunc(this, std::move(step))}));
	}

	// Removes the part after `seconds`; 0 leaves it to the end of the show.
	Ref<Node> Load(const Text &name, Vec2 at = {}, float seconds = 0);
	// Place of the panel that counts the payout, different for each show.
	Vec2 PanelPoint() const;
	Vec2 PanelSize() const { return PANEL * ScaleForSeat(); }
	// Scale of the show's panels.
	float ScaleForSeat() const;
	// The player's own show plays on the stage. It is small and stands at its seat when the stage is taken, like the shows of other
	// players. Panels do not shrink with the show.
	void ReserveStage();
	// Removes what is left of earlier catches, and of the same shots.
	void ClearAway();
	// Frees the stage for the payout.
	void ReleaseStage();
	// Frees the stage, and fades out the panel that has counted.
	void EndCount(Ref<Node> counted);
	// Replaces the counting panel. The big win counts up once more, or shows the whole amount.
	void BigWin(Ref<Node> counted, bool isWhole = false);
	// Small animals cheer, and coins spring out of the beaten boss.
	Ref<Node> Cheer(const Text &picture, int fishResId);
	// Sets the boss's picture in a "boss_himself" node.
	static void SetBossPicture(Ref<Node> boss, const Text &picture, int fishResId);
	// Loads a mask behind the whole show, and above the fish.
	Ref<Node> Darken(const Text &mask);
	void Fade(Ref<Node> part, float wait, float seconds);
	Vec2 FromScreen(Vec2 screen) const;
	// Keeps a wide scene within the bubble of a small show, or on the stage between the buttons.
	void FitToStage(Ref<Node> scene);
	// Moves a caught fish to its place in the show, at the show's scale.
	Obj<GAction> ToStage(float seconds, Vec2 at = {}, float scale = 1) const;
	// Plays a sound: softly for another player's show.
	void PlaySound(const Text &name) const;
	// Shakes the table: only slightly for another player's show.
	void Shake(TableShake::Shock shock) const;
	void ShakeStrongly() const;
	void SwingTable(std::initializer_list<TableShake::Size> sizes) const;
	// Scales the panel, and turns another player's panel silver.
	void StylePanel(Ref<Node> panel) const;
	void NarrowPanel(Ref<Node> panel) const;
	Ref<FishNode> TakeFish(int fishId);
	NetSender::Fishes FishesAround(Vec2 pt, float radius, float interval) const;
	// Holds the payout back until the show releases it. A player who leaves before, or loses the connection, sees it in the next scene.
	void HoldBack(int evtId) { HoldRewards({evtId}); }
	// Coins among these rewards set `evtId`.
	void HoldRewards(const std::vector<int> &evtIds);
	void ReleaseGain();

	Ref<FishNode> caughtFish;

private:
	// Takes the place on the stage for the panel that counts the payout.
	Vec2 ReservePanel() const;
	void FadeAway();
	Routine ThrowCoins();

	// `stageLight` darkens the table around the stage, `cheering` is what Cheer shows, `frame` holds scenes that are too wide.
	Ref<Node> stageLight, cheering, frame;
};

// Steps back while the player's own boss has his show: side buttons, which can still be pressed, and the wings behind the cannons.
class BackInShows : public Component {
public:
	void OnFrame() override;

	float alpha = 0.5f;

private:
	bool isBack = false;
};

// A column of side buttons goes away while a boss swims below it: taps there are shots at him.
class GivesWayToBoss : public Component {
public:
	void OnFrame() override;

	bool isRight = false;

private:
	bool isAway = false;
	float bossSeconds = 0;
};
}
