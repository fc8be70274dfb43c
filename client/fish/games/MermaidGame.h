// The small game of the mermaid: twelve coins are turned over, until the witch has been found twice.
#pragma once

#include "MiniGame.h"

namespace Rivu {
class FlyingCoins;
class RollingNumber;

class MermaidCoin : public Component {
public:
	void OnBtnCoin();
	void PlayMermaid(int64_t win);
	void PlayCoin(int64_t win);
	// The witch breaks a heart, once for each coin.
	void PlayWitch();

	int idx = 0;
	Ref<Animator> ani;
	Ref<LabelBase> textReward;

private:
	void Show(const char *state, const char *sound, int64_t win);
	void BreakHeart();

	bool isBreak = false;
};

class MermaidInk : public Component {
public:
	Ref<Animator> ani;
};

class MermaidHeartBreak : public Component {
public:
	Ref<Animator> ani;
};

class MermaidGame : public MiniGame {
public:
	void OnStart() override;
	void OnDisable() override;
	void OnDrawn(Args args);
	void OnBreakHeart(Args args);

	// The coins to turn, in rows of four.
	List<Ref<MermaidCoin>> coins;
	Ref<RollingNumber> textScore;
	Ref<MermaidHeartBreak> heart1, heart2;

private:
	bool IsFlipped(int index) const { return std::ranges::find(_coinFliped, index) != _coinFliped.end(); }
	Routine Shimmer();
	void FlyCoinsFrom(Ref<Node> coin);
	void RollScore();
	void ShowEnd();
	void ShowOthers();
	void ShowWin() { ShowTotalWin(curScore); }

	std::vector<int> _coinFliped;
	int64_t curScore = 0;
	bool isEnd = false;
	int heartNum = 0;
	// The first heart has broken.
	bool isHeartBreakEnd = false;
};

// Ten coins that fly from a turned coin to the score.
class XiaoGeiMuGoldFly : public Component {
public:
	void OnStart() override;

	Ref<FlyingCoins> coin;
	Vec2 ptFrom, desPos;
};
}
