#include "ViewPreloader.h"

#include "Background.h"
#include "Screen.h"
#include "View.h"

using namespace std;

namespace Rivu {
void ViewPreloader::Begin(Ref<Node> page, vector<ViewName> views) { page->Add<ViewPreloader>()->views = std::move(views); }

void ViewPreloader::OnFrame()
{
	constexpr auto FRAME_BUDGET = 4ms;
	auto end = chrono::steady_clock::now() + FRAME_BUDGET;
	// Pictures on the screen have priority.
	while(Background::IsFree() && LoadNext() && chrono::steady_clock::now() < end) {}
}

// False when nothing is left to load.
bool ViewPreloader::LoadNext()
{
	if(pictures.empty()) {
		if(views.empty())
			return false;
		auto [bundle, name] = views.back();
		views.pop_back();

		if(Obj<Template> view = Asset::Find(bundle, name)) {
			for(Ref<Image> image : view->root->FindAll<Image>(true)) {
				if(Sprites::Has(image->sprite))
					pictures.push_back({.name = image->sprite, .width = image->node->size.x});
			}
		}
		return true;
	}

	// An image that stretches gets the width of the picture itself.
	auto [name, width] = pictures.back();
	if(const Sprite *picture = Sprites::Find(name))
		picture->RegionFor((width > 0 ? width : picture->size.x) * Screen::PixelsPerUnit());
	pictures.pop_back();
	return true;
}

REFLECT(ViewPreloader, Component) {}
}
