using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A field or property that content sets by name.</summary>
public sealed class Field
{
    private bool? m_nullable, m_plain;
    private Accessor? m_accessor;

    internal Field(MemberInfo member)
    {
        this.member = member;
        type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        name = member.Name;
    }

    public string name { get; }

    public Type type { get; }

    public Type owner => member.DeclaringType!;

    /// <summary>Declared with a question mark: content may leave it unset.</summary>
    public bool nullable => m_nullable ??= (member is FieldInfo info
        ? new NullabilityInfoContext().Create(info)
        : new NullabilityInfoContext().Create((PropertyInfo)member)).ReadState != NullabilityState.NotNull;

    internal MemberInfo member { get; }

    /// <summary>Its value refers to nothing that a clone would have to copy or follow.</summary>
    internal bool isPlain =>
        m_plain ??= type == typeof(string) || (type.IsValueType && Fields.Of(Nullable.GetUnderlyingType(type) ?? type).Count == 0);

    private Accessor accessor => m_accessor ??= member is PropertyInfo { CanWrite: true } && owner.IsSubclassOf(typeof(Component))
        ? (Accessor)Activator.CreateInstance(typeof(PropertyAccessor<,>).MakeGenericType(owner, type), member)!
        : new Accessor(member);

    public object? Get(object target) => accessor.Get(target);

    public void Set(object target, object? value) => accessor.Set(target, value);

    internal void Copy(object from, object to) => accessor.Copy(from, to);

    private class Accessor(MemberInfo member)
    {
        public virtual object? Get(object target) =>
            member is FieldInfo field ? field.GetValue(target) : ((PropertyInfo)member).GetValue(target);

        public virtual void Set(object target, object? value)
        {
            if (member is FieldInfo field)
                field.SetValue(target, value);
            else
                ((PropertyInfo)member).SetValue(target, value);
        }

        public virtual void Copy(object from, object to) => Set(to, Get(from));
    }

    /// <summary>
    /// A window copies tens of thousands of properties. Reflection would box each, and stop to compile a stub for every getter and setter.
    /// </summary>
    private sealed class PropertyAccessor<TOwner, T>(PropertyInfo property) : Accessor(property) where TOwner : class
    {
        private readonly Func<TOwner, T> m_get = property.GetMethod!.CreateDelegate<Func<TOwner, T>>();
        private readonly Action<TOwner, T> m_set = property.SetMethod!.CreateDelegate<Action<TOwner, T>>();

        public override object? Get(object target) => m_get((TOwner)target);

        public override void Set(object target, object? value) => m_set((TOwner)target, value is null ? default! : (T)value);

        // Only a clone copies, and its two components are of one class; the checked casts would cost more than the copy.
        public override void Copy(object from, object to) => m_set(Unsafe.As<TOwner>(to), m_get(Unsafe.As<TOwner>(from)));
    }
}
