#pragma once

#include "engine/core/Variant.h"

namespace Rivu {
// Carries one value that is no Variant through an event. Several values are a struct, see Raise.h:
//
//     EventCenter::Trigger("evt_fanpage_get_reward", {Wrap(rewards)});
//     const Rewards &rewards = Unwrap<Rewards>(args.At(0));
template <class T> struct WrappedValue : Shared {
	explicit WrappedValue(T value) : value(std::move(value)) {}
	const T value;
};

template <class T> Variant Wrap(T value) { return New<WrappedValue<T>>(std::move(value)); }
template <class T> Variant Wrap(std::optional<T> value) { return value ? Wrap(std::move(*value)) : Variant(); }
template <class T> const T &Unwrap(const Variant &variant) { return variant.As<Obj<WrappedValue<T>>>()->value; }
}
