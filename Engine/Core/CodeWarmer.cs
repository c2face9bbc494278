using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Has the runtime compile the program on a spare core while the loading screen shows. Left to itself it compiles each method
/// at its first call, on the main thread: that was half of the start, and most of the first opening of a window.
/// </summary>
internal static class CodeWarmer
{
    private const int FEWEST_CORES = 3;
    private const BindingFlags DECLARED =
        BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static void Start(Assembly assembly)
    {
        if (Environment.ProcessorCount >= FEWEST_CORES)
            new Thread(() => Compile(assembly.GetTypes())) { IsBackground = true, Priority = ThreadPriority.Lowest }.Start();
    }

    /// <summary>Runs none of their code, not even static constructors. What is generic must wait for its first call.</summary>
    public static void Compile(IEnumerable<Type> types)
    {
        foreach (Type type in types.Where(type => !type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate))))
        {
            foreach (MethodBase method in type.GetMethods(DECLARED).Concat<MethodBase>(type.GetConstructors(DECLARED)).Where(IsWorthIt))
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }

    private static bool IsWorthIt(MethodBase method) =>
        !method.IsAbstract && !method.ContainsGenericParameters && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl)
        && method.Name is not ("PrintMembers" or "Deconstruct" or nameof(ToString) or nameof(Equals) or nameof(GetHashCode));
}
