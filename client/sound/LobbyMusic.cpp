/*
 * Keeps a list of music in which the front piece plays and the others wait. OnEnable begins with
 * the scene's own piece; the events that SpecialMusic sends put a piece in front or remove it.
 * Play then stores where the old piece stopped and starts the new front from its own stored
 * position.
 */
#include "LobbyMusic.h"

#include "Audio.h"
#include "FmodSound.h"
#include "SlotsAudio.h"
#include "client/core/EventCenter.h"

using namespace std;

namespace Rivu {
void LobbyMusic::OnEnable()
{
	NS_SLOTS::SlotsAudio::StopMusic();
	// Otherwise Play would take the scene's piece for already running and not start it.
	currMusic.clear();
	musics = {MusicName()};
	Play();
}

void LobbyMusic::OnSpecialBegin(const Text &music)
{
	musics.push_front(music);
	Play();
}

void LobbyMusic::OnSpecialEnd(Args args)
{
	if(auto ended = ranges::find(musics, args.At(0).ToText()); ended != musics.end())
		musics.erase(ended);
	// Further arguments mean that another piece of music follows at once.
	if(args.Size() == 1)
		Play();
}

void LobbyMusic::Play()
{
	if(musics.empty() || musics.front() == currMusic)
		return;
	// Must run before currMusic changes, since the position is filed under the old name.
	StorePosition();
	// The next boss has its music from the beginning.
	erase_if(interrupted, [this](const auto &piece) { return !ranges::count(musics, piece.first); });
	currMusic = musics.front();
	Audio::Emitter music = Audio::PlayMusic(currMusic);
	// A piece without a stored position gets 0 and starts from the beginning.
	const float position = currMusic == MusicName() ? positions[currMusic] : interrupted[currMusic];
	if(music && position > 0)
		music->SetPosition(position);
}

void LobbyMusic::StorePosition()
{
	const optional<float> position = Audio::MusicPosition();
	if(position && currMusic == MusicName())
		positions[currMusic] = *position;
	else if(position)
		interrupted[currMusic] = *position;
}

void SpecialMusic::Play(const Text &name)
{
	music = name;
	EventCenter::Trigger("special_game_music_begin", {music});
}

void SpecialMusic::OnDestroy() { EventCenter::Trigger("special_game_music_end", {music}); }

REFLECT(LobbyMusic, Component)
{
	ON_EVENT("special_game_music_begin", OnSpecialBegin);
	ON_EVENT("special_game_music_end", OnSpecialEnd);
}

REFLECT(SpecialMusic, Component) {}
}
