using System.Buffers.Binary;
using System.Reflection;

namespace Server;

/// <summary>One method of a service, as the wire sees it.</summary>
public sealed class Operation(MethodInfo method)
{
    /// <summary>
    /// What is read of a text or a list that a call brings, wherever in its arguments it stands. No game sends more: one that was offline
    /// for a month posts a few hundred records. The rest is passed over instead of refused, because a game that is refused posts the same
    /// again for ever.
    /// </summary>
    public const int LONGEST_TEXT = 4000, LONGEST_LIST = 2000;

    /// <summary>By address.</summary>
    public static IReadOnlyDictionary<string, Operation> All { get; } = typeof(Service).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Service)))
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
        .Select(method => new Operation(method))
        .ToDictionary(operation => operation.Address);

    private readonly ReadLimits[] m_limits = [.. method.GetParameters().Select(parameter =>
        new ReadLimits(parameter.GetCustomAttribute<LongTextAttribute>()?.MaxLength ?? LONGEST_TEXT, LONGEST_LIST))];

    private readonly long[] m_largest =
        [.. method.GetParameters().Select(parameter => parameter.GetCustomAttribute<UpToAttribute>()?.Largest ?? Numbers.LARGEST)];

    public MethodInfo Method => method;
    public string Address { get; } = $"{method.DeclaringType!.Name}/{method.Name}";
    public Type[] Parameters { get; } = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];

    public bool NeedsSession { get; } = !IsMarked<WithoutSessionAttribute>(method);

    /// <summary>Whether it is carried out before there is a configuration.</summary>
    public bool IsEarly { get; } = IsMarked<EarlyAttribute>(method);

    public bool IsForAdministrator { get; } = IsMarked<ForAdministratorAttribute>(method);

    /// <summary>Whether only a player may call it who has committed a record.</summary>
    public bool NeedsRecord { get; } = !IsMarked<WithoutRecordAttribute>(method) && !IsMarked<WithoutSessionAttribute>(method)
        && !IsMarked<ForAdministratorAttribute>(method);

    private static bool IsMarked<T>(MethodInfo method) where T : Attribute =>
        method.IsDefined(typeof(T)) || method.DeclaringType!.IsDefined(typeof(T));

    /// <summary>Null unless the block holds just the parameters of this operation, each readable as its type.</summary>
    /// <param name="body">Begins with the block. It is used up.</param>
    /// <param name="count">The length of the block.</param>
    public object?[]? ReadArguments(byte[] body, int count)
    {
        ReadOnlySpan<byte> block = body.AsSpan(0, count);
        object?[] arguments = new object?[Parameters.Length];
        for (int i = 0; i < arguments.Length; i++)
        {
            if (!BinaryPrimitives.TryReadInt32LittleEndian(block, out int length) || length < 0 || length > block.Length - sizeof(int))
                return null;

            try
            {
                // A value is read from the beginning of an array. What stood there has been read already.
                block.Slice(sizeof(int), length).CopyTo(body);
                arguments[i] = Numbers.Bound(Rududa.Deserialize(body, length, Parameters[i], m_limits[i]), m_largest[i]);
            }
            catch (Exception)
            {
                // Damaged data fails in as many ways as the records have setters, and they all mean the same.
                return null;
            }

            block = block[(sizeof(int) + length)..];
        }

        return block.IsEmpty ? arguments : null;
    }

    public RawReply Invoke(ServerState state, Caller caller, object?[] arguments)
    {
        var service = (Service)Activator.CreateInstance(method.DeclaringType!)!;
        service.State = state;
        service.Caller = caller;
        object answer = method.Invoke(service, BindingFlags.DoNotWrapExceptions, null, arguments, null)!;
        return answer is IReply reply ? new RawReply(reply.Code, reply.ToBody(), reply.IsShared) : (ServerResponseCodes)answer;
    }
}

/// <summary>Marks a text that may be longer than <see cref="Operation.LONGEST_TEXT"/>, such as a log.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class LongTextAttribute(int maxLength) : Attribute
{
    public int MaxLength => maxLength;
}
