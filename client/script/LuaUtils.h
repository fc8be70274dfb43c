// Connects Lua scripts with the game. docs/recipes.md shows how to write a page or a button.
#pragma once

#include "LuaServices.h"
#include "ScriptListeners.h"
#include "client/core/Owned.h"
#include "engine/assets/Bundle.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Lives as long as the program. Scripts come from two bundles: "lua_tolua" for shared code, and "lua_app".
//
// Each page or button runs its file anew, with a table `this` of its own, see ScriptPages.
class LuaUtils : public Component, public LuaServices {
public:
	static inline Owned<Ref<LuaUtils>, LuaUtils> inst;

	// The state that all scripts share; it exists from the first lobby on.
	static LuaState &State() { return *pages.state; }
	// Reloads one bundle, or both without a name. Scripts that are read later come from there.
	static void InitBundle(const Text &abName = "");

	void OnCreate() override;
	void OnEnable() override;
	void OnLateFrame() override;
	void OnDestroy() override;

	using TableComponent = ScriptPage;

	// The number of the next table.
	static inline Owned<int, LuaUtils> tableIndex = 1;

	// Returns the path of the new table; an empty path when the script failed, or already runs on this node.
	static Text DoFile(const Text &filePath, Ref<Node> obj);
	static bool HasTable(Ref<Node> obj, const Text &filePath);
	// The table of the first script whose path contains `filePath`.
	static Variant GetTable(Ref<Node> obj, const Text &filePath);
	static void RemoveTable(Ref<Node> obj, const Text &className);
	// Call this before a script opens a window: throws when too many are open.
	static void CountWindows();
	// Ignores a function that does not exist.
	static void Call(const Text &callback, const Variant &arg);
	// Callbacks for the page that creates them: one passes its arguments on, the other always this one. No function, no callback.
	static std::function<void(const Args &)> BoundCall(Obj<LuaRef> callback);
	static Callback<void()> CallbackFor(Obj<LuaRef> callback, const Variant &arg = {});
	static void BindButton(Ref<Node> root, const Text &buttonName, Obj<LuaRef> callback, const Variant &arg);

	// Each function is added only once per event, and gets the arguments as one list; a message arrives as text.
	// Ignoring without a function removes all listeners, for a page its own ones.
	static void ListenEvent(const Text &event, Obj<LuaRef> callback);
	static void IgnoreEvent(const Text &event, Obj<LuaRef> callback);
	static void TriggerEvent(const Text &event, const Variant &args);
	static void ListenMessage(const Text &key, Obj<LuaRef> callback);
	static void IgnoreMessage(const Text &key, Obj<LuaRef> callback);
	// `beat` is "frame", "late" or "fixed": calls the function with the seconds since the last beat, until the function fails.
	static void AddBeat(const Text &beat, Obj<LuaRef> callback);
	static void RemoveBeat(const Text &beat, Obj<LuaRef> callback);
	// Removes all listeners, for a page its own ones. The application's modules are read again when they are next required.
	static void Reset();

	void OnEvent(Text event, Args args);
	void OnMessage(Text key, Text message);

private:
	static std::optional<Text> Read(const Text &path);
	static void RemoveListenersOf(const ScriptPages::Page &page);
	void OnLoaded(int index);
	Routine CallEachFrame();
	Routine CallEachStep();

	// Scripts outlive the component: a closing game may still call them.
	struct Scripts {
		std::map<Text, Obj<Bundle>> bundles;
		ScriptListeners _events, _msgs, beats;
	};

	static inline Scripts &scripts = Service<Scripts>();
	static inline ScriptPages &pages = Service<ScriptPages>();
};
}
