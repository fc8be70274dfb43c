#pragma once

#include "client/assets/Asset.h"
#include "client/core/Owned.h"

namespace Rivu {
// A layer whose views stand in ascending order, each nearer to the viewer than the one before.
class UIPopup : public Component {
public:
	struct NodeInfo {
		Text nodeName;
		float order;
		float depth;
		bool operator==(const NodeInfo &) const = default;
	};

	static Ref<Node> Load(const Text &bundleName, const Text &templateName, bool checkReduplicate);

	template <class T> static Ref<T> Load(const Text &bundleName, const Text &templateName, bool checkReduplicate)
	{
		Ref<Node> view = Load(bundleName, templateName, checkReduplicate);
		return view ? view->Get<T>() : nullptr;
	}

	static void OnNodeDestroy(const Text &nodeName);
	// Keeps the first child, which belongs to the layer itself.
	static void Clear();
	static int Count() { return inst->node->ChildCount(); }

	void OnCreate() override { inst = this; }
	void OnDestroy() override { nodes.Clear(); }

	static inline Owned<Ref<UIPopup>, UIPopup> inst;

private:
	static inline SharedList<NodeInfo> nodes;
	static bool CheckReduplicate(const Text &nodeName);
	static void Add(const Text &nodeName, Ref<class UIPopupProperty> pop);
};

// The place of a popup among the others, and the depth that it takes in front of the ones below.
class UIPopupProperty : public Component {
public:
	void OnDestroy() override { UIPopup::OnNodeDestroy(nodeName); }

	float order = 0;
	float depth = 1;
	Text nodeName;
};
}
