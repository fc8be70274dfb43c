// What plays the events of sound banks from the nodes of the game: which name is which event, the emitters,
// and the pool that keeps those that are not heard.
#pragma once

#include "SoundBanks.h"

namespace FmodSound {
struct EventParam : Shared {
	// The music that plays goes on, and only its parameter changes.
	bool isTransition = false;
	// With or without "event:/" before it.
	Text eventName;
	Text paramName;
	float paramValue = 0;
	void Read(const Json &in) { READ(in, isTransition, eventName, paramName, paramValue); }
};

struct SoundEventItem {
	Text soundName;
	Obj<EventParam> _event;
};

// Which name of the game is which event. In its document a name alone is the event of that name, and "catch_*"
// stands for all that begin so:
//
//     { "bankNames": ["effects"], "sounds": ["fire", "catch_*", { "soundName": "shark", "eventName": "fish/shark" }] }
struct FmodEventMapScriptable : Shared {
	// None for a name that it lacks.
	Obj<EventParam> GetSoundEventParam(const Text &voiceName) const;
	void Read(const Json &in);

	std::vector<Text> bankNames;
	std::vector<SoundEventItem> fmodEventMap;
};

// Plays one event at a time.
class FmodSoundStudioEmitter : public Component {
public:
	const Text &EventName() const { return Event; }
	// What plays of another event ends, unless it ends by itself.
	void SetEventName(const Text &path);
	void Play(float initVolume = -1);
	void Stop();
	void Pause() { instance.SetPaused(true); }
	void Reuse() { instance.SetPaused(false); }
	bool IsPlaying() const { return instance.GetState() != SoundInstance::STOPPED; }
	void SetVolume(float volume) { instance.SetVolume(volume); }
	void SetParameter(const Text &name, float value, bool ignoreSeek = false) { instance.SetParameter(name, value, ignoreSeek); }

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

class IRecycleable {
public:
	virtual ~IRecycleable() = default;
	virtual void OnRecycle() = 0;
	virtual void OnReuse() = 0;
};

// Nodes with a T each. Those that are not in use are hidden, and outlive their scene.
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
	void Recycle(Ref<T> one)
	{
		if(!std::erase(currentUsing, one))
			return;
		one->OnRecycle();
		container.push_back(one);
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

// Follows a node, if it has one. Once it is silent, it goes back to its pool.
class FmodSound3D : public FmodSoundStudioEmitter, public IRecycleable {
public:
	void AttachObj(Ref<Node> obj);
	void OnRecycle() override;
	void OnReuse() override { node->SetActive(true); }
	void OnFrame() override;

	static inline Obj<ObjectPool<FmodSound3D>> &pool = Service<Obj<ObjectPool<FmodSound3D>>>();

private:
	Ref<Node> attachObj;
	Vec3 offsetPos;
};
}
