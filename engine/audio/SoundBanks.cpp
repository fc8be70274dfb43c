#include "SoundBanks.h"

#include "App.h"
#include "JsonFields.h"
#include "Recording.h"

using namespace std;

namespace Engine {
struct SoundBanks::State {
	map<Text, map<Text, Obj<SoundEvent::Data>>> banks;
	vector<Obj<SoundInstance::Playing>> playing;
	vector<Ref<Node>> listeners;
	Time::Moment updateTime = 0;

	Vec3 ListenerPlace() const
	{
		auto last = ranges::find_if(listeners.rbegin(), listeners.rend(), [](Ref<Node> node) { return bool(node); });
		return last == listeners.rend() ? Vec3() : (*last)->WorldPos();
	}
};
SoundBanks::State &SoundBanks::state = Service<SoundBanks::State>();

namespace {
	const App::PhaseHook step(App::SOUNDS, &SoundBanks::Update);

	// A separate generator: sounds must not change the random numbers of the game.
	minstd_rand rng;
	float AnyIn(Range range) { return uniform_real_distribution<float>(range.from, max(range.from, range.to))(rng); }

	void ReadRange(const Json &in, const char *name, Range &range)
	{
		const Json value = in.At(name);
		if(value.IsArray())
			range = {value.At(0).As<float>(), value.At(1).As<float>()};
		else if(value)
			range = {value.As<float>(), value.As<float>()};
	}
}

void SoundEvent::Parameter::Read(const Json &in)
{
	READ(in, clips, seek);
	ReadRange(in, "volume", volume);
	ReadRange(in, "pitch", pitch);
}

void SoundEvent::Data::Read(const Json &in)
{
	source = in;
	READ(in, clips, loop, volume, fade, gap, othersVolume);
	ReadRange(in, "pitch", pitch);
	ReadRange(in, "reach", reach);

	if(const Json *all = in.Find("parameters")) {
		for(const Json::Member &m : all->Members()) {
			ReadValue(m.value, parameters.emplace_back());
			parameters.back().name = m.name;
		}
	}

	if(clips.empty())
		clips = {path.substr(path.rfind('/') + 1)};
}

bool SoundEvent::IsOneshot() const { return data && !data->loop && !IsSnapshot(); }
bool SoundEvent::Is3D() const { return data && data->reach.to > 0; }
bool SoundEvent::IsSnapshot() const { return data && data->IsSnapshot(); }

void SoundEvent::LoadSamples() const
{
	if(data) {
		for(const Text &name : data->clips) {
			if(Obj<AudioClip> clip = AudioClip::ByName(name))
				AudioDevice::Prepare(*clip);
		}
	}
}

SoundInstance SoundEvent::CreateInstance() const
{
	SoundInstance made;
	if(data) {
		made.playing = New<SoundInstance::Playing>();
		made.playing->event = data;
		made.playing->values.resize(data->parameters.size());
	}
	return made;
}

bool SoundInstance::IsValid() const { return playing && !(playing->isReleased && playing->state == STOPPED); }

void SoundInstance::Start()
{
	if(!IsValid())
		return;

	optional<int64_t> &lastPlayedTime = *playing->event->lastPlayedTime;
	if(lastPlayedTime && Time::Now() - *lastPlayedTime < Time::Micros(double(playing->event->gap)))
		return;

	lastPlayedTime = Time::Now();
	auto &all = SoundBanks::state.playing;
	if(ranges::find(all, playing) == all.end())
		all.push_back(playing);
	playing->state = PLAYING;
	playing->voices.clear();
	playing->playingClip.clear();
	playing->fadeLevel = 1;
	playing->pitch = AnyIn(playing->event->pitch);
	playing->ChooseClip();
}

void SoundInstance::Stop(bool fadeOut)
{
	if(!playing || playing->state == STOPPED)
		return;
	// A paused sound has nothing to fade out.
	playing->state = fadeOut && !playing->isPaused && playing->event->fade > 0 ? STOPPING : STOPPED;
	if(playing->state == STOPPED)
		playing->voices.clear();
}

void SoundInstance::SetPaused(bool on)
{
	if(!playing || playing->isPaused == on)
		return;
	playing->isPaused = on;
	if(on) {
		for(ClipVoice &voice : playing->voices)
			voice.sound.Silence();
	}
}

void SoundInstance::SetVolume(float volume)
{
	if(playing)
		playing->volume = clamp(volume, 0.f, 1.f);
}

float SoundInstance::Position() const { return playing && !playing->voices.empty() ? playing->voices.back().sound.PlayedSeconds() : 0; }

void SoundInstance::SetPosition(float seconds)
{
	if(!playing || playing->voices.empty())
		return;
	playing->voices.back().sound.Seek(seconds);
	playing->voices.back().fadeLevel = 0;
}

void SoundInstance::SetParameter(const Text &name, float value)
{
	for(size_t i = 0; playing && i < playing->values.size(); ++i) {
		if(playing->event->parameters[i].name == name)
			SetParameter(int(i), value);
	}
}

void SoundInstance::SetParameter(int id, float value)
{
	if(!playing || id < 0 || size_t(id) >= playing->values.size())
		return;
	auto &[current, target] = playing->values[id];
	target = value;
	if(playing->event->parameters[id].seek <= 0)
		current = value;
	if(playing->state == PLAYING)
		playing->ChooseClip();
}

void SoundInstance::Attach(Ref<Node> node)
{
	if(playing)
		playing->node = node;
}

void SoundInstance::Release()
{
	if(playing)
		playing->isReleased = true;
}

// Fades to another clip when a parameter asks for it.
void SoundInstance::Playing::ChooseClip()
{
	Text newClip;
	for(size_t i = 0; i < values.size(); ++i) {
		if(const vector<Text> &clips = event->parameters[i].clips; !clips.empty())
			newClip = clips[clamp(lround(clamp(values[i].current, 0.f, 99.f)), 0l, long(clips.size()) - 1)];
	}

	if(event->IsSnapshot() || (!playingClip.empty() && (newClip.empty() || newClip == playingClip)))
		return;
	if(newClip.empty())
		newClip = event->clips[rng() % event->clips.size()];

	for(ClipVoice &voice : voices)
		voice.isLeaving = true;
	voices.push_back({.sound = Sound(AudioClip::ByName(newClip), event->loop), .fadeLevel = voices.empty() ? 1.f : 0.f});
	playingClip = newClip;
}

AudioDevice::VoiceSettings SoundInstance::Playing::AdvanceParameters(float seconds)
{
	constexpr float MIN_PITCH = 0.01f;
	AudioDevice::VoiceSettings settings{.volume = event->volume * volume * fadeLevel, .pitch = pitch};

	for(size_t i = 0; i < values.size(); ++i) {
		const SoundEvent::Parameter &parameter = event->parameters[i];
		auto &[current, target] = values[i];
		const float change = target - current, maxChange = parameter.seek * seconds;
		current += parameter.seek > 0 ? clamp(change, -maxChange, maxChange) : change;
		const float part = clamp(current, 0.f, 1.f);
		settings.volume *= parameter.volume.Lerp(part);
		settings.pitch *= parameter.pitch.Lerp(part);
	}

	settings.pitch = max(settings.pitch, MIN_PITCH);
	return settings;
}

void SoundInstance::Playing::ApplyDistance(AudioDevice::VoiceSettings &settings)
{
	if(event->reach.to <= 0)
		return;
	// A sound stays where its node was last.
	if(node)
		place = node->WorldPos();
	const Vec3 offset = place - SoundBanks::state.ListenerPlace();
	const float distance = hypot(offset.x, offset.y);
	settings.volume *= clamp((event->reach.to - distance) / max(event->reach.Length(), 0.01f), 0.f, 1.f);
	settings.pan = clamp(offset.x / event->reach.to, -1.f, 1.f);
}

void SoundInstance::Playing::Advance(int64_t micros, float snapshotVolume)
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
	if(state == PLAYING)
		ChooseClip();
	ApplyDistance(settings);

	erase_if(voices, [&](ClipVoice &voice) {
		voice.fadeLevel = clamp(voice.fadeLevel + (voice.isLeaving ? -fadeStep : fadeStep), 0.f, 1.f);
		const bool hasLeft = voice.isLeaving && voice.fadeLevel == 0;
		return hasLeft || !voice.sound.Advance(micros, {settings.volume * voice.fadeLevel, settings.pitch, settings.pan});
	});

	if(state == STOPPED || (voices.empty() && !event->IsSnapshot())) {
		state = STOPPED;
		voices.clear();
	}
}

bool SoundBanks::Load(const Text &bytes)
{
	return RunGuarded("bank", [&] {
		const Json bank = Json::ParseObject(bytes);
		map<Text, Obj<SoundEvent::Data>> events;
		for(const Json::Member &m : bank.At("events").Members()) {
			Obj<SoundEvent::Data> event = New<SoundEvent::Data>();
			event->path = m.name;
			ReadValue(m.value, *event);
			events[m.name] = event;
		}

		state.banks[bank.At("name").ToText()] = events;
	});
}

void SoundBanks::Unload(const Text &name) { state.banks.erase(name); }

SoundEvent SoundBanks::FindEvent(const Text &path)
{
	const Text full = path.find(":/") == Text::npos ? "event:/" + path : path;
	SoundEvent found;
	found.data = FindData(full);
	if(!found.data)
		found.data = CreateFromWildcard(full);
	return found;
}

void SoundBanks::AddListener(Ref<Node> node)
{
	erase_if(state.listeners, [](Ref<Node> old) { return !old; });
	state.listeners.push_back(node);
}

void SoundBanks::Update()
{
	const int64_t micros = Time::Now() - exchange(state.updateTime, Time::Now());
	float snapshotVolume = 1;
	for(const auto &instance : state.playing) {
		if(instance->event->IsSnapshot())
			snapshotVolume *= 1 - (1 - instance->event->othersVolume) * instance->fadeLevel;
	}
	for(const auto &instance : vector(state.playing))
		RunGuarded("sound", [&] { instance->Advance(micros, snapshotVolume); });
	erase_if(state.playing, [](const auto &instance) { return instance->state == SoundInstance::STOPPED; });
	Recording::Advance(micros);
}

Obj<SoundEvent::Data> SoundBanks::FindData(const Text &path)
{
	for(const auto &[bank, events] : state.banks) {
		if(auto it = events.find(path); it != events.end())
			return it->second;
	}
	return nullptr;
}

// The longest wildcard that fits; each name that is asked for gets an event of its own.
Obj<SoundEvent::Data> SoundBanks::CreateFromWildcard(const Text &path)
{
	for(size_t end = path.size(); end > 0; --end) {
		for(auto &[bank, events] : state.banks) {
			if(auto wildcard = events.find(path.substr(0, end) + "*"); wildcard != events.end()) {
				Obj<SoundEvent::Data> made = New<SoundEvent::Data>();
				made->path = path;
				made->lastPlayedTime = wildcard->second->lastPlayedTime;
				ReadValue(wildcard->second->source, *made);
				events[path] = made;
				return made;
			}
		}
	}

	return nullptr;
}
}
