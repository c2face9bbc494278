using System.Linq.Expressions;
using System.Reflection;
using Expression = System.Linq.Expressions.Expression;

namespace Tests;

/// <summary>Handlers of any type that do nothing, for tests that find the types by themselves.</summary>
internal static class EmptyHandler
{
    public static Delegate Of(Type type)
    {
        MethodInfo call = type.GetMethod("Invoke")!;
        ParameterExpression[] parameters = [.. call.GetParameters().Select(parameter => Expression.Parameter(parameter.ParameterType))];
        return Expression.Lambda(type, Expression.Default(call.ReturnType), parameters).Compile();
    }
}
