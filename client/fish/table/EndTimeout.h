#pragma once

#include "Component.h"

namespace Rivu {
// What the server begins at the table it also ends, but that message may be lost, and then a lock, ice or a beam would stay for
// ever. This raises it itself after a timeout, as long as the node is there.
class EndTimeout : public Component {
public:
	// The message is the one that ends it. Whoever expects it once more gives it as much time again.
	static void Expect(Ref<Node> node, float seconds, Json message);
	// It has ended in another way.
	static void Forget(Ref<Node> node, const Text &key);
	void OnDestroy() override;

	// While the one that is heard comes from here: how it really ended nobody knows.
	static inline bool isSaying = false;

private:
	bool IsSame(const Json &other) const;
	void Hear(const Json &other);
	void Say();

	Json message;
	Text key;
};
}
