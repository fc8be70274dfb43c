// The buttons around the edges of a screen. A new one is a small class and the template of its button:
//
//     class DockHelp : public Dock {
//     public:
//         DockHelp() : Dock("ui_lobby", "btnHelp", Top, 7) {}
//         void OnStart() override { Show(); }
//     };
//     DOCK(DockHelp, "lobby") {}
#pragma once

#include "Component.h"

namespace Rivu {
class DockMore;

// Knows its button and its place, and decides by itself when it wants to be seen.
class Dock : public Component {
public:
	// The columns from the edges inwards, and the rows.
	// A family of docks that hears events of its own is described, too, and names itself here.
	using Kind = Dock;
	enum Position { LeftEdge, Left, LeftNext, RightEdge, Right, RightNext, Top, Bottom, BottomBig };

	Dock(Text bundleName, Text templateName, Position pos, int32_t order, bool visible = false)
		: bundleName(std::move(bundleName)), templateName(std::move(templateName)), pos(pos), order(order), visible(visible) {}

	// Below 0 when it comes before the other one.
	virtual int CompareTo(const Dock &other) const { return order - other.order; }
	// Its button, made on the first call, goes into that slot.
	virtual void Show(Ref<Node> parent);

	// What is left of the time in which it is there: its button tells it. 0 for one that stays.
	virtual int64_t SecondsLeft() const { return 0; }
	virtual void OnTimeOver() {}

	// Its button comes, or moves up, at the end of the frame, and goes at once.
	void Show();
	void Hide();
	void SetVisible(bool on)
	{
		if(on || visible)
			on ? Show() : Hide();
	}

	Text bundleName, templateName;
	Position pos;
	// Lower ones take the first slots.
	int32_t order;
	bool visible;
	Ref<Node> go;

private:
	void TellTime();
};
constexpr const char *NamesOf(Dock::Position) { return "LeftEdge Left LeftNext RightEdge Right RightNext Top Bottom BottomBig"; }

// Has the slots of one screen, and lays its docks into them: each column in the order of their ranks, at
// most once a frame. The docks stand on its own node.
class DockManager : public Component {
public:
	static inline Ref<DockManager> inst;

	void OnCreate() override { inst = this; }
	void OnStart() override { Init(); }
	void OnLateFrame() override;

	void Refresh();

	List<Ref<Node>> leftEdge, left, leftNext, rightEdge, right, rightNext, top, bottom, bottomBig;
	// Somebody has come or gone.
	bool refresh = false;

protected:
	virtual void Init();
	void AddDocks(const Text &screen);

private:
	static constexpr int COLUMNS = Dock::BottomBig + 1;

	// Those for whom a column has no place are behind its last one.
	void Lay(const std::vector<Ref<Dock>> &docks, const List<Ref<Node>> &slots, Ref<DockMore> &rest);
	void PlaceColumns();

	Ref<DockMore> more[COLUMNS];
};

// The screens on which a class of docks stands.
struct DockPlace {
	DockPlace(const Class &dock, std::initializer_list<const char *> screens);
	static std::vector<const Class *> On(const Text &screen);
};
}

// Stands for REFLECT, and names the screens: "lobby", "game", "slots_hall", "slots_game".
#define DOCK(T, ...) \
	namespace { const ::Rivu::DockPlace placeOf##T(::Engine::ClassOf<T>(), {__VA_ARGS__}); } \
	REFLECT(T, T::Kind)
