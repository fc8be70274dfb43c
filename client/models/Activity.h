#pragma once

#include "ActivityMessages.h"
#include "Map.h"

namespace Rivu {
// What runs for a while: all that the game knows, and those that the server has now, in its order.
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
		void Read(const Json &in) { READ(in, name, bundle, prefab, bi); }
	};

	// As the server has it; else as the table does.
	static Obj<ActivityInfo> GetInfo(const Text &key);
	static bool IsOn(const Text &id);
	static void ReadTable(const Text &content);
	// Both raise "evt_update_activity".
	static void Take(const ActivityUpdate &msg);
	static void DropEnded();

	// The infos are these very records.
	static inline Map<Text, Obj<ActivityInfo>> config;
	static inline List<Obj<ActivityInfo>> infos;
	// The page that the next window begins with: an id or a name.
	static inline Text showTab;
	// Which of its side games the table shows.
	static inline Text lotteryType;
};
}
