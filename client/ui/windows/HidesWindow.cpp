#include "HidesWindow.h"

#include "Popup.h"
#include "WindowBase.h"
#include "client/View.h"

using namespace std;

namespace Rivu {
// The new window is not on the list yet.
void HidesWindow::OnCreate()
{
	Ref<Node> below = Popup::TopView();
	if(!below || !below->Get<WindowBase>())
		return;
	hidden = below->GetOrAdd<CanvasGroup>();
	hidden->alpha = 0;
}

void HidesWindow::OnDestroy()
{
	if(hidden)
		hidden->alpha = 1;
}

REFLECT(HidesWindow, Component) {}
}
