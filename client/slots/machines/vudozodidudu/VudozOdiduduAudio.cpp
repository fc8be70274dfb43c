/*
 * Mixes the machine's music by fading volumes and, in the free games, by raising the pitch. In the
 * normal game a second layer runs silently from the start; a spin fades it in, and a pause or a
 * big win fades it out. In the free games a repeating timer sets the speed instead. Both
 * components keep a single fade at a time and undo their own changes when disabled.
 */
#include "VudozOdiduduAudio.h"

#include "SlotsAudio.h"
#include "View.h"
#include "VolumeSettings.h"
#include "VudozOdiduduModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float IDLE_SECONDS = 10;
	// The length of the free games' tune.
	constexpr float TUNE_SECONDS = 14.289f;

	// Serves as a factor for each fade: with the music switched off it is 0, so no fade can make
	// anything heard.
	float Loudest() { return VolumeSettings::music.IsOn(); }
}

void VudozOdiduduAudioControl::OnEnable()
{
	const MachineModel &model = VudozOdiduduModel::Inst();
	SlotsAudio::PlayPlaceMusic(model.GetAudioFile("MUSIC_NORMAL_BGM"));
	ZWAudio::PlayExMusic(model.GetAudioFile("MUSIC_FRONT_BGM"), SlotsAudio::machine, true);
	// The layer starts together with the place music and is merely muted, so a later fade brings
	// it in at the right point of the tune.
	ZWAudio::SetExMusicVolume(0);
}

void VudozOdiduduAudioControl::OnDisable()
{
	// A countdown left running would start a new fade after the layer has stopped.
	Cancel(&VudozOdiduduAudioControl::LeaveOff);
	Tween::Kill(fade);
	ZWAudio::StopExMusic();
	_canChange = false;
}

void VudozOdiduduAudioControl::Fade(float to, float seconds)
{
	// Two fades at once would both write the volume.
	Tween::Kill(fade);
	fade = Tween::Value(
		this, [] { return ZWAudio::MusicVolume(); }, [](float volume) { ZWAudio::SetExMusicVolume(volume); }, to * Loudest(), seconds)
			   ->Ease(EaseType::Linear);
}

void VudozOdiduduAudioControl::OnStartSpin(Args)
{
	_canChange = true;
	// A spin within the ten seconds calls off the countdown, so quick play keeps the band going.
	Cancel(&VudozOdiduduAudioControl::LeaveOff);
	Fade(1, 0.2f);
}

// The band stops when the player pauses.
void VudozOdiduduAudioControl::OnEventGameStatusChanged(Args)
{
	if(SlotsModel::Inst().GetGameStatus() == READY)
		CallIn(&VudozOdiduduAudioControl::LeaveOff, IDLE_SECONDS);
}

void VudozOdiduduAudioControl::OnEventBigWinAudioEnd(Args)
{
	// Two events lead here after a big win. The first takes the flag and fades in; the second
	// finds it cleared, and the next spin sets it again.
	if(exchange(_canChange, false))
		Fade(1, 1);
}

void VudozOdiduduFreeAudioControl::OnEnable()
{
	const SlotsModel &model = SlotsModel::Inst();
	// Starts from the free games already played, so that a resumed round does not fall back to the
	// slowest speed. With 15 of 20 left the count is 5, and the first call makes it 6.
	_changeCount = model.fg_count_total - model.free_game_left_count;
	CallEvery(&VudozOdiduduFreeAudioControl::ChangeBGMSpeed, 0, TUNE_SECONDS);
}

void VudozOdiduduFreeAudioControl::OnDisable()
{
	Cancel(&VudozOdiduduFreeAudioControl::ChangeBGMSpeed);
	Tween::Kill(fade);
	// Volume and pitch belong to the shared music, so whatever plays next would inherit them.
	ZWAudio::SetMusicVolume(Loudest());
	ZWAudio::SetMusicPitch(1);
}

void VudozOdiduduFreeAudioControl::Fade(float to, float seconds)
{
	Tween::Kill(fade);
	fade = Tween::Value(
		this, [] { return ZWAudio::AsMusicVolume(); }, [](float volume) { ZWAudio::SetMusicVolume(volume); }, to * Loudest(), seconds)
			   ->Ease(EaseType::Linear);
}

void VudozOdiduduFreeAudioControl::ChangeBGMSpeed()
{
	++_changeCount;
	// From here on the count grows with each pass of the tune, not with each game. The pitch rises
	// at counts 4, 8, 11 and 23, and then stays at 1.04.
	ZWAudio::SetMusicPitch(_changeCount > 22 ? 1.04f : _changeCount > 10 ? 1.03f : _changeCount > 7 ? 1.02f : _changeCount > 3 ? 1.01f : 1);
}

REFLECT(VudozOdiduduAudioControl, Component)
{
	ON_EVENT("evt_start_spin", OnStartSpin);
	ON_EVENT("evt_status_changed", OnEventGameStatusChanged);
	ON_EVENT(FRUIT_MACHINE_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT, OnShowGetFreeGameEffect);
	ON_EVENT("evt_big_win_effect", OnShowGetFreeGameEffect);
	ON_EVENT("evt_big_win_audio_end", OnEventBigWinAudioEnd);
	ON_EVENT("evt_big_win_end", OnEventBigWinAudioEnd);
}

REFLECT(VudozOdiduduFreeAudioControl, Component)
{
	ON_EVENT(FRUIT_MACHINE_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT, OnEventBigWinEffect);
	ON_EVENT(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_ADD_VIEW_HIDE, OnEventBigWinAudioEnd);
	ON_EVENT("evt_big_win_effect", OnEventBigWinEffect);
	ON_EVENT("evt_big_win_audio_end", OnEventBigWinAudioEnd);
	ON_EVENT("evt_big_win_end", OnEventBigWinAudioEnd);
}
}
