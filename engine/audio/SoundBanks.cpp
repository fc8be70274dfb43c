#include "SoundBanks.h"

#include "App.h"
#include "Recording.h"

using namespace std;

namespace Engine {
struct SoundBanks::All {
	map<Text, map<Text, Obj<SoundEvent::Body>>> banks;
	vector<Obj<SoundInstance::Body>> playing;
	vector<Ref<Node>> listeners;
	int64_t now = 0;

	Vec3 Ear()
	{
		while(!listeners.empty() && !listeners.back())
			listeners.pop_back();
		return listeners.empty() ? Vec3() : listeners.back()->WorldPos();
	}
};
SoundBanks::All &SoundBanks::all = Service<SoundBanks::All>();

namespace {
	const App::PhaseHook step(App::SOUNDS, &SoundBanks::Update);

	// A separate generator: sounds must not change the random numbers of the game.
	minstd_rand dice;
	float Between(Vec2 range) { return uniform_real_distribution<float>(range.x, max(range.x, range.y))(dice); }

	void ReadRange(const Json &in, const char *name, Vec2 &range)
	{
		if(const Json *value = in.Find(name); value && *value)
			range = value->IsArray() ? Vec2{value->At(0).As<float>(), value->At(1).As<float>()}
									 : Vec2{value->As<float>(), value->As<float>()};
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
bool SoundEvent::IsSnapshot() const { return body && body->path.starts_with("snapshot"); }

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
	if(int64_t &heard = *body->event->lastPlayed; Time::Now() - heard < Time::Micros(double(body->event->gap)))
		return;
	else
		heard = Time::Now();
	auto &playing = SoundBanks::all.playing;
	if(ranges::find(playing, body) == playing.end())
		playing.push_back(body);
	body->state = PLAYING;
	body->voices.clear();
	body->playing.clear();
	body->level = 1;
	body->pitch = Between(body->event->pitch);
	body->Choose();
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
	if(!body || exchange(body->paused, on) == on || !on)
		return;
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
	Vec2 &now = body->values[size_t(id)];
	now = {ignoreSeek || body->event->parameters[size_t(id)].seek <= 0 ? value : now.x, value};
	if(body->state == PLAYING)
		body->Choose();
}

// Fades to another clip when a parameter asks for it.
void SoundInstance::Body::Choose()
{
	Text wanted;
	for(size_t i = 0; i < values.size(); ++i)
		if(const vector<Text> &clips = event->parameters[i].clips; !clips.empty())
			wanted = clips[size_t(clamp(int(lround(clamp(values[i].x, 0.f, 99.f))), 0, int(clips.size()) - 1))];
	if(event->path.starts_with("snapshot") || (!playing.empty() && (wanted.empty() || wanted == playing)))
		return;
	if(wanted.empty())
		wanted = event->clips[dice() % event->clips.size()];
	for(Voice &v : voices)
		v.leaves = true;
	voices.push_back({Sound(AudioClip::ByName(wanted), event->loop), voices.empty() ? 1.f : 0.f, false});
	playing = wanted;
}

void SoundInstance::Body::Advance(int64_t micros, float left)
{
	if(paused)
		return;
	float step = float(micros) / float(Time::SECOND), change = event->fade > 0 ? step / event->fade : 1;
	if(state == STOPPING && (level -= change) <= 0)
		state = STOPPED;
	float loud = event->volume * volume * level * left, high = pitch;
	for(size_t i = 0; i < values.size(); ++i) {
		const SoundEvent::Parameter &p = event->parameters[i];
		float way = values[i].y - values[i].x, far = p.seek * step;
		values[i].x += p.seek > 0 ? clamp(way, -far, far) : way;
		float t = clamp(values[i].x, 0.f, 1.f);
		loud *= p.volume.x + (p.volume.y - p.volume.x) * t;
		high *= p.pitch.x + (p.pitch.y - p.pitch.x) * t;
	}
	if(state == PLAYING)
		Choose();
	AudioDevice::VoiceSettings tone{loud, max(high, 0.01f)};
	if(event->reach.y > 0) {
		if(node)
			place = node->WorldPos();
		Vec3 way = place - SoundBanks::all.Ear();
		float far = hypot(way.x, way.y);
		tone.volume *= clamp((event->reach.y - far) / max(event->reach.y - event->reach.x, 0.01f), 0.f, 1.f);
		tone.pan = clamp(way.x / event->reach.y, -1.f, 1.f);
	}
	erase_if(voices, [&](Voice &v) {
		v.level = clamp(v.level + (v.leaves ? -change : change), 0.f, 1.f);
		return (v.leaves && v.level == 0) || !v.sound.Advance(micros, {tone.volume * v.level, tone.pitch, tone.pan});
	});
	if(state == STOPPED || (voices.empty() && !event->path.starts_with("snapshot"))) {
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
		all.banks[bank.At("name").ToText()] = events;
		for(const auto &[path, event] : events)
			if(withSamples)
				FindEvent(path).LoadSamples();
	});
}

void SoundBanks::Unload(const Text &name) { all.banks.erase(name); }

SoundEvent SoundBanks::FindEvent(const Text &path)
{
	SoundEvent found;
	Text full = path.find(":/") == Text::npos ? "event:/" + path : path;
	auto find = [&](const Text &name) {
		for(auto &[bank, events] : all.banks)
			if(auto it = events.find(name); it != events.end()) {
				found.body = it->second;
				// An event with a wildcard creates one for each name that is asked for.
				if(name != full) {
					found.body = events[full] = New<SoundEvent::Body>();
					found.body->path = full;
					found.body->lastPlayed = it->second->lastPlayed;
					ReadValue(it->second->source, *found.body);
				}
				return true;
			}
		return false;
	};
	for(size_t end = find(full) ? 0 : full.size(); end > 0 && !find(full.substr(0, end) + "*"); --end)
		;
	return found;
}

void SoundBanks::AddListener(Ref<Node> node) { all.listeners.push_back(node); }

void SoundBanks::Update()
{
	int64_t micros = Time::Now() - exchange(all.now, Time::Now());
	float left = 1;
	for(const auto &one : all.playing)
		if(one->event->path.starts_with("snapshot"))
			left *= 1 - (1 - one->event->lowers) * one->level;
	for(const auto &one : vector(all.playing))
		RunGuarded("sound", [&] { one->Advance(micros, left); });
	erase_if(all.playing, [](const auto &one) { return one->state == SoundInstance::STOPPED; });
	Recording::Advance(micros);
}
}
