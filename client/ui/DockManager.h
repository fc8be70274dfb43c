#pragma once

#include "Dock.h"

namespace Rivu {
// Has the slots of one screen, and lays its docks into them: each column in the order of their ranks, at
// most once a frame. The docks stand on its own node.
class DockManager : public Component {
public:
	static inline Ref<DockManager> inst;

	void OnCreate() override { inst = this; }
	void OnStart() override { Init(); }
	void OnLateFrame() override;
	void OnDestroy() override { Release(); }

	void Refresh();

	List<Ref<Node>> leftEdge, left, leftNext, rightEdge, right, rightNext, top, bottom, bottomBig;
	// Somebody has come or gone.
	bool refresh = false;

protected:
	virtual void Init();
	virtual void Release();
	void AddDocks(const Text &screen);
	void OnEventDeviceOrientation(Args) { PlaceColumns(); }

private:
	void Set(const List<Ref<Node>> &slots, int index, Ref<Dock> dock);
	// Keeps the side columns clear of cameras and round corners.
	void PlaceColumns();
};

class DockManagerLobby : public DockManager {
public:
	// The drawer covers the left column while it is open.
	void OnShowLeftMenu(Args args);

protected:
	void Init() override;
};

class DockManagerGame : public DockManager {
public:
	void OnShowMenu(Args) { CoverByMenu(true); }
	void OnHideMenu(Args) { CoverByMenu(false); }

protected:
	void Init() override;

private:
	void CoverByMenu(bool on);
};
}
