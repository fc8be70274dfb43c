// Events with two values or more are structs, which carry the event's name and have a field for each value, in the order of its arguments:
//
//     struct FishBorn {
//         static constexpr const char *EVENT = "fish_new";
//         int fishId = 0, fishResId = 0;
//     };
//
//     Raise(FishBorn{.fishId = 7, .fishResId = 1001});
//
// A component has `void OnFishNew(const FishBorn &born)`, and HEARS(FishBorn, OnFishNew) in its REFLECT. A model has a LISTEN_TO, see
// Listen.h. Events with the same values derive from the struct that has them, which calls itself their `Values`.
#pragma once

#include "EventCenter.h"
#include "engine/reflect/Reflect.h"

#include <boost/pfr/core.hpp>

namespace Rivu {
// Fields without an argument keep their default.
template <class T> T ReadArgs(const Args &args)
{
	if constexpr(requires { requires !std::same_as<T, typename T::Values>; })
		return {ReadArgs<typename T::Values>(args)};
	else {
		T read;
		boost::pfr::for_each_field(read, [&args](auto &field, size_t i) {
			if(int(i) < args.Size() && !args.At(int(i)).IsNone())
				field = args.At(int(i)).As<std::remove_reference_t<decltype(field)>>();
		});
		return read;
	}
}

template <class T> Args ToArgs(const T &event)
{
	if constexpr(requires { requires !std::same_as<T, typename T::Values>; })
		return ToArgs<typename T::Values>(event);
	else {
		Args args;
		boost::pfr::for_each_field(event, [&args](const auto &field) { args.Add(ToVariant(field)); });
		return args;
	}
}

template <class T> void Raise(const T &event) { EventCenter::Trigger(T::EVENT, ToArgs(event)); }
}

// A method that needs none of the values may hear several events.
#define HEARS(event, method) \
	this->AddEventBinding(event::EVENT, &::Engine::Component::Hear<Self, [](auto &self, const ::Engine::Args &args) { \
		if constexpr(requires { self.method(); }) \
			self.method(); \
		else \
			self.method(::Rivu::ReadArgs<event>(args)); \
	}>)
