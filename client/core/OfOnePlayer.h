#pragma once

#include "List.h"
#include "Map.h"

namespace Rivu {
// What models keep of one player. The next one finds it as it was before anybody came:
//
//     OF_ONE_PLAYER(Bag::items, Bag::tradeStatus)
class OfOnePlayer {
public:
	template <class... T> static bool Know(T &...kept)
	{
		(Known().push_back([&kept, fresh = Anew(kept)] { kept = Anew(fresh); }), ...);
		return true;
	}
	static void Forget();

private:
	// Those that holders share begin with one of their own.
	template <class T> static T Anew(const T &value) { return value; }
	template <class T> static List<T> Anew(const List<T> &list)
	{
		if(!list)
			return nullptr;
		List<T> fresh;
		for(const T &item : list)
			fresh.Add(item);
		return fresh;
	}
	template <class K, class T> static Map<K, T> Anew(const Map<K, T> &map)
	{
		if(!map)
			return nullptr;
		Map<K, T> fresh;
		for(const K &key : map.Keys())
			fresh.Set(key, map.At(key));
		return fresh;
	}

	static std::vector<std::function<void()>> &Known();
};
}

#define OF_ONE_PLAYER(...) OF_ONE_PLAYER_AS(__COUNTER__, __VA_ARGS__)
#define OF_ONE_PLAYER_AS(N, ...) OF_ONE_PLAYER_NAMED(N, __VA_ARGS__)
#define OF_ONE_PLAYER_NAMED(N, ...) [[maybe_unused]] static const bool isOfOnePlayer##N = ::Rivu::OfOnePlayer::Know(__VA_ARGS__);
