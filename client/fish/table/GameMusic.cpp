#include "GameMusic.h"

#include "Game.h"
#include "Track.h"
#include "client/View.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
namespace {
	Text MusicOf(int fishResId) { return Config::fishes.Get(fishResId, &Config::Fish::music); }
}

// The room is known only now. Bosses of the last table no longer count.
void GameMusic::OnTableInfo()
{
	Cancel(&GameMusic::EndBossMusic);
	musics = {MusicName()};
	bosses.clear();
	announcements.clear();
	Play();
}

void GameMusic::OnTrackComing(const Text &track)
{
	const vector<Track::Wave> *waves = Track::GetWaves(track);
	Text music = waves && !waves->empty() ? MusicOf(waves->front().fishResId) : "";
	if(music.empty())
		return;
	Cancel(&GameMusic::EndBossMusic);
	announcements.insert(music);
	musics.push_front(music);
	Play();
}

void GameMusic::OnFishNew(const FishBorn &fish)
{
	if(MusicOf(fish.fishResId).empty())
		return;
	Cancel(&GameMusic::EndBossMusic);
	bosses.insert(fish.fishId);
}

// Waits, because the boss's show may soon begin music of its own.
void GameMusic::OnFishGone(const FishGone &fish)
{
	constexpr float SHOW_BEGINS_WITHIN_SECONDS = 4;
	if(bosses.erase(fish.fishId) && bosses.empty())
		CallOnceIn(&GameMusic::EndBossMusic, SHOW_BEGINS_WITHIN_SECONDS);
}

Text GameMusic::MusicName() const { return Game::IsArena() ? "bg_game_match" : "bg_game"; }

// No boss is left, and none is announced.
void GameMusic::EndBossMusic()
{
	erase_if(musics, [this](const Text &music) { return announcements.contains(music); });
	announcements.clear();
	Play();
}

REFLECT(GameMusic, LobbyMusic)
{
	ON_EVENT("table_info", OnTableInfo);
	ON_EVENT("track_coming", OnTrackComing);
	HEARS(FishBorn, OnFishNew);
	HEARS(FishGone, OnFishGone);
}
}
