#include "GameMusic.h"

#include "Game.h"
#include "Track.h"
#include "View.h"
#include "ZWAudio.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int FIRST_BOSS = 1501;

	Text RoomMusic() { return Game::IsArena() ? "bg_game_match" : "bg_game"; }

	// What announces the boss of a track: those who bring luck come quietly, those of the journey have a music of their own.
	Text ComingMusic(const Text &track)
	{
		static const set<Text> quiet{"boss_jinzhu", "boss_caishen"}, journey{"boss_zhubajie", "boss_sunwukong", "boss_nezha", "boss_jiuweihu"};
		const vector<Track::Wave> *waves = Track::GetWaves(track);
		int boss = waves && !waves->empty() ? waves->front().fishResId : 0;
		if(quiet.contains(track) || boss == 1509 || boss == 1512)
			return "";
		return journey.contains(track) || (boss >= 1525 && boss <= 1529) ? "xiyou_bg_boss_coming" : "bg_boss_coming";
	}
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
	Text music = ComingMusic(args.At(0).ToText());
	if(music.empty())
		return;
	musics.push_front(music);
	Play();
}

void GameMusic::OnFishNew(Args args)
{
	if(args.At(1).As<int>() >= FIRST_BOSS)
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
