// The pinball boards. The server decides each fall; a board plays the recorded falls, several at once if needed, and a ball's
// winnings reach the wallet when it lands.
#pragma once

#include "BallTrack.h"
#include "Ballinko.h"
#include "client/net/PendingRequest.h"
#include "client/ui/widgets/RollingNumber.h"

namespace Rivu {
// A slot to drop a ball from.
class BallinkoButton : public Component {
public:
	void PlayEffectSelect();
	void PlayEffectShowNum();
	void SetDefault();

	Ref<Animator> ani;
};

// The common base of both boards.
class BallinkoBoard : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnTab(int slot);
	void OnBtnClose();
	void OnDrop(Args args);

	// Zooms in while balls fall.
	Ref<Node> board;
	// Each falling ball is a copy of it.
	Ref<Node> ball;
	// Visible when the player can drop a ball.
	Ref<Node> arrow;
	List<Ref<BallinkoButton>> ballinkoButtons;
	// The rows of pegs.
	List<Ref<Node>> lines;
	List<Ref<Node>> buckets;
	List<Ref<Label>> bucketTexts;
	Ref<RollingNumber> textGold;
	Ref<Label> textBall;

protected:
	// Records play at twice the speed.
	static constexpr float FRAME_SECONDS = BallTrack::FRAME_SECONDS / 2;

	struct Fall {
		// nullptr after the ball has landed.
		Ref<Node> ball;
		int32_t slot = 0, bucket = 0;
		// The coins that the ball wins.
		Rewards rewards = {};
		int64_t Coins() const { return rewards.At(0)._count; }
		// The collisions that are still to come, in the order of time.
		std::vector<Obj<CollisionEvent>> collisions = {};
		size_t nextCollision = 0;
		// The ball's places, one for each frame of the record.
		std::vector<Vec2> positions = {};
	};

	virtual int32_t BallsLeft() const = 0;
	virtual void SendRequest(int slot) = 0;
	// Books what a drop pays besides its ball, and holds it back until the player sees it. Returns the balls that fall after the first.
	virtual std::vector<Fall> BookPrizes(const MsgBallinkoReward &) { return {}; }
	virtual Routine Celebrate() { co_return; }
	virtual void OnCollision(const CollisionEvent &collision);
	// All balls of a drop have landed.
	virtual void OnLanded() {}
	// The player has just acted, or a drop is over: the wait for a hint begins anew if another ball can be dropped.
	virtual void RestartHint(bool /*canDrop*/) {}

	static std::vector<Vec2> PositionsOf(const BallTrack &track);
	// The ball's position at a moment of the record: between two frames the ball moves straight.
	static Vec2 PositionAt(const std::vector<Vec2> &positions, float frame);
	void ShowState(const BallinkoGame &game);
	// Books the coins of a fall, and holds them back until its ball lands. `path` is the record of its way.
	Fall BookFall(const Text &path, int32_t slot, int32_t bucket, int64_t coins);

private:
	// READY waits for the player. PAUSED is before, between and after the falls of one drop.
	enum Phase { READY, PAUSED, FALLING };

	// Makes the ball, and reads its way.
	Fall MakeFall(const Text &path, int32_t slot, int32_t bucket) const;
	Vec2 PositionOf(Ref<Node> part) const;
	bool CanDrop() const { return BallsLeft() > 0 && phase == READY && !request.IsPending(); }
	// Shows the arrow while the player can drop a ball, and a hint if that takes long.
	void InviteToDrop();

	Routine RequestBall(int slot);
	Routine PlayResult(Obj<MsgBallinkoReward> result);
	Routine DropBalls();
	// A tap ends the pause.
	Routine Pause(float seconds);
	void MoveBall(Fall &fall);
	void ShowPrize(Fall &fall);
	void RollCoins(int64_t coins);

	std::vector<Ref<Node>> pegs;
	std::vector<Fall> falls;
	// The current position in the records.
	float frame = 0;
	Phase phase = READY;
	// The player has tapped, to see the result sooner.
	bool isSpedUp = false;
	// Answers that arrive while balls fall; they are played afterwards.
	std::deque<Obj<MsgBallinkoReward>> waitingResults;
	PendingRequest request;
};

// The board of the normal game.
class BallinkoNormal : public BallinkoBoard {
public:
	void OnStart() override;

protected:
	int32_t BallsLeft() const override;
	void SendRequest(int slot) override;
};
}
