/*
 * Opens views on two layers and keeps the list of those that are open. Show checks the name, loads
 * the prefab and passes it to RegisterOpened, which calls the layer's own PushView. That adds a
 * component whose OnDisable calls PopView, so hiding a view is enough to take it off the list.
 * Popup also updates the window frame, reports to BI and tells LateTaps about each opening and
 * about the closing of views that take touches.
 */
#include "Popup.h"

#include "LateTaps.h"
#include "Middle.h"
#include "ViewRefresh.h"
#include "WindowFrame.h"
#include "client/View.h"
#include "client/net/CurrentMessage.h"
#include "client/net/Intent.h"
#include "client/platform/BI.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
// Removes a view from the list when the view is destroyed or hidden.
class PopupWindow : public ViewRefresh {
public:
	void OnDisable() override { Popup::PopView(node); }

	// Set when PushView adds this component; ViewsOpenedSince compares it.
	const double openTime = Time::GameTime();
};

class PopTopWindow : public Component {
public:
	void OnDisable() override { PopTop::PopView(node); }
};

template <class Layer> Ref<Node> ViewLayer<Layer>::Show(const Text &bundleName, const Text &templateName)
{
	return inst && MayOpen(templateName) ? ShowAnother(bundleName, templateName) : nullptr;
}

template <class Layer> Ref<Node> ViewLayer<Layer>::ShowAnother(const Text &bundleName, const Text &templateName)
{
	// MayOpen is not asked here, so neither an open view of that name nor a late answer prevents
	// the opening.
	if(!inst)
		return nullptr;
	return RegisterOpened(Asset::LoadPrefab(inst->node, bundleName, templateName), bundleName, templateName);
}

template <class Layer> bool ViewLayer<Layer>::IsOpen(const Text &templateName)
{
	// Destroyed views must go first, as the search reads the name of each entry.
	ForgetDestroyedViews();
	return listViews.HasAny([&](Ref<Node> view) { return view->name == templateName; });
}

template <class Layer> bool ViewLayer<Layer>::MayOpen(const Text &templateName)
{
	if(CurrentMessage::IsTooLate()) {
		Log::Info("The player has left: " + templateName);
		return false;
	}
	if(IsOpen(templateName)) {
		Log::Info("Window is Exist!");
		return false;
	}
	return true;
}

template <class Layer> Ref<Node> ViewLayer<Layer>::RegisterOpened(Ref<Node> view, const Text &bundleName, const Text &templateName)
{
	if(view)
		Layer::PushView(view);
	else {
		Log::Warning("cannot open " + templateName + " of " + bundleName);
		EventCenter::Trigger("evt_popup_missing", {templateName});
	}
	return view;
}

template <class Layer> void ViewLayer<Layer>::ForgetDestroyedViews()
{
	for(Ref<Node> view : listViews) {
		if(!view)
			listViews.Remove(view);
	}
}

// The bodies of the template's methods are in this file, so other files can link to them only
// through these two instantiations.
template class ViewLayer<Popup>;

template class ViewLayer<PopTop>;

namespace {
	// Tips take no touches, and cards pass them to what lies below.
	bool PassesTouches(const Node &view)
	{
		Ref<CanvasGroup> group = view.Get<CanvasGroup>();
		return view.Get<LetsTapsThrough>() || (group && !group->blocksTouches);
	}
}

void Popup::OnCreate()
{
	ViewLayer::OnCreate();
	// The parent holds the windows and what lies below them, so a lock on it covers both.
	LateTaps::BeginScene(node->Parent());

	// Runs whenever the views are asked for, and so reads the list as it is then. A destroyed view
	// may still be listed, hence the null check.
	Intent::FindOpenViewsWith([] {
		vector<Ref<Node>> views;
		if(inst)
			views.push_back(inst->node);
		for(Ref<Node> view : listViews) {
			if(view && !PassesTouches(*view))
				views.push_back(view);
		}
		for(Ref<Node> panel : Middle::Panels())
			views.push_back(panel);
		return views;
	});
}

void Popup::OnFrame()
{
	// LateTaps compares this time with that of a closing to choose between the long and the short
	// lock. The back key counts as a press.
	if(Input::WasPressed() || Input::WasBackPressed())
		LateTaps::OnPress();
}

void Popup::PushView(Ref<Node> node, bool)
{
	Log::Info("Popup::PushView::" + node->name);
	node->Add<PopupWindow>();
	// A prefab's OnCreate has run by now, so HidesWindow still found the window below as the top
	// view.
	listViews.Add(node);

	WindowFrame::Update(listViews);
	LateTaps::OnOpened(node);
	EventCenter::Trigger("popup_show_window", {node->name});
	BI::Report(GAME_STATE, {{"action", "PushView"}, {"type", node->name}});
}

void Popup::PopView(Ref<Node> node)
{
	// A window that opens within this time after another has closed replaces it.
	constexpr double REPLACED_WITHIN_SECONDS = 0.1;

	Log::Info(node->name);
	// Removed first, so that the frame is updated without this view and LockOpenedSince does not
	// lock it.
	listViews.Remove(node);
	WindowFrame::Update(listViews);
	BI::Report(GAME_STATE, {{"action", "PopView"}, {"type", node->name}});
	if(PassesTouches(*node))
		return;

	// When a window closes at 10.00, one opened at 9.95 is locked. One that opens after the
	// closing is locked by LateTaps::OnOpened.
	LockOpenedSince(Time::GameTime() - REPLACED_WITHIN_SECONDS);
	LateTaps::OnClosed(*node);
}

void Popup::LockOpenedSince(double moment)
{
	for(Ref<Node> view : ViewsOpenedSince(moment))
		LateTaps::LockButtons(view);
}

SharedList<Ref<Node>> Popup::ViewsOpenedSince(double moment)
{
	SharedList<Ref<Node>> opened;
	for(Ref<Node> view : listViews) {
		if(!view)
			continue;
		if(Ref<PopupWindow> window = view->Get<PopupWindow>(); window && window->openTime >= moment)
			opened.Add(view);
	}
	return opened;
}

void Popup::OnOtherPlayer()
{
	for(Ref<Node> view : listViews)
		DestroyNow(view);
}

void PopTop::PushView(Ref<Node> node)
{
	Log::Info(node->name);
	// This layer only lists its views: no window frame, no lock against late taps and no repeated
	// requests.
	node->Add<PopTopWindow>();
	listViews.Add(node);
}

void PopTop::PopView(Ref<Node> node)
{
	Log::Info(node->name);
	listViews.Remove(node);
}

REFLECT(Popup, Component)
{
	STATICS(PushView, PopView, GetListViewCount, GetViewName, GetChildrenCount);
	ON_EVENT("evt_other_player", OnOtherPlayer);
}

REFLECT(LetsTapsThrough, Component) {}
REFLECT(PopupWindow, ViewRefresh) {}
REFLECT(PopTop, Component) {}
REFLECT(PopTopWindow, Component) {}
}
