// What the server has to tell of each part of the game: the red dots.
#pragma once

#include "EventCenter.h"
#include "MsgBase.h"
#include "PerPlayer.h"

namespace Rivu {
struct NotifyBase {
	Text name;
	int32_t type = 0, count = 0;
	// Whether the server wants to know that the player has looked.
	bool report = false;
	void Read(const Json &in)
	{
		bool needReport = false;
		READ(in, name, type, count, report, needReport);
		report |= needReport;
	}
};

struct Notifies {
	static constexpr bool isDelayable = true;
	List<NotifyBase> modules;
	void Read(const Json &in) { DEMAND(in, modules); }
};
using MsgGameNotify = Result<Notifies>;
// The answer to a report is of the same form, and never waits.
struct NotifyReport : Notifies { static constexpr bool isDelayable = false; };
using MsgGameNotifyReport = Result<NotifyReport>;

class GameNotify {
public:
	// What is told again replaces what was known. Raises "game_notify".
	static void OnMsgGameNotify(const Notifies &msg);
	// Whether a dot is due, for one part or for several that have a name together.
	static bool GetNotify(const Text &name);
	static bool has(const Text &name) { return notifyList.Has(name) && notifyList.At(name).count > 0; }

	// Of what the game knows by itself the server says nothing.
	using Knows = bool (*)();
	static bool Know(const Text &name, Knows isDue);
	// Something of that may have changed.
	static void Refresh() { EventCenter::Trigger("game_notify"); }

	static inline PerPlayer<Map<Text, NotifyBase>> notifyList;
};

namespace NetSender {
	// Only where the server wants to know.
	void ReportNotify(Text name);
}
}

// A red dot that needs no word from the server:
//
//     GAME_KNOWS("3day_gift") { return ThreeDayGiftModel::IsDue(); }
#define GAME_KNOWS(name) GAME_KNOWS_AS(name, __COUNTER__)
#define GAME_KNOWS_AS(name, N) GAME_KNOWS_NAMED(name, N)
#define GAME_KNOWS_NAMED(name, N) \
	static bool IsDue##N(); \
	[[maybe_unused]] static const bool isDueKnown##N = ::Rivu::GameNotify::Know(name, &IsDue##N); \
	static bool IsDue##N()
