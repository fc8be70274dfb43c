#include "WindowFrame.h"

#include "Middle.h"
#include "client/View.h"
#include "client/ui/widgets/BalanceLabel.h"

using namespace std;

namespace Rivu {
namespace {
	// All that is open, the highest first.
	vector<Ref<Node>> WindowsFromTop(const SharedList<Ref<Node>> &popups)
	{
		vector<Ref<Node>> windows;
		for(const SharedList<Ref<Node>> &layer : {Middle::Panels(), popups}) {
			for(Ref<Node> window : layer) {
				if(window && window->IsLive())
					windows.push_back(window);
			}
		}
		ranges::reverse(windows);
		// Message boxes lie above windows that open later.
		ranges::stable_partition(windows, [](const Ref<Node> &window) { return window->name == "message_box"; });
		return windows;
	}
}

void WindowFrame::Update(const SharedList<Ref<Node>> &popups)
{
	bool isCovered = false;
	for(const Ref<Node> &window : WindowsFromTop(popups)) {
		for(Ref<WindowFrame> frame : window->FindAll<WindowFrame>(WITH_HIDDEN)) {
			if(isCovered)
				frame->HideTitleBar();
			else
				frame->ShowTitleBar();
		}
		// Tips and cards leave what lies below as bright as it was.
		isCovered |= bool(window->Find("mask"));
	}
}

void WindowFrame::HideTitleBar()
{
	constexpr float TITLE_BAR_HEIGHT = 73;
	if(!hidden.empty())
		return;
	for(const char *name : {"figure", "title", "btnClose"})
		Hide(node->Find(name));

	const float barBottom = node->localPos.y + node->WholeSize().y / 2 - TITLE_BAR_HEIGHT;
	for(Ref<Node> part : node->Parent()->Children()) {
		// Balances stay: the question may be whether to buy something.
		if(part != node && part->localPos.y > barBottom && !part->Get<BalanceLabel>())
			Hide(part);
	}
}

void WindowFrame::Hide(Ref<Node> part)
{
	Ref<CanvasGroup> group = part ? part->GetOrAdd<CanvasGroup>() : nullptr;
	// Parts with another alpha are fading by themselves.
	if(group && group->alpha == 1) {
		group->alpha = 0;
		hidden.push_back(group);
	}
}

void WindowFrame::ShowTitleBar()
{
	for(Ref<CanvasGroup> group : exchange(hidden, {})) {
		if(group)
			group->alpha = 1;
	}
}

REFLECT(WindowFrame, Component) {}
}
