#pragma once

#include "Reflect.h"

#include <boost/pfr/core.hpp>

namespace Rivu {
// An event with two values or more is a struct, with a field for each value in the order of the event's arguments:
//
//     struct BulletHit { int seatId = 0, bulletId = 0, fishId = 0; Vec2 dir; };
//     EventCenter::Trigger("inner_bullet_hit_fish", ToArgs(BulletHit{.seatId = seat, .bulletId = bullet, .fishId = fish}));
//     auto hit = ReadArgs<BulletHit>(args);
//
// Fields without an argument keep their default.
template <class T> T ReadArgs(const Args &args)
{
	T read;
	boost::pfr::for_each_field(read, [&args](auto &field, size_t i) {
		if(int(i) < args.Size() && !args.At(int(i)).IsNone())
			field = args.At(int(i)).As<std::remove_reference_t<decltype(field)>>();
	});
	return read;
}

template <class T> Args ToArgs(const T &event)
{
	Args args;
	boost::pfr::for_each_field(event, [&args](const auto &field) { args.Add(ToVariant(field)); });
	return args;
}
}
