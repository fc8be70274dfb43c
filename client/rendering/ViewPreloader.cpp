/*
 * Prepares views in small steps while a page is shown. OnFrame repeats DoNextStep within a time
 * budget; LoadView queues the pictures of one view, and PaintPicture works them off before the
 * next view is loaded.
 */
#include "ViewPreloader.h"

#include "client/View.h"
#include "engine/core/ThreadPool.h"
#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
void ViewPreloader::Begin(Ref<Node> page, vector<ViewName> views) { page->Add<ViewPreloader>()->views = std::move(views); }

void ViewPreloader::OnFrame()
{
	constexpr auto FRAME_BUDGET = 4ms;
	// The time is checked only after a step, so an idle pool allows at least one step in each
	// frame, and a long step may exceed the budget.
	auto end = chrono::steady_clock::now() + FRAME_BUDGET;
	// Pictures on the screen have priority.
	while(ThreadPool::IsIdle() && DoNextStep() && chrono::steady_clock::now() < end) {}
}

bool ViewPreloader::DoNextStep()
{
	if(!pictures.empty())
		PaintPicture();
	else if(!views.empty())
		LoadView();
	else
		return false;
	return true;
}

void ViewPreloader::LoadView()
{
	// Taken from the end, so the views load in reverse order.
	const ViewName next = views.back();
	views.pop_back();
	Obj<Template> view = Asset::FindTemplate(next.bundleName, next.templateName);
	if(!view)
		return;

	for(Ref<Image> image : view->root->FindAll<Image>(WITH_HIDDEN)) {
		// An image that stretches with its parent gets the width of the picture itself.
		if(const Sprite *sprite = Sprites::Has(image->sprite) ? Sprites::Find(image->sprite) : nullptr)
			pictures.push_back({.name = image->sprite, .width = image->node->size.x > 0 ? image->node->size.x : sprite->size.x});
	}
}

void ViewPreloader::PaintPicture()
{
	const ShownPicture next = pictures.back();
	pictures.pop_back();
	if(const Sprite *sprite = Sprites::Find(next.name))
		sprite->RegionFor(next.width * Screen::PixelsPerUnit());
}

REFLECT(ViewPreloader, Component) {}
}
