// The boards of the pinball. The server has decided each fall; a board lets its balls run as recorded, any number at once,
// and what a ball has won reaches the wallet when it lands.
#pragma once

#include "BallTrack.h"
#include "BallinkoBall.h"
#include "PendingRequest.h"
#include "BallinkoMessages.h"
#include "RollingNumber.h"

namespace Rivu {
// Where a ball is let go.
class BallinkoButton : public Component {
public:
	void PlayEffectSelect();
	void PlayEffectShowNum();
	void SetDefault();

	Ref<Animator> ani;
};

class BallinkoBoard : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnBtnTab(int slot);
	void OnBtnClose();
	void OnDrop(Args args);

	// It comes nearer while balls fall, which are copies of one.
	Ref<Node> board, ball;
	// What tells that it is the player's turn.
	Ref<Node> arrow;
	List<Ref<BallinkoButton>> ballinkoButtons;
	// The pegs, row by row.
	List<Ref<Node>> lines, buckets;
	List<Ref<Label>> bucketTexts;
	Ref<RollingNumber> textGold;
	Ref<Label> textBall;

protected:
	struct Fall {
		std::vector<Obj<CollisionEvent>> touches;
		std::vector<Vec2> way;
		// Gone when it has landed.
		Ref<Node> ball;
		int32_t start, bucket;
		int64_t coins;
		Rewards won;
		size_t touched = 0;
	};

	virtual int32_t BallsLeft() const = 0;
	virtual void Ask(int slot) = 0;
	// What falls after the first ball has landed.
	virtual std::vector<Fall> More(const MsgBallinkoReward &) { return {}; }
	virtual Routine Celebrate() { co_return; }
	virtual void Touch(const CollisionEvent &touch);
	virtual void OnLanded(const MsgBallinkoReward &) {}
	// It has become the player's turn, or is no more.
	virtual void OnTurn(bool) {}

	void ShowState(const List<int64_t> &prizes, int32_t balls, int64_t coins);
	Fall MakeFall(const Text &path, int32_t start, int32_t bucket, int64_t coins);

private:
	// Whether it is the player's turn.
	void Invite();

	Routine AskFor(int slot);
	Routine Play(Obj<MsgBallinkoReward> won);
	Routine Drop();
	// A tap ends it.
	Routine Pause(float seconds);
	void Move(Fall &fall);
	void Land(Fall &fall);

	std::vector<Ref<Node>> pegs;
	std::vector<Fall> falls;
	// Of the records; balls fall as long as they have some.
	float frame = 0;
	bool isFalling = false, isMoving = false, isHurrying = false;
	int64_t total = 0;
	// What has been answered while balls fall, falls after them.
	std::deque<Obj<MsgBallinkoReward>> next;
	PendingRequest answer;
};

class BallinkoNormal : public BallinkoBoard {
public:
	void OnStart() override;

protected:
	int32_t BallsLeft() const override;
	void Ask(int slot) override;
};

// With three prizes that hits fill up. The one in the middle lets more balls fall at once.
class BallinkoPro : public BallinkoBoard {
public:
	// As the model tells it.
	void InitView();
	void OnBought(Args);
	// The shadow of a ball shows whoever hesitates how one falls.
	void AutoPlayBallPath();

	Ref<Image> reward1, reward2;
	Ref<Label> labReward1, labReward2;
	Ref<BallinkoProCenter> center;
	Ref<BallinkoBall> ballinkoBall1, ballinkoBall2, ballinkoBall3;

protected:
	int32_t BallsLeft() const override;
	void Ask(int slot) override;
	std::vector<Fall> More(const MsgBallinkoReward &won) override;
	Routine Celebrate() override;
	void Touch(const CollisionEvent &touch) override;
	void OnLanded(const MsgBallinkoReward &won) override;
	void OnTurn(bool isOn) override;

private:
	void Hint() { OnTurn(true); }
	void SetHits(int32_t a, int32_t b, int32_t c);
	Ref<BallinkoBall> Prize(int i) const { return i ? i == 1 ? ballinkoBall2 : ballinkoBall3 : ballinkoBall1; }

	std::array<int32_t, 3> hits{};
	// What full prizes have paid, until all balls have landed.
	std::vector<Rewards> filled;
	Ref<Node> ghost;
};
}
