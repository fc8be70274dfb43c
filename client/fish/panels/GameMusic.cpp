#include "GameMusic.h"

#include "FishTables.h"
#include "Game.h"
#include "Track.h"
#include "View.h"
#include "ZWAudio.h"

using namespace std;

namespace Rivu {
namespace {
	Text RoomMusic() { return Game::IsArena() ? "bg_game_match" : "bg_game"; }

	Text MusicOf(int fishResId) { return Config::fishes.Get(fishResId, &Config::Fish::music); }
}

void GameMusic::OnEnable()
{
	NS_SLOTS::ZWAudio::StopMusic();
	currMusic.clear();
	musics = {RoomMusic()};
	Play();
}

// Only now it is known which room it is. Whatever went on at another table is over.
void GameMusic::OnTableInfo(Args)
{
	musics = {RoomMusic()};
	bosses.clear();
	Play();
}

void GameMusic::Play()
{
	if(musics.empty() || musics.front() == currMusic)
		return;
	currMusic = musics.front();
	Audio::PlayMusic(currMusic);
}

void GameMusic::OnTrackComing(Args args)
{
	const vector<Track::Wave> *waves = Track::GetWaves(args.At(0).ToText());
	Text music = waves && !waves->empty() ? MusicOf(waves->front().fishResId) : "";
	if(music.empty())
		return;
	musics.push_front(music);
	Play();
}

void GameMusic::OnFishNew(Args args)
{
	if(!MusicOf(args.At(1).As<int>()).empty())
		bosses.insert(args.At(0).As<int>());
}

// A show that follows takes its time to begin a music of its own.
void GameMusic::OnFishDie(Args args)
{
	constexpr float SHOW = 4;
	if(bosses.erase(args.At(0).As<int>()) && bosses.empty())
		CallIn(&GameMusic::Calm, SHOW);
}

// When the last boss has gone, nobody is announced any more.
void GameMusic::Calm()
{
	if(!bosses.empty())
		return;
	erase_if(musics, [](const Text &music) { return music.ends_with("bg_boss_coming"); });
	Play();
}

void GameMusic::OnSpecialBegin(Args args)
{
	musics.push_front(args.At(0).ToText());
	Play();
}

// Who tells more is about to begin another one.
void GameMusic::OnSpecialEnd(Args args)
{
	if(auto it = ranges::find(musics, args.At(0).ToText()); it != musics.end())
		musics.erase(it);
	if(args.Size() == 1)
		Play();
}

REFLECT(GameMusic, Component)
{
	HEARS("table_info", OnTableInfo);
	HEARS("track_coming", OnTrackComing);
	HEARS("fish_new", OnFishNew);
	HEARS("fish_die", OnFishDie);
	HEARS("special_game_music_begin", OnSpecialBegin);
	HEARS("special_game_music_end", OnSpecialEnd);
}
}
