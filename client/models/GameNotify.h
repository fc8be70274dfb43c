// Red dots: the server's notices for the parts of the game.
#pragma once

#include "client/core/EventCenter.h"
#include "client/core/PerPlayer.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct NotifyBase {
	Text name;
	int type = 0, count = 0;
	// Whether the server wants a report when the player has looked.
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
	SharedList<NotifyBase> modules;
	void Read(const Json &in) { READ_REQUIRED(in, modules); }
};
using MsgGameNotify = Result<Notifies>;

// The answer to a report has the same form, but is never delayed.
struct NotifyReport : Notifies {
	static constexpr bool isDelayable = false;
};
using MsgGameNotifyReport = Result<NotifyReport>;

// Which dots are due.
class GameNotify {
public:
	// A new notice replaces the last one of the same part. Raises "game_notify".
	static void OnMsgGameNotify(const Notifies &msg);
	// Whether a dot is due, for one part or for several that share a name.
	static bool GetNotify(const Text &name);
	static bool has(const Text &name) { return notifyList.Has(name) && notifyList.At(name).count > 0; }

	// Dots that the client decides by itself; the server sends no notices for them.
	using IsDue = bool (*)();
	static bool Register(const Text &name, IsDue isDue);
	// Call this when such a dot may have changed.
	static void Refresh() { EventCenter::Trigger("game_notify"); }

	// The server's notices, by the name of their dot.
	static inline PerPlayer<Map<Text, NotifyBase>, GameNotify> notifyList;
};

namespace NetSender {
	// Reports a notice only if the server wants it.
	void ReportNotify(Text name);
}
}

// A red dot that the client decides by itself:
//
//     LOCAL_RED_DOT("3day_gift") { return ThreeDayGiftModel::IsDue(); }
#define LOCAL_RED_DOT(name) LOCAL_RED_DOT_AS(name, __COUNTER__)
#define LOCAL_RED_DOT_AS(name, N) LOCAL_RED_DOT_NAMED(name, N)
#define LOCAL_RED_DOT_NAMED(name, N) \
	static bool IsDue##N(); \
	[[maybe_unused]] static const bool isDueKnown##N = ::Rivu::GameNotify::Register(name, &IsDue##N); \
	static bool IsDue##N()
