#pragma once

#include "client/core/Moment.h"
#include "client/core/PerPlayer.h"
#include "client/messages/ActivityMessages.h"
#include "engine/core/Map.h"

namespace Rivu {
// Activities of limited time: all that the game knows (`config`), and those that the server runs now, in its order (`infos`). A new
// activity needs a row of the table and a page; if the server sends the page's name, not even the row.
struct Activity : Shared {
	struct ActivityInfo : Shared {
		Text id;
		bool isNew = false;
		// One text key, or two with a bar between the lines.
		Text name;
		Text icon;
		// The bundle and the name of the page's template.
		Text bundle, prefab;
		// The id under which opening the page is reported.
		int bi = 0;
		// The server's data for the page; none until they arrive.
		Json data;
		// None for a permanent activity.
		Moment end = Moment::NONE;
		// Red dot of a script's activity. The others use the server's notices.
		bool isDue = false;

		Json GetData() const { return data; }
		Text Name() const;
		bool IsOver() const;
		void Read(const Json &in) { READ(in, name, bundle, prefab, bi); }
		void Update(const ActivityItemData &item);
	};
	using Infos = SharedList<Obj<ActivityInfo>>;

	// The server's record, else the table's.
	static Obj<ActivityInfo> GetInfo(const Text &id);
	static bool IsOn(const Text &idOrName);
	static std::optional<int> IndexOf(const Infos &list, const Text &idOrName);
	static void ReadTable(const Text &content);
	// Adds an activity that only a script knows, behind the server's, until `end`.
	static void Add(const Text &id, const Text &name, const Text &bundle, const Text &prefab, Moment end);
	// Apply and ApplyFeast raise "evt_update_activity".
	static void Apply(const ActivityUpdate &msg);
	static void ApplyFeast(const ActivityUpdate &msg);
	static void DropEnded();
	// Raises "xiao_gei_mu_refresh".
	static void SetSideGame(const Text &name);
	// The next window opens with this activity's page.
	static void RequestPage(const Text &idOrName) { showTab = idOrName; }
	static void ForgetPage() { showTab.clear(); }

	// `infos` refers to the same records.
	static inline Owned<Map<Text, Obj<ActivityInfo>>, Activity> config;
	static inline PerPlayer<Infos, Activity> infos;
	// Activities of the feast, which has a window of its own.
	static inline PerPlayer<Infos, Activity> feastActivities;
	// Id or name of the requested page; empty for none.
	static inline PerPlayer<Text, Activity> showTab;
	// The side game that the table shows: one of these, or another activity.
	static constexpr const char *LOTTERY = "lottery";
	static constexpr const char *PEARLS = "peal_present";
	static inline PerPlayer<Text, Activity> lotteryType;

private:
	static Infos RunningIn(const ActivityUpdate &msg);
	static Obj<ActivityInfo> FindOrRead(const ActivityItemData &item);
	// Activities that scripts have added.
	static inline PerPlayer<Infos> scripted;
};
}
