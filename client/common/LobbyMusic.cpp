/*
 * Keeps the music of a scene as a stack whose front plays; special events push and remove theirs
 * by name.
 */
#include "LobbyMusic.h"

#include "View.h"
#include "ZWAudio.h"

using namespace std;

namespace Rivu {
void LobbyMusic::OnEnable()
{
	NS_SLOTS::ZWAudio::StopMusic();
	// Forgotten so that Play starts the piece even if it was the last one.
	currMusic.clear();
	musics = {Own()};
	Play();
}

void LobbyMusic::Play()
{
	if(musics.empty() || musics.front() == currMusic)
		return;
	currMusic = musics.front();
	Audio::PlayMusic(currMusic);
}

void LobbyMusic::OnSpecialBegin(Args args)
{
	musics.push_front(args.At(0).ToText());
	Play();
}

// Further arguments mean that another piece of music follows at once.
void LobbyMusic::OnSpecialEnd(Args args)
{
	// An event may end while another plays above it; then the front stays and Play changes
	// nothing.
	if(auto it = ranges::find(musics, args.At(0).ToText()); it != musics.end())
		musics.erase(it);
	if(args.Size() == 1)
		Play();
}

REFLECT(LobbyMusic, Component)
{
	HEARS("special_game_music_begin", OnSpecialBegin);
	HEARS("special_game_music_end", OnSpecialEnd);
}
}
