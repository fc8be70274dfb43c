/*
 * Runs three independent helpers of the table: an idle countdown, the choice of music, and marks
 * for players without coins. Tick lowers the countdown once a second, and a press or the auto
 * skill refills it through Reset. The music handlers edit a list of names and leave it to Play to
 * start the front one if it is not already current. The marks are set in one pass at the start and
 * then follow events.
 */
#include "GameAutoQuit.h"

#include "Game.h"
#include "Input.h"
#include "Position.h"
#include "TableSender.h"
#include "View.h"
#include "ZWAudio.h"

using namespace std;

namespace Rivu {
void GameAutoQuit::Reset()
{
	seconds = PATIENCE;
	tipsNode->SetActive(false);
}

void GameAutoQuit::OnFrame()
{
	if(Game::playing && Input::Pressed())
		Reset();
}

void GameAutoQuit::Tick()
{
	if(!Game::playing)
		return;
	// The auto skill counts as activity: each tick refills the countdown, so it runs its full
	// length once the skill ends.
	if(Game::play.isSkillAuto)
		return Reset();
	--seconds;
	// Without a touch, the tip appears after 590 ticks, when 10 seconds are left, and is hidden
	// again at 0.
	tipsNode->SetActive(seconds > 0 && seconds <= LAST);
	tipsSecond->text = to_string(seconds);
	if(seconds > 0)
		return;
	// The ticking stops first, or each later tick would find no seconds left and ask to leave
	// again.
	Cancel(&GameAutoQuit::Tick);
	NetSender::LeaveGame();
}

namespace {
	Text RoomMusic() { return Game::roomId > 280099999 ? "bg_game_match" : "bg_game"; }
}

void GameMusic::OnEnable()
{
	NS_SLOTS::ZWAudio::StopMusic();
	// Play skips a name equal to currMusic, so without this the music just stopped would stay
	// silent when the same room music is due.
	currMusic.clear();
	musics = {RoomMusic()};
	Play();
}

// Only now it is known which room it is. Whatever went on at another table is over.
void GameMusic::OnTableInfo(Args)
{
	// currMusic is kept here, so room music that is already playing goes on without a restart.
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
	// Takes out the first match only, so a name begun twice must end twice; an unknown name
	// changes nothing.
	if(auto it = ranges::find(musics, args.At(0).ToText()); it != musics.end())
		musics.erase(it);
	if(args.Size() == 1)
		Play();
}

// Places count from 1 and the list from 0: place 3 has its mark at index 2.
Ref<Node> Bankrupt::MarkOf(int seatId) const { return bps.At(Position::GetRelativeSeat(seatId) - 1); }

void Bankrupt::OnStart()
{
	for(int place = 1; place <= 4; ++place)
		bps.At(place - 1)->localPos = Position::GetBatteryPositionUI(place);
	for(int seatId = 1; seatId <= 4; ++seatId)
		if(const PlayerInfo *player = Game::players.Get(seatId); player && player->Gold() < 1)
			Pop(seatId);
}

void Bankrupt::Pop(int seatId)
{
	constexpr float STEP = 1.f / 15;
	Ref<Node> mark = MarkOf(seatId);
	mark->SetActive(true);
	mark->localScale = {3, 3, 1};
	// A pop still running would fight the new one over the scale.
	StopAllActions(mark);
	// The steps add up to 10 fifteenths, about 0.67 seconds.
	RunAction(mark, Sequence({ScaleTo(5 * STEP, 1, 1, 1), ScaleTo(STEP, 1.2f, 1.2f, 1), ScaleTo(STEP, 1, 1, 1), ScaleTo(STEP, 1.1f, 1.1f, 1), ScaleTo(2 * STEP, 1, 1, 1)}));
}

void Bankrupt::OnBankrupt(Args args)
{
	if(int seatId = args.At(0).As<int>(); Game::players.Get(seatId))
		Pop(seatId);
}

void Bankrupt::OnPlayerEnter(Args args)
{
	const PlayerInfo *player = Game::players.Get(args.At(0).As<int>());
	if(player && player->Gold() < 1)
		MarkOf(player->seatId)->SetActive(true);
}

void Bankrupt::OnPlayerLeave(Args args) { MarkOf(args.At(1).As<int>())->SetActive(false); }

void Bankrupt::OnGoldChange(Args args)
{
	const PlayerInfo *player = Game::players.Find(args.At(0).As<int64_t>());
	// Only removes the mark: a fall to 0 shows nothing here, as that is left to the "bankrupt"
	// event.
	if(player && player->Gold() > 0)
		MarkOf(player->seatId)->SetActive(false);
}

REFLECT(GameAutoQuit, Component) { FIELDS(tipsNode, tipsSecond); }
REFLECT(GameMusic, Component)
{
	HEARS("table_info", OnTableInfo);
	HEARS("track_coming", OnTrackComing);
	HEARS("special_game_music_begin", OnSpecialBegin);
	HEARS("special_game_music_end", OnSpecialEnd);
}
REFLECT(Bankrupt, Component)
{
	FIELDS(bps);
	HEARS("bankrupt", OnBankrupt);
	HEARS("player_enter", OnPlayerEnter);
	HEARS("player_leave", OnPlayerLeave);
	HEARS("gold_info_change", OnGoldChange);
}
}
