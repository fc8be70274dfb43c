#include "SoundBanks.h"

#include "App.h"
#include "Recording.h"

using namespace std;

namespace Engine {
struct SoundBanks::State {
	map<Text, map<Text, Obj<SoundEvent::Body>>> banks;
	vector<Obj<SoundInstance::Body>> playing;
	vector<Ref<Node>> listeners;
	int64_t updateTime = 0;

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
	float AnyIn(Vec2 range) { return uniform_real_distribution<float>(range.x, max(range.x, range.y))(rng); }

	void ReadRange(const Json &in, const char *name, Vec2 &range)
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

void SoundEvent::Body::Read(const Json &in)
{
	source = in;
	READ(in, clips, loop, volume, fade, gap, lowers);
	ReadRange(in, "pitch", pitch);
	ReadRange(in, "reach", reach);
	if(const Json *all = in.Find("parameters"))
		for(const Json::Member &m : all->Members()) {
			ReadValue(m.value, parameters.emplace_back());
			parameters.back().name = m.name;
		}
	if(clips.empty())
		clips = {path.substr(path.rfind('/') + 1)};
}

bool SoundEvent::IsOneshot() const { return body && !body->loop && !IsSnapshot(); }
bool SoundEvent::Is3D() const { return body && body->reach.y > 0; }
bool SoundEvent::IsSnapshot() const { return body && body->IsSnapshot(); }

void SoundEvent::LoadSamples() const
{
	if(body)
		for(const Text &name : body->clips)
			if(Obj<AudioClip> clip = AudioClip::ByName(name))
				AudioDevice::Prepare(*clip);
}

SoundInstance SoundEvent::CreateInstance() const
{
	SoundInstance made;
	if(body) {
		made.body = New<SoundInstance::Body>();
		made.body->event = body;
		made.body->values.resize(body->parameters.size());
	}
	return made;
}

bool SoundInstance::IsValid() const { return body && !(body->released && body->state == STOPPED); }

void SoundInstance::Start()
{
	if(!IsValid())
		return;
	int64_t &lastPlayed = *body->event->lastPlayed;
	if(Time::Now() - lastPlayed < Time::Micros(double(body->event->gap)))
		return;
	lastPlayed = Time::Now();
	auto &playing = SoundBanks::state.playing;
	if(ranges::find(playing, body) == playing.end())
		playing.push_back(body);
	body->state = PLAYING;
	body->voices.clear();
	body->playingClip.clear();
	body->level = 1;
	body->pitch = AnyIn(body->event->pitch);
	body->ChooseClip();
}

void SoundInstance::Stop(bool fadeOut)
{
	if(!body || body->state == STOPPED)
		return;
	// One that is paused has nothing to fade out.
	body->state = fadeOut && !body->paused && body->event->fade > 0 ? STOPPING : STOPPED;
	if(body->state == STOPPED)
		body->voices.clear();
}

void SoundInstance::SetPaused(bool on)
{
	if(!body || body->paused == on)
		return;
	body->paused = on;
	if(on)
		for(Voice &v : body->voices)
			v.sound.Silence();
}

void SoundInstance::SetVolume(float volume)
{
	if(body)
		body->volume = clamp(volume, 0.f, 1.f);
}

float SoundInstance::Position() const { return body && !body->voices.empty() ? body->voices.back().sound.PlayedSeconds() : 0; }

void SoundInstance::Attach(Ref<Node> node)
{
	if(body)
		body->node = node;
}

void SoundInstance::Release()
{
	if(body)
		body->released = true;
}

void SoundInstance::SetPosition(float seconds)
{
	if(!body || body->voices.empty())
		return;
	body->voices.back().sound.Seek(seconds);
	body->voices.back().level = 0;
}

void SoundInstance::SetParameter(const Text &name, float value, bool ignoreSeek)
{
	for(size_t i = 0; body && i < body->values.size(); ++i)
		if(body->event->parameters[i].name == name)
			SetParameter(int(i), value, ignoreSeek);
}

void SoundInstance::SetParameter(int id, float value, bool ignoreSeek)
{
	if(!body || id < 0 || size_t(id) >= body->values.size())
		return;
	auto &[present, target] = body->values[size_t(id)];
	target = value;
	if(ignoreSeek || body->event->parameters[size_t(id)].seek <= 0)
		present = value;
	if(body->state == PLAYING)
		body->ChooseClip();
}

// Fades to another clip when a parameter asks for it.
void SoundInstance::Body::ChooseClip()
{
	Text wanted;
	for(size_t i = 0; i < values.size(); ++i)
		if(const vector<Text> &clips = event->parameters[i].clips; !clips.empty())
			wanted = clips[size_t(clamp(lround(clamp(values[i].x, 0.f, 99.f)), 0l, long(clips.size()) - 1))];
	if(event->IsSnapshot() || (!playingClip.empty() && (wanted.empty() || wanted == playingClip)))
		return;
	if(wanted.empty())
		wanted = event->clips[rng() % event->clips.size()];
	for(Voice &v : voices)
		v.leaves = true;
	voices.push_back({Sound(AudioClip::ByName(wanted), event->loop), voices.empty() ? 1.f : 0.f, false});
	playingClip = wanted;
}

AudioDevice::VoiceSettings SoundInstance::Body::AdvanceParameters(float seconds)
{
	AudioDevice::VoiceSettings tone{event->volume * volume * level, pitch};
	for(size_t i = 0; i < values.size(); ++i) {
		const SoundEvent::Parameter &p = event->parameters[i];
		auto &[present, target] = values[i];
		const float change = target - present, maxChange = p.seek * seconds;
		present += p.seek > 0 ? clamp(change, -maxChange, maxChange) : change;
		const float part = clamp(present, 0.f, 1.f);
		tone.volume *= p.volume.x + (p.volume.y - p.volume.x) * part;
		tone.pitch *= p.pitch.x + (p.pitch.y - p.pitch.x) * part;
	}
	constexpr float MIN_PITCH = 0.01f;
	tone.pitch = max(tone.pitch, MIN_PITCH);
	return tone;
}

void SoundInstance::Body::ApplyDistance(AudioDevice::VoiceSettings &tone)
{
	if(event->reach.y <= 0)
		return;
	// A sound stays where its node was last.
	if(node)
		place = node->WorldPos();
	const Vec3 way = place - SoundBanks::state.ListenerPlace();
	const float distance = hypot(way.x, way.y);
	tone.volume *= clamp((event->reach.y - distance) / max(event->reach.y - event->reach.x, 0.01f), 0.f, 1.f);
	tone.pan = clamp(way.x / event->reach.y, -1.f, 1.f);
}

void SoundInstance::Body::Advance(int64_t micros, float volumeLeft)
{
	if(paused)
		return;

	const float seconds = float(micros) / float(Time::SECOND);
	const float fadeStep = event->fade > 0 ? seconds / event->fade : 1;
	if(state == STOPPING) {
		level -= fadeStep;
		if(level <= 0)
			state = STOPPED;
	}

	AudioDevice::VoiceSettings tone = AdvanceParameters(seconds);
	tone.volume *= volumeLeft;
	if(state == PLAYING)
		ChooseClip();
	ApplyDistance(tone);

	erase_if(voices, [&](Voice &v) {
		v.level = clamp(v.level + (v.leaves ? -fadeStep : fadeStep), 0.f, 1.f);
		return (v.leaves && v.level == 0) || !v.sound.Advance(micros, {tone.volume * v.level, tone.pitch, tone.pan});
	});

	if(state == STOPPED || (voices.empty() && !event->IsSnapshot())) {
		state = STOPPED;
		voices.clear();
	}
}

bool SoundBanks::Load(const Text &bytes, bool withSamples)
{
	return RunGuarded("bank", [&] {
		Json bank = Json::ParseObject(bytes);
		map<Text, Obj<SoundEvent::Body>> events;
		for(const Json::Member &m : bank.At("events").Members()) {
			Obj<SoundEvent::Body> event = New<SoundEvent::Body>();
			event->path = m.name;
			ReadValue(m.value, *event);
			events[m.name] = event;
		}
		state.banks[bank.At("name").ToText()] = events;
		for(const auto &[path, event] : events)
			if(withSamples)
				FindEvent(path).LoadSamples();
	});
}

void SoundBanks::Unload(const Text &name) { state.banks.erase(name); }

SoundEvent SoundBanks::FindEvent(const Text &path)
{
	const Text full = path.find(":/") == Text::npos ? "event:/" + path : path;
	SoundEvent found;
	found.body = FindBody(full);
	if(!found.body)
		found.body = CreateFromWildcard(full);
	return found;
}

Obj<SoundEvent::Body> SoundBanks::FindBody(const Text &path)
{
	for(const auto &[bank, events] : state.banks)
		if(auto it = events.find(path); it != events.end())
			return it->second;
	return nullptr;
}

// The longest wildcard that fits; each name that is asked for gets an event of its own.
Obj<SoundEvent::Body> SoundBanks::CreateFromWildcard(const Text &path)
{
	for(size_t end = path.size(); end > 0; --end) {
		for(auto &[bank, events] : state.banks) {
			if(auto wildcard = events.find(path.substr(0, end) + "*"); wildcard != events.end()) {
				Obj<SoundEvent::Body> made = New<SoundEvent::Body>();
				made->path = path;
				made->lastPlayed = wildcard->second->lastPlayed;
				ReadValue(wildcard->second->source, *made);
				events[path] = made;
				return made;
			}
		}
	}
	return nullptr;
}

void SoundBanks::AddListener(Ref<Node> node)
{
	erase_if(state.listeners, [](Ref<Node> old) { return !old; });
	state.listeners.push_back(node);
}

void SoundBanks::Update()
{
	int64_t micros = Time::Now() - exchange(state.updateTime, Time::Now());
	float volumeLeft = 1;
	for(const auto &instance : state.playing)
		if(instance->event->IsSnapshot())
			volumeLeft *= 1 - (1 - instance->event->lowers) * instance->level;
	for(const auto &instance : vector(state.playing))
		RunGuarded("sound", [&] { instance->Advance(micros, volumeLeft); });
	erase_if(state.playing, [](const auto &instance) { return instance->state == SoundInstance::STOPPED; });
	Recording::Advance(micros);
}
}
