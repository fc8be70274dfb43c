/*
 * Plays events through Players, which copies of an instance share, and a Mixer that lists those
 * playing. Start lists the Player and lets it choose a clip. Update, hooked into the app's sound
 * phase, works out what the snapshots leave of the volume, advances each listed Player and drops
 * the stopped ones. A Player's step combines parameters, distance and fades into the settings for
 * its voices.
 */
#include "SoundInstance.h"

#include "AudioRecorder.h"
#include "engine/core/RunGuarded.h"
#include "engine/scene/App.h"

using namespace std;

namespace Engine {
struct SoundInstance::Mixer {
	// These references keep a sound going after the last instance that started it is gone.
	vector<Obj<Player>> playing;
	vector<Ref<Node>> listeners;
	// When each entry of a bank was last heard.
	map<Text, Time::Moment> playedTimes;
	Time::Moment updateTime = 0;

	// Notes that the event is heard now. False when its entry was heard a moment ago.
	bool TakeTurn(const SoundEvent::Description &event)
	{
		// A first entry is let through by isFirst, because its stored time is already the current
		// one. A refused start leaves the time alone: with a gap of 0.05, tries after 0.03 and
		// 0.06 seconds give one refusal and one sound.
		const auto [played, isFirst] = playedTimes.try_emplace(event.entry, Time::Now());
		if(!isFirst && Time::Now() - played->second < Time::Micros(double(event.gap)))
			return false;
		played->second = Time::Now();
		return true;
	}

	Vec3 ListenerPlace() const
	{
		// Searches from the newest back, skipping nodes that are gone. Without a listener the
		// origin counts.
		auto last = ranges::find_if(listeners.rbegin(), listeners.rend(), [](Ref<Node> node) { return bool(node); });
		return last == listeners.rend() ? Vec3() : (*last)->WorldPos();
	}
};
SoundInstance::Mixer &SoundInstance::mixer = Service<SoundInstance::Mixer>();

namespace {
	const App::PhaseHook advanceSounds(App::SOUNDS, &SoundInstance::Update);

	// A separate generator: sounds must not change the random numbers of the game.
	minstd_rand rng;
	// The distribution needs ordered bounds, so a range whose end lies below its beginning yields
	// its beginning.
	float AnyIn(Range range) { return uniform_real_distribution<float>(range.from, max(range.from, range.to))(rng); }
}

SoundInstance::SoundInstance(const SoundEvent &event)
{
	if(event.description)
		player = New<Player>(event.description);
}

void SoundInstance::AddListener(Ref<Node> node)
{
	erase_if(mixer.listeners, [](Ref<Node> old) { return !old; });
	mixer.listeners.push_back(node);
}

void SoundInstance::Update()
{
	const int64_t micros = Time::Now() - exchange(mixer.updateTime, Time::Now());
	float snapshotVolume = 1;
	for(const auto &sound : mixer.playing) {
		// Snapshots multiply. One with othersVolume 0.3 that has faded to 0.5 leaves 1 - 0.7 * 0.5
		// = 0.65.
		if(sound->event->IsSnapshot())
			snapshotVolume *= 1 - (1 - sound->event->othersVolume) * sound->fadeLevel;
	}
	// Runs over a copy, so the loop stays valid if the list changes meanwhile. Each sound is
	// guarded by itself, so an error in one does not hold up the rest.
	for(const auto &sound : vector(mixer.playing))
		RunGuarded("sound", [&] { sound->Advance(micros, snapshotVolume); });
	erase_if(mixer.playing, [](const auto &sound) { return sound->state == STOPPED; });
	// Comes last, so that the recorded samples already contain this frame's starts, stops and
	// settings.
	AudioRecorder::Advance(micros);
}

bool SoundInstance::IsValid() const { return player && !(player->isReleased && player->state == STOPPED); }

void SoundInstance::Start()
{
	if(!IsValid() || !mixer.TakeTurn(*player->event))
		return;
	// A stopped player stays listed until the next Update, so a restart before that must not list
	// it twice.
	if(!ranges::count(mixer.playing, player))
		mixer.playing.push_back(player);
	player->Begin();
}

void SoundInstance::Stop(bool fadeOut)
{
	if(player && player->state != STOPPED)
		player->Stop(fadeOut);
}

void SoundInstance::SetPaused(bool on)
{
	if(!player || player->isPaused == on)
		return;
	player->isPaused = on;
	// Silence keeps the position, and Player::Advance does nothing during the pause. The first
	// Advance afterwards starts the clip again from there.
	if(on) {
		for(ClipVoice &voice : player->voices)
			voice.sound.Silence();
	}
}

void SoundInstance::SetVolume(float volume)
{
	if(player)
		player->volume = clamp(volume, 0.f, 1.f);
}

float SoundInstance::Position() const { return player && !player->voices.empty() ? player->voices.back().sound.PlayedSeconds() : 0; }

void SoundInstance::SetPosition(float seconds)
{
	if(!player || player->voices.empty())
		return;
	// The last voice is the newest clip; older ones are only fading out.
	player->voices.back().sound.Seek(seconds);
	player->voices.back().fadeLevel = 0;
}

void SoundInstance::SetParameter(const Text &name, float value)
{
	for(size_t i = 0; player && i < player->values.size(); ++i) {
		if(player->values[i].parameter->name == name)
			SetParameter(int(i), value);
	}
}

void SoundInstance::SetParameter(int id, float value)
{
	if(!player || id < 0 || size_t(id) >= player->values.size())
		return;
	auto &[parameter, current, target] = player->values[id];
	target = value;
	// Without seek the value jumps now, so that ChooseClip below already sees it. Otherwise
	// AdvanceParameters moves it step by step.
	if(parameter->seek <= 0)
		current = value;
	if(player->state == PLAYING)
		player->ChooseClip();
}

void SoundInstance::Attach(Ref<Node> node)
{
	if(player)
		player->node = node;
}

void SoundInstance::Release()
{
	if(player)
		player->isReleased = true;
}

void SoundInstance::Player::Begin()
{
	state = PLAYING;
	// Both must be empty before ChooseClip: a remembered clip would count as still playing, and a
	// remaining voice would make the new one fade in. Parameter values and the volume carry over
	// from the last play.
	voices.clear();
	playingClip.clear();
	fadeLevel = 1;
	pitch = AnyIn(event->pitch);
	ChooseClip();
}

void SoundInstance::Player::Stop(bool fadeOut)
{
	// A paused sound has nothing to fade out.
	state = fadeOut && !isPaused && event->fade > 0 ? STOPPING : STOPPED;
	// Destroying the voices silences them at once.
	if(state == STOPPED)
		voices.clear();
}

// Fades to another clip when a parameter asks for it.
void SoundInstance::Player::ChooseClip()
{
	Text newClip;
	for(const ParameterValue &value : values) {
		// The last parameter with clips wins. The value is rounded to an index and kept inside the
		// list: with two clips 0.4 gives the first, 0.5 and 7 the second.
		if(const vector<Text> &clips = value.parameter->clips; !clips.empty())
			newClip = clips[clamp(lround(clamp(value.current, 0.f, 99.f)), 0l, long(clips.size()) - 1)];
	}

	// This runs every frame, so a clip once drawn at random stays until a parameter names another.
	// Snapshots have no voices at all.
	if(event->IsSnapshot() || (!playingClip.empty() && (newClip.empty() || newClip == playingClip)))
		return;
	if(newClip.empty())
		newClip = event->clips[rng() % event->clips.size()];

	for(ClipVoice &voice : voices)
		voice.isFadingOut = true;
	// The first voice starts at full level, a later one at 0 to cross-fade with those before it.
	voices.push_back({.sound = Sound(AudioClip::ByName(newClip), event->loop), .fadeLevel = voices.empty() ? 1.f : 0.f});
	playingClip = newClip;
}

AudioDevice::VoiceSettings SoundInstance::Player::AdvanceParameters(float seconds)
{
	constexpr float MIN_PITCH = 0.01f;
	AudioDevice::VoiceSettings settings{.volume = event->volume * volume * fadeLevel, .pitch = pitch};

	for(auto &[parameter, current, target] : values) {
		// With seek 2 and a step of 0.1 seconds, the value moves by at most 0.2 and never past its
		// target.
		const float change = target - current, maxChange = parameter->seek * seconds;
		current += parameter->seek > 0 ? clamp(change, -maxChange, maxChange) : change;
		const float part = clamp(current, 0.f, 1.f);
		settings.volume *= parameter->volume.Lerp(part);
		settings.pitch *= parameter->pitch.Lerp(part);
	}

	settings.pitch = max(settings.pitch, MIN_PITCH);
	return settings;
}

void SoundInstance::Player::ApplyDistance(AudioDevice::VoiceSettings &settings)
{
	if(event->reach.to <= 0)
		return;
	// A sound stays where its node was last.
	if(node)
		place = node->WorldPos();
	const Vec3 offset = place - mixer.ListenerPlace();
	const float distance = hypot(offset.x, offset.y);
	// With a reach of 2 to 9, a distance of 5.5 gives 3.5 / 7 = 0.5. The lower bound avoids a
	// division by zero when both ends are equal.
	settings.volume *= clamp((event->reach.to - distance) / max(event->reach.Length(), 0.01f), 0.f, 1.f);
	settings.pan = clamp(offset.x / event->reach.to, -1.f, 1.f);
}

void SoundInstance::Player::Advance(int64_t micros, float snapshotVolume)
{
	if(isPaused)
		return;

	const float seconds = float(micros) / float(Time::SECOND);
	const float fadeStep = event->fade > 0 ? seconds / event->fade : 1;
	if(state == STOPPING) {
		fadeLevel -= fadeStep;
		if(fadeLevel <= 0)
			state = STOPPED;
	}

	AudioDevice::VoiceSettings settings = AdvanceParameters(seconds);
	settings.volume *= snapshotVolume;
	// Follows the parameters, so that the choice uses their moved values. A stopping sound takes
	// up no new clip.
	if(state == PLAYING)
		ChooseClip();
	ApplyDistance(settings);

	// The test also advances each voice that is still audible. An erased voice that faded out is
	// silenced by its destructor; one that reached its end has already let go of its handle, so
	// the card can finish it.
	erase_if(voices, [&](ClipVoice &voice) {
		voice.fadeLevel = clamp(voice.fadeLevel + (voice.isFadingOut ? -fadeStep : fadeStep), 0.f, 1.f);
		const bool isSilent = voice.isFadingOut && voice.fadeLevel == 0;
		return isSilent || !voice.sound.Advance(micros, {settings.volume * voice.fadeLevel, settings.pitch, settings.pan});
	});

	// A snapshot has no voices to run out and plays until it is stopped.
	if(state == STOPPED || (voices.empty() && !event->IsSnapshot())) {
		state = STOPPED;
		voices.clear();
	}
}
}
