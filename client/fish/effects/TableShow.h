#pragma once

#include "FishNode.h"
#include "GActionManager.h"
#include "TableSender.h"
#include "TableShake.h"

namespace Rivu {
// What plays out above the whole table for one seat: a special weapon, or a boss that it has caught. Its steps have their
// times, its pictures lie below it, and with it goes all that it has taken.
class TableShow : public Component {
public:
	void OnDisable() override;
	int seatId = 0;
	// His place on the screen.
	int relativeSeat = 1;
	int fishId = 0, fishResId = 0;
	int64_t gain = 0;
	// The boss that the own player has caught, in his show.
	static inline Ref<Node> ownBoss;
	// What the own wallet waits for.
	int evtId = 0;
	// Small, and at his seat.
	bool IsAside() const { return node->localScale.x < 1; }

protected:
	// With his face at its left, and the round at its right.
	static constexpr Vec2 PANEL{430, 112}, SIDES{200, 0};
	// Where who is beaten stands.
	static constexpr Vec2 HIM{0, 90};
	void SetSeat(int seatId);
	// This client plays it, and tells the server what it has hit: for the own seat, and for robots that it plays.
	bool IsOurs() const;
	// A step of its timetable, unless the show is over by then.
	template <class F> void After(float seconds, F step) { RunAction(node, Sequence({DelayTime(seconds), CallFunc({this, std::move(step)})})); }

	Ref<Node> Load(const Text &name, Vec2 at = {}, float life = 0);
	// Where it counts what it brings; shows at the same time have different places.
	Vec2 PanelPoint() const;
	Vec2 PanelSize() const { return PANEL * Size(); }
	// Of what it says.
	float Size() const;
	// The own one plays on the stage. Another's is small, at his seat, and leaves the middle to those who play on, and so is one
	// that finds the stage taken. What it says is as large as ever.
	void TakeStage();
	// What still tells of earlier catches, and what the same shots have brought.
	void ClearAway();
	// All that he has seen is over: what he has won is told now.
	void LeaveStage();
	// What has counted makes room for what is told now.
	void EndCount(Ref<Node> counted);
	// The great sum, in place of what has counted it. It counts once more, or stands there whole.
	void BigWin(Ref<Node> counted, bool isWhole = false);
	// Until then the small ones cheer, and coins spring out of whom he has beaten.
	Ref<Node> Cheer(const Text &picture, int fishResId);
	// Of a "boss_himself".
	static void Dress(Ref<Node> him, const Text &picture, int fishResId);
	// Behind all that the show has, and above the fish.
	Ref<Node> Darken(const Text &mask);
	void Fade(Ref<Node> part, float wait, float seconds);
	Vec2 Within(Vec2 screen) const;
	// What plays all over the table does so in a bubble then, and the own one between the columns of buttons.
	void KeepWithin(Ref<Node> scene);
	// From wherever it was caught to the middle of the show, and as large as the rest of it.
	Obj<GAction> ToStage(float seconds, Vec2 at = {}, float larger = 1) const;
	// Softly when it is another's.
	void PlaySound(const Text &name) const;
	// Moves the table, and hardly when it is another's.
	void Shake(float seconds, float strength) const;
	void ShakeStrongly() const;
	void Swing(std::initializer_list<TableShake::Size> sizes) const;
	// As large as it may be.
	void SignPanel(Ref<Node> panel) const;
	void Narrow(Ref<Node> panel) const;
	Ref<FishNode> TakeFish(int fishId);
	NetSender::Fishes FishesAround(Vec2 pt, float radius, float interval) const;
	// What he has been paid is seen when the show says so. Who leaves before, or loses the connection, hears of it where he comes to.
	void HoldGain(int evtId) { HoldAll({evtId}); }
	// The coins among it are his gain.
	void HoldAll(const std::vector<int> &evtIds);
	void ReleaseGain();

	Ref<FishNode> taken;

private:
	void Leave();

	Routine ThrowCoins();

	// The table is darker around the stage.
	Ref<Node> stageLight, cheering, room;
};
}
