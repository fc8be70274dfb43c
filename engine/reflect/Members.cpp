#include "Class.h"

using namespace std;

namespace Engine {
namespace {
	Shared &Target(const Variant &object)
	{
		if(object.Is<Handle>())
			return Object::Demand(object.As<Handle>());
		Obj<Shared> shared = object.IsNone() ? nullptr : object.As<Obj<Shared>>();
		return *shared;
	}

	const StaticMember &Demand(const Text &className, const Text &name)
	{
		Class *c = Class::ByName(className);
		const StaticMember *found = c ? c->FindStatic(name) : nullptr;
		if(!found)
			throw KeyError(className + " has no " + name);
		return *found;
	}
}

Variant GetMember(const Variant &object, const Text &name)
{
	Shared &target = Target(object);
	const Class &c = Class::Of(target);
	if(const Accessor *p = c.FindProperty(name))
		return p->get.call(target, p->get.method, {});
	if(const Field *f = c.FindField(name); f && f->kind->get)
		return f->Get(target);
	const StaticMember *member = c.FindStatic(name);
	return member && member->get ? member->get(member->place) : Variant();
}

void SetMember(const Variant &object, const Text &name, const Variant &value)
{
	Shared &target = Target(object);
	const Class &c = Class::Of(target);
	if(const Accessor *p = c.FindProperty(name)) {
		if(p->set.call)
			p->set.call(target, p->set.method, Args{value});
	}
	else if(const Field *f = c.FindField(name); f && f->kind->set) {
		// The values of an enumeration are numbered from 0, one for each name.
		const Text names = f->kind->names ? f->kind->names : "";
		if(!names.empty()) {
			const int32_t number = value.As<int32_t>();
			if(number < 0 || number > ranges::count(names, ' '))
				throw RangeError(c.Name() + "." + name + " has no value " + to_string(number));
		}
		f->Set(target, value);
	}
	else if(const StaticMember *member = c.FindStatic(name); member && member->set)
		member->set(member->place, value);
}

Variant CallMethod(const Variant &object, const Text &name, const Args &args)
{
	Shared &target = Target(object);
	const Class &c = Class::Of(target);
	if(int count = c.CountMethods(name); count > 1)
		throw KeyError(c.Name() + " has " + to_string(count) + " methods " + name);
	const Method *m = c.FindMethod(name);
	if(!m)
		throw KeyError(c.Name() + " has no method " + name);
	return m->call(target, m->method, args);
}

Variant GetStatic(const Text &className, const Text &name)
{
	const StaticMember &member = Demand(className, name);
	return member.get ? member.get(member.place) : Variant();
}

void SetStatic(const Text &className, const Text &name, const Variant &value)
{
	const StaticMember &member = Demand(className, name);
	if(!member.set)
		throw CastError(className + "." + name + " cannot be written");
	member.set(member.place, value);
}

Variant CallStatic(const Text &className, const Text &name, const Args &args)
{
	const StaticMember &member = Demand(className, name);
	if(!member.call)
		throw CastError(className + "." + name + " cannot be called");
	return member.call(member.function, args);
}
}
