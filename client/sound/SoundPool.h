// The sounds that play side by side, and the pool that keeps them between their uses.
#pragma once

#include "FmodSound.h"

namespace FmodSound {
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
