/*
 * Emits small dynamic methods that read or set a field or property, or call a constructor, on
 * instances typed as object. Getter, Setter and Creator each supply only the body; Compile derives
 * the signature from the delegate type, appends the return and binds the result. The emitted code
 * converts no values, so T must be the member's own type.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>Compiles typed access to members and constructors, private and read-only ones included.</summary>
    private static class Accessors
    {
        public static Func<object, T> Getter<T>(MemberInfo member) => Compile<Func<object, T>>(member, code =>
        {
            LoadOwner(code, member);
            if (member is FieldInfo field)
                code.Emit(OpCodes.Ldfld, field);
            else
                code.Emit(OpCodes.Callvirt, ((PropertyInfo)member).GetMethod!);
        });

        public static Action<object, T> Setter<T>(MemberInfo member) => Compile<Action<object, T>>(member, code =>
        {
            LoadOwner(code, member);
            code.Emit(OpCodes.Ldarg_2);
            if (member is FieldInfo field)
                code.Emit(OpCodes.Stfld, field);
            else
                code.Emit(OpCodes.Callvirt, ((PropertyInfo)member).SetMethod!);
        });

        /// <summary>
        /// Nothing is pushed before the call, so the constructor must take no parameters.
        /// </summary>
        public static Func<object> Creator(ConstructorInfo constructor) =>
            Compile<Func<object>>(constructor, code => code.Emit(OpCodes.Newobj, constructor));

        private static void LoadOwner(ILGenerator code, MemberInfo member)
        {
            // The instance is argument 1, behind the unused target; the cast throws
            // InvalidCastException for an object of another type.
            code.Emit(OpCodes.Ldarg_1);
            code.Emit(OpCodes.Castclass, member.DeclaringType!);
        }

        private static TDelegate Compile<TDelegate>(MemberInfo member, Action<ILGenerator> emit) where TDelegate : Delegate
        {
            // Argument 0 is an unused target: a delegate bound to one is called without shuffling its arguments.
            MethodInfo signature = typeof(TDelegate).GetMethod(nameof(Action.Invoke))!;
            // For Action<object, int> this gives object, object, int: the target, the instance and
            // the value, which Setter loads as argument 2.
            Type[] parameters = [typeof(object), .. signature.GetParameters().Select(parameter => parameter.ParameterType)];
            var method = new DynamicMethod(member.Name, signature.ReturnType, parameters, member.Module, skipVisibility: true);
            ILGenerator code = method.GetILGenerator();
            emit(code);
            code.Emit(OpCodes.Ret);
            return method.CreateDelegate<TDelegate>(member);
        }
    }
}
