// The layers of a scene on which views open.
#pragma once

#include "client/assets/Asset.h"

namespace Rivu {
// Shows views, and lists the open ones by template name, the oldest first. Hiding or destroying a view removes it from the list.
template <class Layer> class ViewLayer : public Component {
public:
	// Null when a view of that name is open already, or when the player has left before the answer.
	static Ref<Node> Show(const Text &bundleName, const Text &templateName);
	// Shows the view in any case, above an open one of the same name.
	static Ref<Node> ShowAnother(const Text &bundleName, const Text &templateName);

	// Shows a view with a component of its own. No name may be open twice here.
	template <class T> static Ref<T> Show(const Text &bundleName, const Text &templateName)
	{
		if(!inst || !MayOpen(templateName))
			return nullptr;
		Ref<T> view = Asset::LoadPrefab<T>(inst->node, bundleName, templateName);
		const Ref<Node> opened = RegisterOpened(view ? view->node : nullptr, bundleName, templateName);
		return opened ? view : nullptr;
	}

	// The node that holds the views; null in a scene without this layer.
	static Ref<Node> Root() { return inst ? inst->node : nullptr; }
	static bool IsOpen(const Text &templateName);

	static int GetListViewCount()
	{
		ForgetDestroyedViews();
		return listViews.Size();
	}

	static bool IsAnyOpen() { return GetListViewCount() > 0; }
	// The view that was opened last; null without any.
	static Ref<Node> TopView() { return IsAnyOpen() ? listViews.At(listViews.Size() - 1) : nullptr; }
	static Text GetViewName(int index) { return index >= 0 && index < GetListViewCount() ? listViews.At(index)->name : ""; }

	// Set in OnCreate, so that a scene's views can open windows in OnStart.
	void OnCreate() override { inst = this; }

protected:
	static inline Ref<ViewLayer> inst;
	// The open views.
	static inline SharedList<Ref<Node>> listViews;

private:
	static bool MayOpen(const Text &templateName);
	// Lists the new view, or reports that its template is missing.
	static Ref<Node> RegisterOpened(Ref<Node> view, const Text &bundleName, const Text &templateName);
	// A view that was never live raises no OnDisable.
	static void ForgetDestroyedViews();
};

// Marks a view that passes taps to what lies below it.
class LetsTapsThrough : public Component {};

// The layer of nearly all windows.
class Popup : public ViewLayer<Popup> {
public:
	void OnCreate() override;
	void OnFrame() override;
	// Registers a view that was created elsewhere. Scripts pass `isInsert`; the view goes on top in any case.
	static void PushView(Ref<Node> node, bool isInsert = false);
	static void PopView(Ref<Node> node);
	static SharedList<Ref<Node>> ViewsOpenedSince(double moment);
	// Locks their buttons, see LateTaps.
	static void LockOpenedSince(double moment);
	// Counts all nodes of the layer, also those that are not on the list, such as toasts.
	static int GetChildrenCount() { return Root() ? Root()->ChildCount() : 0; }

	// The open views show data of the former player.
	void OnOtherPlayer();
};

// The layer above the windows.
class PopTop : public ViewLayer<PopTop> {
public:
	static void PushView(Ref<Node> node);
	static void PopView(Ref<Node> node);
};
}
