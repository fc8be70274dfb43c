#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The music of a scene. Events in the scene can play their own music above it until they end; then it goes on where it stopped.
class LobbyMusic : public Component {
public:
	void OnEnable() override;
	void OnDisable() override { StorePosition(); }
	void OnSpecialBegin(const Text &music);
	void OnSpecialEnd(Args args);

protected:
	virtual Text MusicName() const { return "bg_lobby"; }
	void Play();

	// The pieces to play; the first one plays.
	std::deque<Text> musics;

private:
	void StorePosition();

	Text currMusic;
	// The seconds at which pieces above the scene's own were interrupted, while they still wait to go on.
	std::map<Text, float> interrupted;
	// The seconds at which the scenes' own pieces were interrupted, by clip.
	static inline PerPlayer<std::map<Text, float>> positions;
};

// Music above the scene's own, until its node is destroyed:
//
//     node->Add<SpecialMusic>()->Play("activity_free_coin_bgm");
class SpecialMusic : public Component {
public:
	void Play(const Text &name);
	void OnDestroy() override;

private:
	Text music;
};
}
