#pragma once

#include "ActivityMessages.h"
#include "Map.h"
#include "PerPlayer.h"

namespace Rivu {
// What runs for a while: all that the game knows, and those that the server has now, in its order. A new one needs nothing but
// a row of the table and a page, and one that brings its page with it not even the row.
struct Activity : Shared {
	struct ActivityInfo : Shared {
		Text id;
		bool isNew = false;
		// One key or two, with a bar between the lines.
		Text name, icon;
		// Its page, and the number under which opening it is reported.
		Text bundle, prefab;
		int32_t bi = 0;
		// What the server tells its page; none until it does.
		Json data;
		// In seconds since 1970; 0 for what stays.
		int64_t end = 0;
		// A script's own red dot. The others are the server's notices.
		bool isDue = false;

		Json GetData() const { return data; }
		Text Name() const;
		bool IsOver() const;
		void Read(const Json &in) { READ(in, name, bundle, prefab, bi); }
	};
	using Infos = List<Obj<ActivityInfo>>;

	// As the server has it; else as the table does.
	static Obj<ActivityInfo> GetInfo(const Text &key);
	static bool IsOn(const Text &id);
	// Its place in that list by its id or name, -1 when it is not there.
	static int Find(const Infos &list, const Text &key);
	static void ReadTable(const Text &content);
	// One that only a script knows. It stands behind the server's until that moment.
	static void Add(const Text &id, const Text &name, const Text &bundle, const Text &prefab, int64_t end);
	// These raise "evt_update_activity".
	static void Take(const ActivityUpdate &msg, Infos &list);
	static void DropEnded();

	// The infos are these very records.
	static inline Map<Text, Obj<ActivityInfo>> config;
	static inline PerPlayer<Infos> infos;
	// Of the festival, which has a window of its own.
	static inline PerPlayer<Infos> themes;
	// Those that scripts have added.
	static inline PerPlayer<Infos> scripted;
	// The page that the next window begins with: an id or a name.
	static inline PerPlayer<Text> showTab;
	// Which of its side games the table shows.
	static inline PerPlayer<Text> lotteryType;
};
}
