// Components whose behaviour stands in a Lua file.
#pragma once

#include "Dock.h"
#include "TimeLeft.h"

namespace Rivu {
// In templates: `LuaComponent: app/Regatta` runs that file for this node, which its functions get. They are OnEnable,
// Awake when an activity page is opened, OnStart, OnDisable and OnDestroy, all as they like.
class LuaComponent : public Component {
public:
	void OnCreate() override;
	void Init(const Json &data);
	void OnEnable() override { Call("OnEnable"); }
	void OnStart() override { Call("OnStart"); }
	void OnDisable() override { Call("OnDisable"); }
	void OnDestroy() override;

	Text luafile;
	Text className;

private:
	void Call(const char *step);
};

// A side button that a script has added. Its functions get the dock: Awake at once, OnShow when its button `dock.go` has been
// made, OnTimeOver, OnStart, OnDisable, OnDestroy, and OnEnable from the second time on.
class DockLua : public Dock {
public:
	DockLua() : Dock("", "", Left, 9) {}
	// "Left", "Top" ... as the positions are called.
	static void AddDock(const Text &bundleName, const Text &templateName, const Box &pos, int32_t order, bool visible, const Text &file);
	void Init(const Text &luafile);
	using Dock::Show;
	void Show(Ref<Node> parent) override;
	// For one that is there for a while only.
	void SetSecondsLeft(int64_t seconds);
	int64_t SecondsLeft() const override { return left; }
	void OnTimeOver() override { Call("OnTimeOver"); }
	void OnEnable() override { Call("OnEnable"); }
	void OnStart() override { Call("OnStart"); }
	void OnDisable() override { Call("OnDisable"); }
	void OnDestroy() override;

	Text className;

private:
	void Call(const char *step);
	TimeLeft left;
};
}
