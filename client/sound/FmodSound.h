// Plays the events of sound banks: the map from the game's names to events, the emitters,
// and the pool of idle emitters.
#pragma once

#include "engine/audio/SoundInstance.h"
#include "engine/core/JsonFields.h"

namespace FmodSound {
struct EventParam : Shared {
	// Keeps the current music and only changes its parameter.
	bool isTransition = false;
	// The event's name, with or without the prefix "event:/".
	Text eventName;
	Text paramName;
	float paramValue = 0;
	void Read(const Json &in) { READ(in, isTransition, eventName, paramName, paramValue); }

	// The event's name with the prefix.
	Text Path() const { return eventName.starts_with("event:/") ? eventName : "event:/" + eventName; }
};

struct SoundEventItem {
	Text soundName;
	Obj<EventParam> _event;
};

// Maps the game's sound names to events. In the document a plain name is the event of that name, and "catch_*"
// stands for all names that begin so:
//
//     { "bankNames": ["effects"], "sounds": ["fire", "catch_*", { "soundName": "shark", "eventName": "fish/shark" }] }
struct FmodEventMapScriptable : Shared {
	// None for an unknown name.
	Obj<EventParam> GetSoundEventParam(const Text &voiceName) const;
	void Read(const Json &in);

	std::vector<Text> bankNames;
	std::vector<SoundEventItem> fmodEventMap;
};

// Plays one event at a time.
class FmodSoundStudioEmitter : public Component {
public:
	const Text &EventName() const { return Event; }
	// Stops the current event, unless it is a one-shot sound.
	void SetEventName(const Text &path);
	// Without a volume, the sound keeps that of the last one.
	void Play(std::optional<float> initVolume = std::nullopt);
	void Stop();
	void Pause() { instance.SetPaused(true); }
	void Reuse() { instance.SetPaused(false); }
	bool IsPlaying() const { return instance.GetState() != SoundInstance::STOPPED; }
	void SetVolume(float volume) { instance.SetVolume(volume); }
	float Volume() const { return instance.Volume(); }
	float Position() const { return instance.Position(); }
	void SetPosition(float seconds) { instance.SetPosition(seconds); }
	void SetParameter(const Text &name, float value) { instance.SetParameter(name, value); }

	void OnStart() override;
	void OnDestroy() override { Stop(); }

	Text Event;
	bool AllowFadeout = true;
	bool TriggerOnce = false;
	bool Preload = false;

private:
	SoundEvent eventDescription;
	SoundInstance instance;
	bool hasTriggered = false;
};

// Hears when its node goes into a pool, and when it comes out again.
class IRecycleable {
public:
	virtual ~IRecycleable() = default;
	virtual void OnRecycle() = 0;
	virtual void OnReuse() = 0;
};

// A pool of nodes with a T each. Idle nodes are hidden; all nodes outlive their scene.
template <class T> class ObjectPool : public Shared {
public:
	explicit ObjectPool(int size) : parent(NewNode(ClassOf<T>().Name() + "_poolParent"))
	{
		KeepAcrossScenes(parent);
		for(int i = 0; i < size; ++i)
			Make();
	}

	Ref<T> Reuse()
	{
		if(container.empty())
			Make();
		Ref<T> next = container.front();
		container.pop_front();
		currentUsing.push_back(next);
		next->OnReuse();
		return next;
	}

	void Recycle(Ref<T> emitter)
	{
		if(!std::erase(currentUsing, emitter))
			return;
		emitter->OnRecycle();
		container.push_back(emitter);
	}

	const std::vector<Ref<T>> &CurrentUsing() const { return currentUsing; }

private:
	void Make()
	{
		Ref<T> made = NewNode("sound", parent)->template Add<T>();
		made->OnRecycle();
		container.push_back(made);
	}

	Ref<Node> parent;
	std::deque<Ref<T>> container;
	std::vector<Ref<T>> currentUsing;
};

// Follows a node, if it has one, and returns to its pool when its sound has ended.
class FmodSound3D : public FmodSoundStudioEmitter, public IRecycleable {
public:
	void AttachObj(Ref<Node> obj);
	void OnRecycle() override;
	void OnReuse() override { node->SetActive(true); }
	void OnFrame() override;

	// The pool of these emitters; none before the first MakePool.
	static inline Obj<ObjectPool<FmodSound3D>> &pool = Service<Obj<ObjectPool<FmodSound3D>>>();
	static void MakePool();

private:
	Ref<Node> attachObj;
	Vec3 offsetPos;
};
}
