#pragma once

#include "Box.h"

#include <boost/pfr/core.hpp>

namespace Rivu {
// What a longer event tells, by names: T has a field for each value, in the order in which they are told.
//
//     struct BulletHit { int seatId = 0, bulletId = 0, fishId = 0; Vec2 dir; };
//     auto hit = ReadArgs<BulletHit>(args);
//
// What is not told keeps the field's own value.
template <class T> T ReadArgs(const Args &args)
{
	T read;
	boost::pfr::for_each_field(read, [&args](auto &field, size_t i) {
		if(int(i) < args.Size() && !args.At(int(i)).IsNone())
			field = args.At(int(i)).As<std::remove_reference_t<decltype(field)>>();
	});
	return read;
}
}
