#pragma once

namespace Engine {
template <class T> struct Description;
}

namespace Rivu {
// A value that every class may read by a call, and only its owner changes:
//
//     static inline Owned<Text, Global> lang;   // public: Global::lang().empty()
template <class T, class Owner> class Owned;

// Only the tests define it: they bring players into situations that the game's classes wait for.
template <class T, class Owner> T &Arrange(Owned<T, Owner> &value);

template <class T, class Owner> class Owned : T {
	friend Owner;
	friend T &Arrange<>(Owned &);
	// Scripts may change what the owner's description names.
	friend Engine::Description<Owner>;

public:
	using Value = T;
	explicit Owned() = default;
	template <std::convertible_to<T> V> Owned(V value) : T(std::move(value)) {}
	Owned(const Owned &) = default;
	const T &operator()() const { return *this; }

protected:
	Owned &operator=(const Owned &) = default;

	template <class V = T> requires std::is_assignable_v<T &, V> Owned &operator=(V &&value)
	{
		T::operator=(std::forward<V>(value));
		return *this;
	}

	T &Mutable() { return *this; }
};

template <class T, class Owner> requires std::is_scalar_v<T> class Owned<T, Owner> {
	friend Owner;
	friend T &Arrange<>(Owned &);
	friend Engine::Description<Owner>;

public:
	using Value = T;
	Owned(T value = T()) : value(value) {}
	Owned(const Owned &) = default;
	const T &operator()() const { return value; }

protected:
	operator const T &() const { return value; }
	Owned &operator=(const Owned &) = default;
	T &operator=(T newValue) { return value = newValue; }
	template <class U> requires std::is_arithmetic_v<U> T &operator+=(U by) { return value += T(by); }
	template <class U> requires std::is_arithmetic_v<U> T &operator-=(U by) { return value -= T(by); }
	T &operator|=(T other) { return value = value | other; }
	T &operator&=(T other) { return value = value & other; }
	T &operator++() { return ++value; }
	T operator++(int) { return value++; }
	T &operator--() { return --value; }
	T operator--(int) { return value--; }
	T &Mutable() { return value; }

private:
	T value;
};
}
