// The pinball boards. The server decides each fall; a board plays the recorded falls, several at once if needed, and a ball's
// winnings reach the wallet when it lands.
#pragma once

#include "BallFall.h"
#include "Ballinko.h"
#include "client/net/PendingRequest.h"
#include "client/ui/widgets/CountUpLabel.h"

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
	void OnDrop(const Obj<MsgBallinkoReward> &reward);

	// Zooms in while balls fall.
	Ref<Node> board;
	// Each falling ball is a copy of it.
	Ref<Node> ball;
	// Visible when the player can drop a ball.
	Ref<Node> arrow;
	SharedList<Ref<BallinkoButton>> ballinkoButtons;
	// The rows of pegs.
	SharedList<Ref<Node>> lines;
	SharedList<Ref<Node>> buckets;
	SharedList<Ref<Label>> bucketTexts;
	Ref<CountUpLabel> textGold;
	Ref<Label> textBall;

protected:
	// A ball on its way.
	struct Ball {
		// nullptr after it has landed.
		Ref<Node> node;
		int slot = 0, bucket = 0;
		BallFall fall;
		// The coins that it wins, held back until it lands.
		Rewards rewards;

		int64_t Coins() const { return rewards.At(0)._count; }
	};

	virtual int BallsLeft() const = 0;
	virtual void SendRequest(int slot) = 0;
	// Books what a drop pays besides its ball, and holds it back until the player sees it. Returns the balls that fall after the first.
	virtual std::vector<Ball> BookPrizes(const MsgBallinkoReward &) { return {}; }
	virtual Routine Celebrate() { co_return; }
	virtual void OnCollision(const CollisionEvent &collision);
	// All balls of a drop have landed.
	virtual void OnLanded() {}
	// The player has just acted, or a drop is over: the wait for a hint begins anew if another ball can be dropped.
	virtual void RestartHint(bool /*canDrop*/) {}

	void ShowState(const BallinkoGame &game);
	// Makes a ball, and books the coins that it wins. `path` is the record of its fall.
	Ball BookBall(const Text &path, int slot, int bucket, int64_t coins);

private:
	// READY waits for the player. PAUSED is before, between and after the falls of a drop.
	enum Phase { READY, PAUSED, FALLING };

	Vec2 PositionOf(Ref<Node> part) const;
	bool CanDrop() const { return BallsLeft() > 0 && phase == READY && !request.IsPending(); }
	// Shows the arrow while the player can drop a ball, and a hint if that takes long.
	void InviteToDrop();

	Routine RequestBall(int slot);
	// Plays one waiting result after the other, then invites to the next drop.
	Routine PlayResults();
	Routine PlayResult(Obj<MsgBallinkoReward> result);
	Routine DropBalls();
	// A tap ends the pause.
	Routine Pause(float seconds);
	void Move(Ball &ball);
	void Land(Ball &ball);
	void RollCoins(int64_t coins);

	std::vector<Ref<Node>> pegs;
	// The balls that fall at the same time.
	std::vector<Ball> balls;
	// The current moment of their records.
	float frame = 0;
	Phase phase = READY;
	// The player has tapped, to see the result sooner.
	bool isSpedUp = false;
	// Answers that are still to be played: some arrive while balls fall.
	std::deque<Obj<MsgBallinkoReward>> waitingResults;
	PendingRequest request;
};

// The board of the normal game.
class BallinkoNormal : public BallinkoBoard {
public:
	void OnStart() override;

protected:
	int BallsLeft() const override;
	void SendRequest(int slot) override;
};
}
