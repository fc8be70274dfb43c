// The small game of the mermaid: twelve coins are turned over, until the witch has been found twice.
#pragma once

#include "MiniGame.h"
#include "XiaoGeiMu.h"

namespace Rivu {
class CountUpLabel;

// A coin to turn over: it hides coins, the mermaid or the witch.
class MermaidCoin : public Component {
public:
	void OnBtnCoin();
	void PlayMermaid(int64_t win);
	void PlayCoin(int64_t win);
	// The witch breaks a heart.
	void PlayWitch();
	// Called by the witch's clip.
	void BreakHeart();

	int idx = 0;
	Ref<Animator> ani;
	Ref<LabelBase> textReward;

private:
	void Show(const char *state, const char *sound, int64_t win);
};

// The ink that the witch throws at a heart.
class MermaidInk : public Component {
public:
	Ref<Animator> ani;
};

// One of the two hearts. The game ends when both are broken.
class MermaidHeartBreak : public Component {
public:
	Ref<Animator> ani;
};

// The window with the coins, the hearts and the score.
class MermaidGame : public MiniGame {
public:
	void OnStart() override;
	void OnDisable() override;
	void OnDrawn(const CardDrawn &drawn);
	void OnBreakHeart(int coin);

	// The coins to turn, in rows of four.
	SharedList<Ref<MermaidCoin>> coins;
	Ref<CountUpLabel> textScore;
	Ref<MermaidHeartBreak> heart1, heart2;

private:
	bool IsFlipped(int index) const { return std::ranges::find(_coinFliped, index) != _coinFliped.end(); }
	Routine Shimmer();
	void FlyCoinsFrom(Ref<Node> coin);
	void RollScore();
	void ShowEnd();
	void ShowOthers();
	void ShowWin() { ShowTotalWin(curScore); }

	// The places of the turned coins.
	std::vector<int> _coinFliped;
	// The coins so far.
	int64_t curScore = 0;
	bool isEnd = false;
	// How many hearts the witch has aimed at.
	int heartNum = 0;
	// The first heart has broken.
	bool isHeartBreakEnd = false;
};

// Ten coins that fly from a turned coin to the score.
class XiaoGeiMuGoldFly : public Component {
public:
	void Fly(Vec2 from, Vec2 to);
};
}
