#pragma once

namespace Engine {
// A reference to a function, valid only during the call that it is passed to.
class FunctionRef {
public:
	template <class F> requires(!std::same_as<std::remove_cvref_t<F>, FunctionRef>) FunctionRef(F &&f)
		: object(const_cast<void *>(static_cast<const void *>(&f))),
		  call([](void *o) { (*static_cast<std::remove_reference_t<F> *>(o))(); })
	{}
	void operator()() const { call(object); }

private:
	void *object;
	void (*call)(void *);
};
}
