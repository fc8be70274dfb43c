#pragma once

#include "client/core/TimeLeft.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
// A side button that a script has added. Its functions get the dock: Awake at once, OnShow when the button `dock.go` has been
// created, OnTimeOver, OnStart, OnDisable, OnDestroy, and OnEnable from the second time on.
class DockLua : public Dock {
public:
	DockLua() : Dock("", "", Left) {}
	// `pos` is the name of a position: "Left", "Top" ...
	static void AddDock(const Text &bundleName, const Text &templateName, const Variant &pos, int order, bool visible, const Text &file);
	void Init(const Text &luafile);
	using Dock::Show;
	void Show(Ref<Node> parent) override;
	// Gives a button of limited time its countdown.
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
