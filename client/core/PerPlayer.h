// State that belongs to one player: each login resets it to its initial value. There are two ways to declare it:
//
//     static inline PerPlayer<bool> isShown = false;              // private to a class, which uses it like a plain bool
//     static inline PerPlayer<std::vector<Offer>, Shop> offers;   // public; only Shop changes it, others call Shop::offers().size()
#pragma once

#include "Owned.h"
#include "engine/core/Map.h"
#include "engine/core/SharedList.h"

namespace Rivu {
// Each value registers itself, so that the next login can reset all of them. A logout leaves them alone: the scene that the player leaves
// still shows them.
class PerPlayerValue {
public:
	// Restores the initial values for the next player.
	static void ResetAll();

protected:
	PerPlayerValue();
	// A copy is not registered: it belongs to the code that made it.
	PerPlayerValue(const PerPlayerValue &) : isRegistered(false) {}
	PerPlayerValue &operator=(const PerPlayerValue &) { return *this; }
	virtual ~PerPlayerValue();
	virtual void Reset() = 0;

	// Copies of a list or a map share their content: the initial value needs its own.
	template <class T> static T CopyOf(const T &value) { return value; }
	template <class T> static SharedList<T> CopyOf(const SharedList<T> &list) { return list ? list.Clone() : nullptr; }

	template <class K, class T> static Map<K, T> CopyOf(const Map<K, T> &map)
	{
		if(!map)
			return nullptr;
		Map<K, T> fresh;
		for(const K &key : map.Keys())
			fresh.Set(key, map.At(key));
		return fresh;
	}

private:
	static std::vector<PerPlayerValue *> &AllValues();
	bool isRegistered = true;
};

template <class T, class Owner = void> class PerPlayer;

// A private value of a class: a T with all its members.
template <class T> class PerPlayer<T, void> : public T, PerPlayerValue {
public:
	explicit PerPlayer() : PerPlayer(T()) {}
	template <std::convertible_to<T> V> PerPlayer(V value) : T(std::move(value)), initial(CopyOf(static_cast<const T &>(*this))) {}
	PerPlayer(const PerPlayer &) = default;
	PerPlayer &operator=(const PerPlayer &from) { return *this = static_cast<const T &>(from); }

	template <class V = T> requires std::is_assignable_v<T &, V> PerPlayer &operator=(V &&value)
	{
		T::operator=(std::forward<V>(value));
		return *this;
	}

private:
	void Reset() override { *this = CopyOf(std::as_const(initial)); }
	T initial;
};

// A private number, which can't be a base.
template <class T> requires std::is_scalar_v<T> class PerPlayer<T, void> : public Owned<T, void>, PerPlayerValue {
public:
	explicit PerPlayer() : PerPlayer(T()) {}
	PerPlayer(T value) : Owned<T, void>(value), initial(value) {}
	PerPlayer(const PerPlayer &) = default;
	PerPlayer &operator=(const PerPlayer &from) { return *this = T(from); }

	PerPlayer &operator=(T newValue)
	{
		this->Mutable() = newValue;
		return *this;
	}

	using Owned<T, void>::operator+=, Owned<T, void>::operator-=, Owned<T, void>::operator|=, Owned<T, void>::operator&=;
	using Owned<T, void>::operator++, Owned<T, void>::operator--;
	using Owned<T, void>::operator const T &;
	operator T &() { return this->Mutable(); }

private:
	void Reset() override { *this = initial; }
	T initial;
};

// A public value of either kind.
template <class T, class Owner> class PerPlayer : public Owned<T, Owner>, PerPlayerValue {
	friend Owner;
	friend Engine::Description<Owner>;

public:
	explicit PerPlayer() : PerPlayer(T()) {}
	template <std::convertible_to<T> V> PerPlayer(V value)
		: Owned<T, Owner>(std::move(value)), initial(CopyOf(std::as_const(this->Mutable())))
	{}
	PerPlayer(const PerPlayer &) = default;

private:
	using Owned<T, Owner>::operator=;

	PerPlayer &operator=(const PerPlayer &from)
	{
		Owned<T, Owner>::operator=(from);
		return *this;
	}

	void Reset() override { this->Mutable() = CopyOf(std::as_const(initial)); }
	T initial;
};
}
