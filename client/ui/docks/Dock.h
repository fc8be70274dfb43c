// The buttons around the edges of a screen. A new one is a small class and the template of its button:
//
//     class DockHelp : public Dock {
//     public:
//         DockHelp() : Dock("ui_lobby", "btnHelp", Top, 7) {}
//         void OnStart() override { Show(); }
//     };
//     DOCK(DockHelp, "lobby") {}
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class DockMore;

// A button at the edge of a screen. Each class knows its template and its place, and decides when to show.
class Dock : public Component {
public:
	// A family of docks with events of its own is reflected, too, and names itself here.
	using Kind = Dock;
	// The columns from the edges inwards, then the rows.
	enum Position : int { LeftEdge, Left, LeftNext, RightEdge, Right, RightNext, Top, Bottom, BottomBig };
	friend constexpr const char *NamesOf(Position) { return "LeftEdge Left LeftNext RightEdge Right RightNext Top Bottom BottomBig"; }

	// For a button that is there from the beginning.
	static constexpr bool SHOWN = true;

	// For a button that needs no place before or behind the others.
	static constexpr int USUAL_ORDER = 9;

	Dock(Text bundleName, Text templateName, Position pos, int order = USUAL_ORDER, bool visible = false)
		: bundleName(std::move(bundleName)), templateName(std::move(templateName)), pos(pos), order(order), visible(visible)
	{}

	// The order of two docks: below 0 when this one comes before the other.
	virtual int CompareTo(const Dock &other) const { return order - other.order; }
	// While such a dock is visible on the right, the others there stand on the left.
	virtual bool TakesWholeSide() const { return false; }
	// Puts the dock's button into that slot; the first call creates the button.
	virtual void Show(Ref<Node> parent);

	// The remaining time, shown on the button. 0 for a dock without an end.
	virtual int64_t SecondsLeft() const { return 0; }
	virtual void OnTimeOver() {}

	// The button appears or moves up at the end of the frame, and disappears at once.
	void Show();
	void Hide();

	void SetVisible(bool on)
	{
		if(on)
			Show();
		else if(visible)
			Hide();
	}

	Text bundleName, templateName;
	Position pos;
	// Lower orders take the first slots. Docks of the same order stand by the names of their classes.
	int order;
	bool visible;
	Ref<Node> go;

protected:
	// Shows SecondsLeft anew.
	void StartCountdowns();
};

// Owns the slots of one screen and lays out its docks: each column in the docks' order, at most once a frame. The docks are
// components of the manager's node.
class DockManager : public Component {
public:
	static inline Ref<DockManager> inst;

	void OnCreate() override { inst = this; }
	void OnStart() override { Init(); }
	void OnLateFrame() override { LayOutIfDue(); }

	void Refresh();

	// A dock was shown or hidden: the current screen lays out its docks at the end of the frame.
	static void RefreshSoon()
	{
		if(inst)
			inst->refresh = true;
	}

	// The slots of each Dock::Position.
	SharedList<Ref<Node>> leftEdge, left, leftNext, rightEdge, right, rightNext, top, bottom, bottomBig;
	// The docks are laid out at the end of this frame.
	bool refresh = false;

protected:
	virtual void Init();
	// Lays out the docks if one was shown or hidden in this frame, and tells whether that was so.
	bool LayOutIfDue();
	// The bundle of the button that opens a drawer.
	virtual const char *MoreBundle() const { return "ui_base"; }
	void AddDocks(const Text &screen);
	// Where a column that is not full begins.
	virtual int FirstSlotOf(Dock::Position, int /*emptySlots*/) const { return 0; }

private:
	static constexpr int COLUMNS = Dock::BottomBig + 1;

	const SharedList<Ref<Node>> &SlotsOf(Dock::Position column) const;
	// The column where the dock shows at this moment.
	int ColumnOf(const Dock &dock) const;
	// Docks without a slot go into the drawer in the column's last slot.
	void PlaceDocks(const std::vector<Ref<Dock>> &docks, Dock::Position column);
	void PlaceColumns();
	// The distance from the edge of the screen to the middle of its first column.
	static float ColumnDistance();

	Ref<DockMore> drawers[COLUMNS];
};

// The screens on which a class of docks stands.
struct DockPlace {
	DockPlace(const Class &dock, std::initializer_list<const char *> screens);
	static std::vector<const Class *> ClassesOn(const Text &screen);
};
}

// Replaces REFLECT, and names the screens: "lobby", "game", "slots_hall", "slots_game".
#define DOCK(T, ...) \
	namespace { \
		const ::Rivu::DockPlace placeOf##T(::Engine::ClassOf<T>(), {__VA_ARGS__}); \
	} \
	REFLECT(T, T::Kind)
