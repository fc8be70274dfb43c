#include "PlayedStates.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Skeleton.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// The class of that name, which may have a namespace.
	const Class *FindClass(const Text &name)
	{
		const auto known = ranges::find_if(Class::All(),
			[&](const Class *kind) { return kind->Name().substr(kind->Name().rfind('.') + 1) == name; });
		return known == Class::All().end() ? nullptr : *known;
	}

	// The states of a part that plays some; nothing for all others.
	const Clips *ClipsOf(const Ref<Object> &part)
	{
		if(!part)
			return nullptr;
		if(const auto *animator = dynamic_cast<const Animator *>(&*part))
			return &animator->clips;
		// node->Get<Animator>()->Play("fill")
		if(const auto *node = dynamic_cast<const Node *>(&*part))
			return ClipsOf(Ref<Object>(node->Get<Animator>()));
		const auto *body = dynamic_cast<const Skeleton *>(&*part);
		return body ? &body->clips : nullptr;
	}
}

PlayedStates::PlayedStates()
{
	EachFile(Paths::Root() + "client", {".cpp", ".h"}, [&](const fs::path &file) { Read(file); });
}

void PlayedStates::Read(const fs::path &file)
{
	// The class before a place: void Sack::OnFilled(), class Sack : public Component {
	static const regex OWNER(R"((?:^|\n)(?:[^\s#/}][^\n;]*?\b(\w+)::~?\w+\(|\t*class (\w+)[^;{]*\{))");
	static const regex PLAY(R"((?:^|[^\w.>:])(\w+)(?:->Get<Animator>\(\))?->Play\(([^;]*?)\))"), STATE(R"-("(\w+)"(?! \+))-");
	const Text code = Files::ReadBytes(file);
	vector<pair<ptrdiff_t, Text>> owners;
	EachMatch(code, OWNER, [&](const smatch &owner) { owners.emplace_back(owner.position(), owner[owner[1].matched ? 1 : 2]); });
	EachMatch(code, PLAY, [&](const smatch &play) {
		const auto next = ranges::upper_bound(owners, play.position(), {}, [](const auto &owner) { return owner.first; });
		const Class *owner = next == owners.begin() ? nullptr : FindClass(prev(next)->second);
		const Text states = play[2];
		EachMatch(states, STATE, [&](const smatch &state) {
			// Some code asks first.
			if(owner && !Texts::Contains(code, "ClipLength(" + Quoted(state[1]) + ") > 0"))
				playedBy[owner].push_back({.part = play[1], .state = state[1], .file = file, .position = size_t(play.position(1))});
		});
	});
}

void PlayedStates::AddTemplate(const Text &file, Node &root)
{
	for(Ref<Component> component : root.FindAll<Component>(WITH_HIDDEN)) {
		for(auto &[owner, all] : playedBy) {
			for(Played &played : component->Kind().IsA(*owner) ? all : span<Played>()) {
				const Field *field = component->Kind().FindField(played.part);
				const bool isPart = field && field->kind->tag == ValueKind::REFERENCE;
				const Clips *clips = isPart ? ClipsOf(field->Get(*component).As<Ref<Object>>())
					: played.part == "node" ? ClipsOf(Ref<Object>(component->node))
											: nullptr;
				if(!clips)
					continue;
				played.isThere |= bool(FindClip(*clips, played.state));
				played.others = file + " has ";
				for(const Obj<Clip> &clip : *clips)
					played.others += (played.others.ends_with(' ') ? "" : ", ") + clip->name;
			}
		}
	}
}

void PlayedStates::ReportMissing(Mistakes &mistakes) const
{
	for(const auto &[owner, all] : playedBy) {
		for(const Played &played : all) {
			if(!played.isThere && !played.others.empty()) {
				mistakes.Report(played.file, Files::ReadBytes(played.file), played.position,
					played.part + " has no state " + played.state + ": " + played.others);
			}
		}
	}
}
}
