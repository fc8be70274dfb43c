#include "ViewPreloader.h"

#include "View.h"

using namespace std;

namespace Rivu {
void ViewPreloader::Begin(Ref<Node> page, vector<pair<Text, Text>> views) { page->Add<ViewPreloader>()->views = std::move(views); }

void ViewPreloader::OnFrame()
{
	constexpr auto MOST = 4ms;
	auto end = chrono::steady_clock::now() + MOST;
	while(TakeNext() && chrono::steady_clock::now() < end) {}
}

// False when there is none left.
bool ViewPreloader::TakeNext()
{
	if(pictures.empty()) {
		if(views.empty())
			return false;
		auto [bundle, name] = views.back();
		views.pop_back();
		if(Obj<Template> view = Asset::Find(bundle, name))
			for(Ref<Image> image : view->root->All<Image>(true))
				if(Sprites::Has(image->sprite))
					pictures.push_back(image->sprite);
		return true;
	}
	if(const Sprite *picture = Sprites::Find(pictures.back()))
		picture->For(0);
	pictures.pop_back();
	return true;
}

REFLECT(ViewPreloader, Component) {}
}
