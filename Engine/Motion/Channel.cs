using System.Collections.Concurrent;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A member that a track writes. Numbers travel as a <see cref="Vector4"/>, so that a frame allocates nothing.</summary>
internal abstract class Channel(EngineObject owner, Type type)
{
    private static readonly Dictionary<Type, Func<Component, object, MemberInfo, Channel>> s_numeric = new()
    {
        [typeof(float)] = Numeric<float>.Make,
        [typeof(int)] = Numeric<int>.Make,
        [typeof(bool)] = Numeric<bool>.Make,
        [typeof(Vector2)] = Numeric<Vector2>.Make,
        [typeof(Vector3)] = Numeric<Vector3>.Make,
        [typeof(Vector4)] = Numeric<Vector4>.Make,
        [typeof(Color)] = Numeric<Color>.Make,
    };

    // A short name stands for the first of these that the object has. Types go by name, so that motion needn't know the interface.
    private static readonly Dictionary<string, string[]> s_shortNames = new()
    {
        ["alpha"] = ["IWidgetOwner.color.a", "UiRect.alpha", "EffectRenderer.tint.a", "_Color.a"],
        ["color"] = ["IWidgetOwner.color", "Widget.color", "EffectRenderer.tint", "Light.color", "_Color"],
        ["x"] = ["Widget.offset.x", "Transform.localPosition.x"],
        ["y"] = ["Widget.offset.y", "Transform.localPosition.y"],
        ["z"] = ["Transform.localPosition.z"],
        ["pos"] = ["Transform.localPosition"],
        ["rot"] = ["Transform.localEulerAngles"],
        ["rotation"] = ["Transform.localEulerAngles.z"],
        ["scale"] = ["Transform.localScale"],
        ["fill"] = ["Sprite.fillAmount"],
    };

    // Every button looks its members up when it wakes.
    private static readonly ConcurrentDictionary<string, (string[] Path, int Axis)> s_members = [];
    private static readonly ConcurrentDictionary<Type, HashSet<string>> s_kinds = [];

    public EngineObject owner { get; } = owner;
    public Type type { get; } = type;
    public PosePart part { get; private set; }

    /// <summary>Null when the object has no such member, or none that can be animated.</summary>
    public static Channel? Find(SceneObject target, string member)
    {
        if (member == "active")
            return new Activity(target);
        if (s_shortNames.TryGetValue(member, out string[]? meanings))
            return FindFirst(target, meanings);

        (string[] path, int axis) = s_members.GetOrAdd(member, Split);
        Channel? whole = path switch
        {
            [.., ['_', ..] value] when path[0] is "material" or ['_', ..] => MaterialValue.Find(target, value),
            [var kind, _, ..] => FirstOfKind(target, kind) is { } owner ? Of(owner, path.AsSpan(1)) : null,
            _ => null,
        };
        return whole is null || axis < 0 ? whole : new Axis(whole, axis) { part = whole.part };
    }

    public abstract Vector4 Get();

    public abstract void Set(Vector4 value);

    /// <summary>For members that are names: a text or a value of an enumeration.</summary>
    public virtual void SetName(object name)
    {
    }

    public static bool IsA(Type type, string name) => s_kinds.GetOrAdd(type, KindsOf).Contains(name);

    private static HashSet<string> KindsOf(Type? type) =>
        type is null ? [] : [type.Name, .. type.GetInterfaces().Select(face => face.Name), .. KindsOf(type.BaseType)];

    private static (string[] Path, int Axis) Split(string member)
    {
        string[] names = member.Split('.');
        int axis = names is [_, .., [var letter]] ? "xyzwrgba".IndexOf(letter) % 4 : -1;
        return (axis < 0 ? names : names[..^1], axis);
    }

    private static Channel? FindFirst(SceneObject target, string[] members)
    {
        Channel? found = null;
        for (int i = 0; found is null && i < members.Length; i++)
            found = Find(target, members[i]);
        return found;
    }

    private static Component? FirstOfKind(SceneObject target, string kind)
    {
        for (int i = 0; i < target.components.Count; i++)
        {
            if (IsA(target.components[i].GetType(), kind))
                return target.components[i];
        }
        return null;
    }

    private static Channel? Of(Component owner, ReadOnlySpan<string> path)
    {
        object? holder = owner;
        foreach (string name in path[..^1])
            holder = holder is null ? null : Fields.FindAny(holder.GetType(), name)?.Get(holder);
        if (holder is null or ValueType || Fields.FindAny(holder.GetType(), path[^1]) is not { } field)
            return null;
        if (field.type == typeof(string) || field.type.IsEnum)
            return new Named(owner, holder, field);

        if (field.member is PropertyInfo { CanWrite: false }
            || !s_numeric.TryGetValue(field.type, out Func<Component, object, MemberInfo, Channel>? make))
            return null;

        Channel channel = make(owner, holder, field.member);
        channel.part = owner is not Transform ? PosePart.None : field.name switch
        {
            nameof(Transform.localScale) => PosePart.Scale,
            nameof(Transform.localPosition) or nameof(Transform.position) => PosePart.Position,
            _ => PosePart.Rotation,
        };
        return channel;
    }

    private sealed class Numeric<T>(Component owner, object holder, MemberInfo member) : Channel(owner, typeof(T)) where T : unmanaged
    {
        private static readonly ConcurrentDictionary<MemberInfo, (Func<object, T>, Action<object, T>)> s_accessors = [];

        private readonly (Func<object, T> Get, Action<object, T> Set) m_access =
            s_accessors.GetOrAdd(member,
                static member => (Accessor<Func<object, T>>(member, false), Accessor<Action<object, T>>(member, true)));

        public static Channel Make(Component owner, object holder, MemberInfo member) => new Numeric<T>(owner, holder, member);

        public override Vector4 Get()
        {
            Vector4 vector = Vector4.zero;
            Unsafe.As<Vector4, T>(ref vector) = m_access.Get(holder);
            return vector;
        }

        public override void Set(Vector4 value) => m_access.Set(
            holder,
            typeof(T) == typeof(int) ? (T)(object)Mathf.RoundToInt(value.x)
            : typeof(T) == typeof(bool) ? (T)(object)(value.x >= 1)
            : Unsafe.As<Vector4, T>(ref value));

        // Reflection would box the value on every call.
        private static TCall Accessor<TCall>(MemberInfo member, bool writes) where TCall : Delegate
        {
            Type[] parameters = writes ? [typeof(object), typeof(T)] : [typeof(object)];
            var method = new DynamicMethod(member.Name, writes ? null : typeof(T), parameters, member.Module, skipVisibility: true);
            ILGenerator code = method.GetILGenerator();
            code.Emit(OpCodes.Ldarg_0);
            code.Emit(OpCodes.Castclass, member.DeclaringType!);
            if (writes)
                code.Emit(OpCodes.Ldarg_1);
            if (member is PropertyInfo property)
                code.Emit(OpCodes.Callvirt, writes ? property.SetMethod! : property.GetMethod!);
            else
                code.Emit(writes ? OpCodes.Stfld : OpCodes.Ldfld, (FieldInfo)member);
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<TCall>();
        }
    }

    private sealed class Named(Component owner, object holder, Field field) : Channel(owner, field.type)
    {
        public override Vector4 Get() => default;

        public override void Set(Vector4 value)
        {
        }

        public override void SetName(object name) => field.Set(holder, name);
    }

    private sealed class Axis(Channel whole, int axis) : Channel(whole.owner, typeof(float))
    {
        public override Vector4 Get() => new(whole.Get()[axis], 0, 0, 0);

        public override void Set(Vector4 value)
        {
            Vector4 all = whole.Get();
            all[axis] = value.x;
            whole.Set(all);
        }
    }

    private sealed class Activity(SceneObject target) : Channel(target, typeof(bool))
    {
        public override Vector4 Get() => target.activeSelf ? Vector4.one : Vector4.zero;

        public override void Set(Vector4 value) => target.SetActive(value.x >= 1);
    }

    /// <summary>A value of the renderer's private material, whichever that is at the moment.</summary>
    private sealed class MaterialValue(Renderer renderer, string name, Type type) : Channel(renderer, type)
    {
        public static new MaterialValue? Find(SceneObject target, string name)
        {
            if (target.Get<Renderer>() is not { } renderer)
                return null;

            // Game code may bring the material later; what the present one doesn't declare counts as a colour if named like one.
            Uniform? declared = renderer.sharedMaterial?.shader.source.uniforms.FirstOrDefault(uniform => uniform.name == name);
            bool isNumber = declared?.name is null ? !name.Contains("Color") && !name.Contains("Tint") : declared.Value.floats == 1;
            return new MaterialValue(renderer, name, isNumber ? typeof(float) : typeof(Color));
        }

        public override Vector4 Get() => renderer.material?.GetVector(name) ?? default;

        public override void Set(Vector4 value) => renderer.material?.Set(name, value);
    }
}

/// <summary>What of a transform a channel moves. Only these blend in a cross-fade.</summary>
[Flags]
internal enum PosePart { None = 0, Position = 1, Rotation = 2, Scale = 4 }
