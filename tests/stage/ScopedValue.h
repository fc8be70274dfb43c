#pragma once

// Gives a variable another value until the end of the block, also when a test ends early.
template <class T> class ScopedValue {
public:
	template <class V = T> ScopedValue(T &variable, V &&value) : variable(variable), usual(std::exchange(variable, std::forward<V>(value)))
	{}
	ScopedValue(const ScopedValue &) = delete;
	~ScopedValue() { variable = usual; }

private:
	T &variable;
	const T usual;
};
