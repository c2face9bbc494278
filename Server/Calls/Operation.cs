using System.Buffers.Binary;
using System.Reflection;

namespace Server;

/// <summary>One method of a service, as the wire sees it.</summary>
public sealed class Operation(MethodInfo method)
{
    /// <summary>
    /// The most elements of a list that a call may bring. A game that was offline for a month sends a few hundred; half a million held up
    /// everybody else's calls for twenty seconds.
    /// </summary>
    public const int LONGEST_LIST = 2000;

    /// <summary>By address.</summary>
    public static IReadOnlyDictionary<string, Operation> All { get; } = typeof(Service).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Service)))
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
        .Select(method => new Operation(method))
        .ToDictionary(operation => operation.Address);

    public MethodInfo Method => method;
    public string Address { get; } = $"{method.DeclaringType!.Name}/{method.Name}";
    public Type[] Parameters { get; } = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];

    public bool NeedsSession { get; } =
        !method.IsDefined(typeof(WithoutSessionAttribute)) && !method.DeclaringType!.IsDefined(typeof(WithoutSessionAttribute));

    public bool IsForAdministrator { get; } = method.DeclaringType!.IsDefined(typeof(ForAdministratorAttribute));

    /// <summary>Null unless the block holds just the parameters of this operation, each readable as its type.</summary>
    public object?[]? ReadArguments(ReadOnlySpan<byte> block)
    {
        var arguments = new object?[Parameters.Length];
        for (int i = 0; i < arguments.Length; i++)
        {
            if (!BinaryPrimitives.TryReadInt32LittleEndian(block, out int length) || length < 0 || length > block.Length - sizeof(int))
                return null;

            try
            {
                arguments[i] = Rududa.DeserializeFrom(block.Slice(sizeof(int), length), Parameters[i]);
            }
            catch (Exception)
            {
                // Damaged data fails in as many ways as the records have setters, and they all mean the same.
                return null;
            }

            if (arguments[i] is IList { Count: > LONGEST_LIST } and not Array)
                return null;
            block = block[(sizeof(int) + length)..];
        }

        return block.IsEmpty ? arguments : null;
    }

    public RawReply Invoke(ServerState state, Caller caller, object?[] arguments)
    {
        var service = (Service)Activator.CreateInstance(method.DeclaringType!)!;
        (service.State, service.Caller) = (state, caller);
        object answer = method.Invoke(service, BindingFlags.DoNotWrapExceptions, null, arguments, null)!;
        return answer is IReply reply ? new RawReply(reply.Code, reply.ToBody()) : (ServerResponseCodes)answer;
    }
}
