/*
 * Controls the volume and speed of the music through game events. The normal game's component
 * starts both layers together, the band at volume 0, and from then on only fades the band: in with
 * a spin, out after idling or for a big win. The free games' component fades the main layer
 * instead and raises its pitch as tunes go by. In both, FadeTo ends the running fade first, so two
 * fades never write the same volume.
 */
#include "VudozOdiduduAudio.h"

#include "VudozOdiduduModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/sound/SlotsAudio.h"
#include "client/sound/VolumeSettings.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float QUICK_FADE_SECONDS = 0.2f, FADE_SECONDS = 1, SLOW_FADE_SECONDS = 2;
	// The band plays on for so long when the player pauses.
	constexpr float IDLE_SECONDS = 10;
	// The length of the free games' tune.
	constexpr float TUNE_SECONDS = 14.289f;

	// Fades a layer of the music to a fraction of the player's volume.
	Obj<Tween> FadeLayer(Component *owner, float (*volume)(), void (*setVolume)(float), float fraction, float seconds)
	{
		// With the music setting off the product is 0, so each fade ends in silence whatever
		// fraction is asked for.
		return Tween::Value(owner, volume, setVolume, fraction * VolumeSettings::music.IsOn(), seconds)->Ease(EaseType::Linear);
	}

	// The speed of the free games' music, which grows with the number of tunes played.
	float PitchFor(int tunes)
	{
		// The highest limit comes first, and a limit itself still belongs to the slower step: tune
		// 3 plays at 1, tune 4 at 1.01, tune 8 at 1.02, tune 11 at 1.03 and tune 23 at 1.04.
		if(tunes > 22)
			return 1.04f;
		if(tunes > 10)
			return 1.03f;
		if(tunes > 7)
			return 1.02f;
		return tunes > 3 ? 1.01f : 1;
	}
}

void VudozOdiduduAudioControl::OnEnable()
{
	SlotsAudio::PlayOrResumeMachineMusic(MachineSounds::FindFile("MUSIC_NORMAL_BGM"));
	SlotsAudio::PlayMachineExMusic(MachineSounds::FindFile("MUSIC_FRONT_BGM"));
	// The band plays from the beginning, but mute. A spin then only has to raise its volume,
	// without starting the file anew.
	ZWAudio::SetExMusicVolume(0);
}

void VudozOdiduduAudioControl::OnDisable()
{
	// A call that is still waiting would otherwise start a new fade after the component is off.
	Cancel(&VudozOdiduduAudioControl::StopBand);
	Tween::Kill(fade);
	ZWAudio::StopExMusic();
	_canChange = false;
}

void VudozOdiduduAudioControl::OnStartSpin()
{
	_canChange = true;
	// A spin within the 10 idle seconds calls off the band's stop.
	Cancel(&VudozOdiduduAudioControl::StopBand);
	FadeTo(1, QUICK_FADE_SECONDS);
}

// The band stops when the player pauses.
void VudozOdiduduAudioControl::OnEventGameStatusChanged()
{
	if(SlotsModel::Inst().GetGameStatus() == READY)
		CallOnceIn(&VudozOdiduduAudioControl::StopBand, IDLE_SECONDS);
}

void VudozOdiduduAudioControl::OnShowGetFreeGameEffect() { FadeTo(0, QUICK_FADE_SECONDS); }

void VudozOdiduduAudioControl::OnEventBigWinAudioEnd()
{
	// Two events lead here, the end of the big win's sound and the end of the big win. Whichever
	// comes first clears the flag, and the second does nothing until the next spin sets it again.
	if(exchange(_canChange, false))
		FadeTo(1, FADE_SECONDS);
}

void VudozOdiduduAudioControl::FadeTo(float fraction, float seconds)
{
	Tween::Kill(fade);
	fade = FadeLayer(this, &ZWAudio::MusicVolume, &ZWAudio::SetExMusicVolume, fraction, seconds);
}

void VudozOdiduduAudioControl::StopBand() { FadeTo(0, SLOW_FADE_SECONDS); }

void VudozOdiduduFreeAudioControl::OnEnable()
{
	const FreeGameInfo &games = SlotsModel::Inst().GetFreeGame();
	// Picks up the count in the middle of a series. With 7 of 10 games left it is 3, and the call
	// that follows at once makes it 4, so the music starts at 1.01.
	_changeCount = games.fg_count_total - games.free_game_left_count;
	CallNowAndEvery(&VudozOdiduduFreeAudioControl::ChangeBGMSpeed, TUNE_SECONDS);
}

void VudozOdiduduFreeAudioControl::OnDisable()
{
	Cancel(&VudozOdiduduFreeAudioControl::ChangeBGMSpeed);
	Tween::Kill(fade);
	// The main layer also carries the normal game's music. A fade that was cut off could have left
	// it silent, and the pitch would stay raised.
	ZWAudio::SetMusicVolume(VolumeSettings::music.IsOn());
	ZWAudio::SetMusicPitch(1);
}

void VudozOdiduduFreeAudioControl::OnEventBigWinEffect() { FadeTo(0, QUICK_FADE_SECONDS); }
// No flag is needed here: a second end event just fades to full volume again.
void VudozOdiduduFreeAudioControl::OnEventBigWinAudioEnd() { FadeTo(1, FADE_SECONDS); }

void VudozOdiduduFreeAudioControl::FadeTo(float fraction, float seconds)
{
	Tween::Kill(fade);
	fade = FadeLayer(this, &ZWAudio::AsMusicVolume, &ZWAudio::SetMusicVolume, fraction, seconds);
}

void VudozOdiduduFreeAudioControl::ChangeBGMSpeed()
{
	// From here on the count follows the clock, one step per 14.289 seconds, and no longer the
	// number of games.
	++_changeCount;
	ZWAudio::SetMusicPitch(PitchFor(_changeCount));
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
