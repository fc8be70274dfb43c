#pragma once

#include "List.h"
#include "Map.h"

namespace Engine {
template <class T> struct Description;
}

namespace Rivu {
// Base of all state that belongs to one player. Each value registers itself, so that a logout can reset all of them.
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
	template <class T> static List<T> CopyOf(const List<T> &list) { return list ? list.Clone() : nullptr; }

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

// State of one player, which a logout resets. A class keeps it to itself, and then it reads and writes like a plain T. Or it names itself
// as the owner: then every class may read it, objects by a call, and only the owner changes it.
//
//     static inline PerPlayer<bool> isShown = false;              // private
//     static inline PerPlayer<std::vector<Offer>, Shop> offers;   // public: Shop::offers().size()
template <class T, class Owner = void> class PerPlayer;

template <class T> class PerPlayer<T, void> : public T, PerPlayerValue {
public:
	explicit PerPlayer() : PerPlayer(T()) {}
	template <std::convertible_to<T> V> PerPlayer(V value) : T(std::move(value)), initial(CopyOf(static_cast<const T &>(*this))) {}
	PerPlayer(const PerPlayer &) = default;
	PerPlayer &operator=(const PerPlayer &from) { return *this = static_cast<const T &>(from); }

	PerPlayer &operator=(T value)
	{
		T::operator=(std::move(value));
		return *this;
	}

	template <class V> requires std::is_assignable_v<T &, V> PerPlayer &operator=(V &&value)
	{
		T::operator=(std::forward<V>(value));
		return *this;
	}

	// STATICS takes it for a plain T, by this address.
	T *operator&() { return this; }

private:
	void Reset() override { *this = CopyOf(std::as_const(initial)); }
	T initial;
};

template <class T> requires std::is_scalar_v<T> class PerPlayer<T, void> : PerPlayerValue {
public:
	explicit PerPlayer() : PerPlayer(T()) {}
	PerPlayer(T value) : value(value), initial(value) {}
	PerPlayer(const PerPlayer &) = default;
	PerPlayer &operator=(const PerPlayer &from) { return *this = from.value; }

	PerPlayer &operator=(T newValue)
	{
		value = newValue;
		return *this;
	}

	operator T &() { return value; }
	operator const T &() const { return value; }
	// STATICS takes it for a plain T, by this address.
	T *operator&() { return &value; }
	// Converts to classes that any number can construct.
	template <class U> requires(std::constructible_from<U, T> && std::is_class_v<U>) operator U() const { return U(value); }

	template <class U> requires std::is_scalar_v<U> PerPlayer &operator=(const PerPlayer<U> &from)
	{
		return *this = T(static_cast<const U &>(from));
	}

	template <class U> requires std::is_arithmetic_v<U> T &operator+=(U by) { return value += T(by); }
	template <class U> requires std::is_arithmetic_v<U> T &operator-=(U by) { return value -= T(by); }
	T &operator|=(T other) { return value = value | other; }
	T &operator&=(T other) { return value = value & other; }

private:
	void Reset() override { value = initial; }
	T value, initial;
};

// Only the tests define it: they bring players into situations that the game's classes wait for.
template <class T, class Owner> T &Arrange(PerPlayer<T, Owner> &value);

template <class T, class Owner> class PerPlayer : PerPlayer<T> {
	friend Owner;
	friend T &Arrange<>(PerPlayer &);
	// Scripts may change what the owner's description names.
	friend Engine::Description<Owner>;

public:
	using Value = T;
	explicit PerPlayer() = default;
	using PerPlayer<T>::PerPlayer;
	const T &operator()() const { return *this; }
	PerPlayer *operator&() { return this; }

private:
	PerPlayer &operator=(const PerPlayer &) = default;
	using PerPlayer<T>::operator=;
	T &Mutable() { return *this; }
};

template <class T, class Owner> requires std::is_scalar_v<T> class PerPlayer<T, Owner> {
	friend Owner;
	friend T &Arrange<>(PerPlayer &);
	friend Engine::Description<Owner>;

public:
	using Value = T;
	PerPlayer(T value = T()) : value(value) {}
	operator const T &() const { return value; }
	// Converts to classes that any number can construct.
	template <class U> requires(std::constructible_from<U, T> && std::is_class_v<U>) operator U() const { return U(value); }

private:
	PerPlayer &operator=(const PerPlayer &) = default;
	T &operator=(T newValue) { return value = newValue; }
	template <class U> requires std::is_arithmetic_v<U> T &operator+=(U by) { return value += by; }
	template <class U> requires std::is_arithmetic_v<U> T &operator-=(U by) { return value -= by; }
	T &operator|=(T other) { return value |= other; }
	T &operator&=(T other) { return value &= other; }
	T &operator++() { return ++value; }
	T operator++(int) { return value++; }
	T &operator--() { return --value; }
	T operator--(int) { return value--; }
	T &Mutable() { return value; }

	PerPlayer<T> value;
};

template <class T, class TOwner, class U, class UOwner> requires(std::is_scalar_v<T> && std::is_scalar_v<U>)
auto operator<=>(const PerPlayer<T, TOwner> &a, const PerPlayer<U, UOwner> &b)
{
	return static_cast<const T &>(a) <=> static_cast<const U &>(b);
}

template <class T, class TOwner, class U, class UOwner> requires(std::is_scalar_v<T> && std::is_scalar_v<U>)
bool operator==(const PerPlayer<T, TOwner> &a, const PerPlayer<U, UOwner> &b)
{
	return static_cast<const T &>(a) == static_cast<const U &>(b);
}
}
