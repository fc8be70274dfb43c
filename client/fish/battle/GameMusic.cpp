#include "GameMusic.h"

#include "Game.h"
#include "View.h"
#include "ZWAudio.h"

using namespace std;

namespace Rivu {
namespace {
	Text RoomMusic() { return Game::IsArena() ? "bg_game_match" : "bg_game"; }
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
	static const set<Text> quiet{"boss_jinzhu", "boss_caishen"}, journey{"boss_zhubajie", "boss_sunwukong", "boss_nezha", "boss_jiuweihu"};
	Text track = args.At(0).ToText();
	if(quiet.contains(track))
		return;
	musics.push_front(journey.contains(track) ? "xiyou_bg_boss_coming" : "bg_boss_coming");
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
	HEARS("special_game_music_begin", OnSpecialBegin);
	HEARS("special_game_music_end", OnSpecialEnd);
}
}
