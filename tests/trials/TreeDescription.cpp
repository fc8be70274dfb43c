/*
 * Walks a tree depth first and writes each node's values, the readable fields of its components
 * and then its children in braces into one stream. References are followed: a handle becomes the
 * name of a node, and a shared object is written out where it is first met. One set of seen
 * objects serves the whole walk, which keeps it finite when such objects refer to each other in a
 * circle.
 */
#include "TreeDescription.h"

#include "client/assets/Asset.h"
#include "engine/anim/Clip.h"

using namespace std;

namespace Rivu {
namespace {
	class TreeDescription {
	public:
		void AddNode(Ref<Node> node)
		{
			words << node->name << ' ' << node->tag << ' ' << node->layer << ' ' << node->IsActive();
			for(Vec3 v : {node->localPos, node->localEuler, node->localScale})
				words << ' ' << v.x << ',' << v.y << ',' << v.z;
			for(Vec2 v : {node->size, node->anchorMin, node->anchorMax, node->pivot})
				words << ' ' << v.x << ',' << v.y;
			for(Ref<Component> c : node->GetAll<Component>())
				AddFields(*c);
			words << " {\n";
			for(Ref<Node> child : node->Children())
				AddNode(child);
			words << "}\n";
		}

		Text ToText() const { return words.str(); }

	private:
		void AddFields(Shared &object)
		{
			words << "\n  " << Class::Of(object).Name();
			for(const Field *field : Class::Of(object).Fields()) {
				// Fields without a getter cannot be read and are left out.
				if(field->kind->get) {
					words << ' ' << field->name << '=';
					AddValue(field->Get(object));
				}
			}
		}

		void AddValue(const Variant &value)
		{
			if(value.Is<Handle>()) {
				Object *object = Object::Find(value.As<Handle>());
				auto *component = dynamic_cast<Component *>(object);
				// A component is told by the name of its node. A handle whose object is gone, or
				// is neither of the two, gives "-".
				auto *node = component ? &*component->node : dynamic_cast<Node *>(object);
				words << (node ? node->name : "-");
			}
			else if(value.Is<Args>()) {
				for(const Variant &item : value.As<Args>()) {
					words << ',';
					AddValue(item);
				}
			}
			else if(value.Is<Obj<Shared>>())
				AddObject(value.As<Obj<Shared>>().Get());
			else
				words << value.ToText();
		}

		void AddObject(Shared *object)
		{
			// The insertion runs only for an object that exists, so null never enters the set and
			// does not read as "seen" the second time.
			if(!object || !seen.insert(object).second)
				words << (object ? "seen" : "-");
			else if(auto *other = dynamic_cast<Template *>(object))
				AddNode(other->root);
			else if(auto *text = dynamic_cast<TextAsset *>(object))
				words << text->text;
			else if(auto *clip = dynamic_cast<Clip *>(object)) {
				words << clip->name << ' ' << clip->length;
				for(const Curve &curve : clip->curves) {
					for(const Curve::Key &key : curve.keys)
						words << ' ' << curve.path << key.time << ',' << key.value.x << ',' << key.value.y << ',' << key.sprite;
				}
			}
			else
				AddFields(*object);
		}

		ostringstream words;
		set<Shared *> seen;
	};
}

Text DescribeTree(Ref<Node> root)
{
	TreeDescription description;
	description.AddNode(root);
	return description.ToText();
}
}
