/*
 * Delivers a call to a method known only by its name. Deliver takes the candidates for the
 * receiver's class and the name, which FindHandlers collects on the first request, picks one by
 * the argument and invokes it. At most one method runs per call, and what it throws is logged.
 */
namespace Engine;

/// <summary>Calls methods by name, whatever their visibility; each is looked up once per class.</summary>
internal static class Messages
{
    private const BindingFlags DECLARED = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// A name without a match is kept too, as an empty array, so a repeated miss costs no second
    /// search.
    /// </summary>
    private static readonly Dictionary<(Type, string), Handler[]> s_handlers = [];

    /// <summary>All instance methods, those of the most derived class first.</summary>
    public static IEnumerable<MethodInfo> MethodsOf(Type type)
    {
        for (Type? level = type; level is not null; level = level.BaseType)
        {
            foreach (MethodInfo method in level.GetMethods(DECLARED))
            {
                if (!method.ContainsGenericParameters)
                    yield return method;
            }
        }
    }

    public static bool Deliver(object receiver, string method, object? argument)
    {
        if (!s_handlers.TryGetValue((receiver.GetType(), method), out Handler[]? handlers))
            s_handlers[(receiver.GetType(), method)] = handlers = FindHandlers(receiver.GetType(), method);

        // An exact match wins wherever it stands, otherwise the first that can be called. Given 5
        // and Hit(string), Hit() and Hit(object) in that order, the first is passed over, Hit() is
        // remembered and Hit(object) is invoked.
        Handler? chosen = null;
        foreach (Handler handler in handlers)
        {
            bool exact = argument is null ? handler.Parameter is null : handler.Parameter?.IsInstanceOfType(argument) == true;
            if (exact)
            {
                chosen = handler;
                break;
            }

            if (handler.Parameter is null || (argument is null && !handler.Parameter.IsValueType))
                chosen ??= handler;
        }

        try
        {
            _ = chosen?.Parameter is null ? chosen?.Invoker.Invoke(receiver) : chosen.Invoker.Invoke(receiver, argument);
        }
        catch (Exception error)
        {
            Log.Write(error);
        }

        // Also true when the method threw.
        return chosen is not null;
    }

    private static Handler[] FindHandlers(Type type, string name) =>
    [
        .. MethodsOf(type)
            .Where(method => method.Name == name && method.GetParameters().Length <= 1)
            .Select(method => new Handler(MethodInvoker.Create(method), method.GetParameters().FirstOrDefault()?.ParameterType)),
    ];

    private sealed record Handler(MethodInvoker Invoker, Type? Parameter);
}
