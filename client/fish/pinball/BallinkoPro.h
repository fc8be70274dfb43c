#pragma once

#include "BallinkoBall.h"
#include "BallinkoBoard.h"

namespace Rivu {
// Adds three prizes that hits fill up. The one in the middle releases extra balls.
class BallinkoPro : public BallinkoBoard {
public:
	// Shows the state of the model.
	void InitView();
	void OnBought();
	// Demonstrates a fall with a transparent ball when the player hesitates.
	void AutoPlayBallPath();

	// What the first two prizes pay.
	Ref<Image> reward1, reward2;
	Ref<Label> labReward1, labReward2;
	Ref<BallinkoProCenter> center;
	Ref<BallinkoBall> ballinkoBall1, ballinkoBall2, ballinkoBall3;

protected:
	int BallsLeft() const override;
	void SendRequest(int slot) override;
	std::vector<Ball> BookPrizes(const MsgBallinkoReward &result) override;
	Routine Celebrate() override;
	void OnCollision(const CollisionEvent &collision) override;
	void OnLanded() override;
	void RestartHint(bool canDrop) override;

private:
	// How far each prize is filled.
	using Hits = std::array<int, BallinkoProGame::PRIZE_COUNT>;

	// What a drop has changed, shown when all its balls have landed.
	struct Outcome {
		std::vector<Rewards> filledPrizes{};
		// Prizes start again from zero once they have paid.
		Hits hits;
	};

	void HintAgain() { RestartHint(true); }
	void ShowHits(const Hits &hits);
	Ref<BallinkoBall> PrizeBall(int i) const { return std::array{ballinkoBall1, ballinkoBall2, ballinkoBall3}[i]; }

	std::optional<Outcome> outcome;
	Ref<Node> hintBall;
};
}
