// What Lua scripts and the game have to do with each other. docs/recipes.md tells how a page or a button is written.
#pragma once

#include "Bundle.h"
#include "Component.h"
#include "LuaState.h"
#include "Map.h"

namespace Rivu {
// Lives as long as the program. Scripts come from two bundles: "lua_tolua" with what all of them share, and "lua_app".
//
// Each page or button runs its file anew, with a table `this` of its own. One that runs for too long or takes too much
// memory loses its table and its ears; everything else goes on.
class LuaUtils : public Component {
public:
	static inline Ref<LuaUtils> inst;

	// Of all scripts; there from the first hall on.
	static LuaState &State() { return *state; }
	// Without a name both. Scripts that are read from now on come from there.
	static void InitBundle(const Text &abName = "");

	void OnCreate() override;
	void OnEnable() override;
	void OnLateFrame() override;
	void OnDestroy() override;

	// One script on one object.
	struct TableComponent : Shared {
		Text filePath;
		// "FishLua.insts.table5"
		Text tablePath;
		Box table;
		// All that it has named, and what it has used of the processor's time and of memory.
		Obj<LuaRef> names;
		Obj<CpuBudget> budget = New<CpuBudget>();
		int64_t memory = 0;
	};
	static inline int32_t tableIndex = 1;
	static inline Map<Ref<Node>, List<Obj<TableComponent>>> &tables = Service<Map<Ref<Node>, List<Obj<TableComponent>>>>();

	// The path of its new table; empty when it failed, or has run there before.
	static Text DoFile(const Text &filePath, Ref<Node> obj);
	static bool HasTable(Ref<Node> obj, const Text &filePath);
	// Of the first whose file has that in its name.
	static Box GetTable(Ref<Node> obj, const Text &filePath);
	static void RemoveTable(Ref<Node> obj, const Text &className);
	// For a script that is about to open a window: fails when there are more than anybody looks at.
	static void CountWindows();
	// A function that isn't there is passed over.
	static void Call(const Text &func, const Box &arg);
	// These belong to the page that asks for them.
	static std::function<void(const Args &)> BoundCall(Obj<LuaRef> func);
	static Callback<void()> Bound(Obj<LuaRef> func, const Box &arg = {});
	static void BindButton(Ref<Node> root, const Text &btnName, Obj<LuaRef> func, const Box &arg);

	// A function hears an event once, and gets its arguments as one list; a message comes as its text. Without a
	// function all are forgotten.
	static void ListenEvent(const Text &evt, Obj<LuaRef> func);
	static void IgnoreEvent(const Text &evt, Obj<LuaRef> func);
	static void TriggerEvent(const Text &evt, const Box &args);
	static void ListenMessage(const Text &key, Obj<LuaRef> func);
	static void IgnoreMessage(const Text &key, Obj<LuaRef> func);
	// "frame", "late" or "fixed": calls it with the seconds since then, until it fails.
	static void AddBeat(const Text &beat, Obj<LuaRef> func);
	static void RemoveBeat(const Text &beat, Obj<LuaRef> func);
	// The application's modules are read anew when they are next asked for, and nobody hears anything any more.
	static void Reset();

	// Services for pages
	static int64_t GetItemCount(int32_t itemId);
	static Text CurrentScene();
	static int32_t WeaponLevel();
	static int32_t SlotLevel();
	static Text MoneyFormat(int64_t money, int32_t minLength);
	static Text DecodeBase64(const Text &text);
	static void SetLayer(Ref<Node> root, const Text &layerName);
	static void ShowReward(const Box &rewards);
	static void SendRequest(const Text &name, const Args &args);

	static void PopActivity(const Text &tab);
	static void JumpToNewDice(int32_t diceNum, int64_t baseChip);
	static void JumpToWarcraftFreeCoinRoulette(int32_t diceNum, int64_t baseChip);
	// Whether that tip has not been seen today; from then on it has.
	static bool GetWarcraftTipSign(const Text &name);

	// What is left, in words. Moments are "yyyy-MM-dd HH:mm:ss" on the server's clock; the last one takes seconds since 1970.
	static Text CalcCountdown(const Text &endTime);
	static Text CalcWeekLeft(const Text &startTime, int32_t week);
	static Text CalcDayLeft(const Text &startTime, int32_t week);
	static Text CalcLeftTime(const Text &endTime);

	// Asks first. Who has too few coupons is led to where they are sold.
	static void Buy(const Text &name, int32_t price, const Text &cmd, const Text &action, const Text &paramName, const Box &paramValue);
	static void BuyFishCoin(int32_t count, int32_t price);
	static void BuySlotsDeal(const Text &proId, int32_t price);

	static void PopUpStoreWindow();
	// Whether the slot machine that was played last needs no download, and the way there.
	static bool CanToSlotGame();
	static void ToSlotGame();

	// A draw is on its way.
	static inline bool isLuckyStrikeDraw = false;
	static void LuckyStrikeDraw(int32_t type);
	static void LuckyStrikeBox(int32_t index);
	static void ThemeGet(const Box &taskId);
	static void ThemeExchange(const Box &rewardId);
	static void ThemeSetRemind(const Box &rewardId, bool isOn);

	void OnEvent(Text evt, Args args);
	void OnMessage(Text key, Text message);

private:
	using Page = Obj<TableComponent>;
	// Who hears something, and the page that it belongs to.
	struct Ear {
		Obj<LuaRef> func;
		Page owner;
		bool operator==(const Ear &) const = default;
	};
	using Ears = std::map<Text, std::vector<Ear>>;
	enum Outcome { GOOD, FAILED, ENDLESS };

	static std::optional<Text> Read(const Text &path);
	static Page PageAt(const Text &tablePath);
	static Page Greediest();
	// Runs something of that page, and ends the page when it knows no end. When memory is full, the greediest one goes.
	static Outcome Enter(const Page &owner, FunctionRef step);
	static void End(const Page &owner);
	static void Add(Ears &ears, const Text &name, Obj<LuaRef> func);
	static bool Remove(Ears &ears, const Text &name, Obj<LuaRef> func);
	// Who does worse than that hears nothing any more.
	static Outcome Deliver(Ears &ears, const Text &name, const Box &what, Outcome worst = FAILED);
	void OnLoaded(int index);
	void EndDraw() { isLuckyStrikeDraw = false; }
	Routine Beat();
	Routine BeatFixed();

	struct Kept {
		std::map<Text, Obj<Bundle>> bundles;
		Obj<LuaState> state;
		Ears events, messages, beats;
		// Whatever belongs to no page.
		Page shared = New<TableComponent>(), running = shared;
	};
	static inline std::map<Text, Obj<Bundle>> &bundles = Service<Kept>().bundles;
	static inline Obj<LuaState> &state = Service<Kept>().state;
	static inline Ears &_events = Service<Kept>().events, &_msgs = Service<Kept>().messages, &beats = Service<Kept>().beats;
	static inline Page &shared = Service<Kept>().shared, &running = Service<Kept>().running;
};
}
