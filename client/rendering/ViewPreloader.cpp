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
	const ViewName next = views.back();
	views.pop_back();
	Obj<Template> view = Asset::FindTemplate(next.bundleName, next.templateName);
	if(!view)
		return;

	for(Ref<Image> image : view->root->FindAll<Image>(WITH_HIDDEN)) {
		if(Sprites::Has(image->sprite))
			pictures.push_back({.name = image->sprite, .width = image->node->size.x});
	}
}

void ViewPreloader::PaintPicture()
{
	const ShownPicture next = pictures.back();
	pictures.pop_back();
	const Sprite *sprite = Sprites::Find(next.name);
	if(!sprite)
		return;

	// An image that stretches gets the width of the picture itself.
	const float width = next.width > 0 ? next.width : sprite->size.x;
	sprite->RegionFor(width * Screen::PixelsPerUnit());
}

REFLECT(ViewPreloader, Component) {}
}
