// Ref, the weak reference to a node or a component: it knows when that was destroyed. The strong one is Obj, in Shared.h.
#pragma once

#include "Object.h"

namespace Engine {
// A weak reference: false once its target is destroyed; dereferencing it then throws.
template <class T> class Ref {
public:
	Ref() = default;
	Ref(std::nullptr_t) {}
	Ref(T *object) : handle(object ? object->GetHandle() : Handle{}) {}

	template <class D> Ref(const Ref<D> &other) : handle(other.GetHandle())
	{
		static_assert(std::is_base_of_v<T, D>, "these references do not convert");
	}

	static Ref Of(Handle handle)
	{
		Ref r;
		r.handle = handle;
		return r;
	}

	T *Get() const { return static_cast<T *>(Object::Find(handle)); }
	T *operator->() const { return static_cast<T *>(&Object::Require(handle)); }
	T &operator*() const { return *operator->(); }
	explicit operator bool() const { return Object::Find(handle); }

	// Two references are equal when they were made for the same object, gone or not.
	bool operator==(const Ref &other) const { return handle == other.handle; }
	bool operator==(std::nullptr_t) const { return !*this; }
	Handle GetHandle() const { return handle; }

private:
	Handle handle;
};
}

template <class T> struct std::hash<Engine::Ref<T>> {
	size_t operator()(Engine::Ref<T> r) const { return hash<Engine::Handle>()(r.GetHandle()); }
};
