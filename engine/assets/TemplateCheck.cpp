#include "TemplateCheck.h"

#include "engine/anim/Animator.h"
#include "engine/core/Log.h"
#include "engine/system/Files.h"

#include <regex>

using namespace std;

namespace Engine {
namespace {
	// The place of a word in a file, with its line; the first line when the word comes from a piece.
	Text PlaceOf(const Text &word, const Text &file)
	{
		const Text text = Files::Exists(file) ? Files::ReadBytes(file) : "";
		smatch found;
		const bool isThere = regex_search(text, found, regex("\\b" + word + "\\b"));
		return file + ":" + to_string(1 + (isThere ? count(text.begin(), found[0].first, '\n') : 0));
	}

	// Adds the clips that lead to missing clips or call missing methods.
	void CheckClips(Ref<Node> node, const Text &file, vector<Text> &mistakes)
	{
		if(Ref<Animator> animator = node->Get<Animator>()) {
			for(const Obj<Clip> &clip : animator->clips) {
				for(const ClipTransition &next : clip->transitions) {
					if(!FindClip(animator->clips, next.to)) {
						mistakes.push_back(PlaceOf(next.to, file) + ": " + clip->name + " leads to " + next.to + ", which " + node->name +
							" has not");
					}
				}
				for(const ClipEvent &event : clip->events) {
					auto hasMethod = [&](Ref<Component> c) { return Class::Of(*c).FindMethod(event.method) != nullptr; };
					if(!node->GetAll<Component>().HasAny(hasMethod)) {
						mistakes.push_back(PlaceOf(event.method, file) + ": " + clip->name + " calls " + event.method +
							", which nothing on " + node->name + " has");
					}
				}
			}
		}

		for(Ref<Node> child : node->Children())
			CheckClips(child, file, mistakes);
	}
}

vector<Text> FindMistakes(Bundle &bundle, const Text &sourceFolder)
{
	Log::TakeLines();
	vector<Text> all;
	for(const Text &name : bundle.Names(AssetKind::TEMPLATE)) {
		if(Obj<Template> found = bundle.Load<Template>(name))
			CheckClips(found->root, sourceFolder + bundle.Name() + "/" + name + ".yaml", all);
	}
	bundle.All<Shared>();

	// The loader logs a mistake with the file in which it stands; other lines are not about templates.
	for(const Text &line : Log::TakeLines()) {
		if(size_t at = line.find(sourceFolder); at != Text::npos)
			all.push_back(line.substr(at, line.find("\nstacktrace") - at));
	}

	// A mistake in a piece is found at each of its uses.
	vector<Text> mistakes;
	for(const Text &mistake : all) {
		if(ranges::find(mistakes, mistake) == mistakes.end())
			mistakes.push_back(mistake);
	}
	return mistakes;
}
}
