#pragma once

#include "ClientLine.h"
#include "ServerFeature.h"
#include "sandbox/account/Account.h"

#include <typeindex>

namespace Rivu {
// What an answer has changed and said so far. A part of an answer, or one that another asks for, has a transaction of its own. Messages
// wait until all has succeeded; what fails is undone.
class Transaction {
public:
	using Features = std::map<std::type_index, Obj<ServerFeature>>;

	struct Message {
		Json message;
		double delaySeconds;
		ClientLine::Cause cause;
	};

	Transaction(Account &account, Features &features) : account(account), features(features), stateBefore(account.GetState()) {}

	// Call this before an answer uses a feature, or replaces it: only what is known here can be undone.
	template <class P> void Keep()
	{
		const std::type_index type = typeid(P);
		if(kept.contains(type))
			return;
		Obj<ServerFeature> feature = features[type];
		std::function<void()> restore;
		if(P *present = static_cast<P *>(feature.Get()))
			restore = [present, before = New<P>(std::as_const(*present))] { *present = *before; };
		kept.emplace(type, KeptFeature{std::move(feature), std::move(restore)});
	}

	void Send(Message message) { messages.push_back(std::move(message)); }
	const std::vector<Message> &Messages() const { return messages; }
	const Account::Counts &ItemsBefore() const { return stateBefore.itemCounts; }

	// Adds what a part of this answer has done.
	void Add(Transaction part);
	void Undo();

private:
	struct KeptFeature {
		// None when the answer has made it.
		Obj<ServerFeature> feature;
		std::function<void()> restore;
	};

	Account &account;
	Features &features;
	const Account::State stateBefore;
	std::map<std::type_index, KeptFeature> kept;
	std::vector<Message> messages;
};
}
