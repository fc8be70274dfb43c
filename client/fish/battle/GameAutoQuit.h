// Small things beside the table.
#pragma once

#include "Component.h"

namespace Rivu {
// Whoever has not touched the screen for ten minutes makes room for others. The last seconds are counted.
class GameAutoQuit : public Component {
public:
	void OnStart() override { CallEvery(&GameAutoQuit::Tick, 1, 1); }
	void OnFrame() override;

	Ref<Node> tipsNode;
	Ref<Lettering> tipsSecond;

private:
	static constexpr int PATIENCE = 600, LAST = 10;

	void Tick();
	void Reset();

	int seconds = PATIENCE;
};

// The room's music, and above it that of what happens there, for as long as it does.
class GameMusic : public Component {
public:
	void OnEnable() override;
	void OnTableInfo(Args);
	void OnTrackComing(Args args);
	void OnSpecialBegin(Args args);
	void OnSpecialEnd(Args args);

private:
	void Play();

	// The first one is heard.
	std::deque<Text> musics;
	Text currMusic;
};

// A mark at each seat whose player has no coins left.
class Bankrupt : public Component {
public:
	void OnStart() override;
	void OnBankrupt(Args args);
	void OnPlayerEnter(Args args);
	void OnPlayerLeave(Args args);
	void OnGoldChange(Args args);

	// By the places on the screen.
	List<Ref<Node>> bps;

private:
	Ref<Node> MarkOf(int seatId) const;
	void Pop(int seatId);
};
}
