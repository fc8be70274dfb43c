#pragma once

#include "Box.h"

namespace Rivu {
// A plain value on its way through an event, for those who hear it:
//
//     EventCenter::Trigger("run_beast_action", {Carry(msg.rwx), msg.damage});
//     const Rewards &won = Carried<Rewards>(args.At(0));
template <class T> struct Carrier : Shared {
	explicit Carrier(T value) : value(std::move(value)) {}
	const T value;
};
template <class T> Box Carry(T value) { return New<Carrier<T>>(std::move(value)); }
template <class T> Box Carry(std::optional<T> value) { return value ? Carry(std::move(*value)) : Box(); }
template <class T> const T &Carried(const Box &box) { return box.As<Obj<Carrier<T>>>()->value; }
}
