using System.Buffers.Binary;

namespace Server;

/// <summary>
/// A player record as bytes. The real class wants the whole game around it, so the server reads the few members it needs where
/// they stand, and steps over the rest.
/// </summary>
public sealed class StoredRecord
{
    private const ushort SCALAR_MARK = 0x8000;
    private const ushort REVISION_HEADER = SCALAR_MARK | 1000;

    /// <summary>The record stays as its player has sent it. But what is read of it goes on to others.</summary>
    private static readonly ReadLimits s_limits = new(Operation.LONGEST_TEXT, Operation.LONGEST_LIST);

    private const int WIDTH_MASK = 0x0F;
    private const byte SELF_MARKER = 0xFF;

    private readonly int m_revisionAt;

    private StoredRecord(byte[] bytes, PlayerSummary summary, int revisionAt)
    {
        Bytes = bytes;
        Summary = summary;
        m_revisionAt = revisionAt;
    }

    public byte[] Bytes { get; }
    public PlayerSummary Summary { get; }

    /// <summary>Null for bytes that are no record with a revision.</summary>
    public static StoredRecord? Parse(byte[]? bytes)
    {
        try
        {
            return bytes != null && Read<PlayerSummary>(bytes) is { } summary && FindRevision(bytes) is { } at
                ? new StoredRecord(bytes, summary, at)
                : null;
        }
        catch (Exception error) when (error is ArgumentException or IndexOutOfRangeException or InvalidCastException or OverflowException)
        {
            return null;
        }
    }

    /// <summary>
    /// A part of the record, such as <see cref="StoredFleet"/>. Damaged ones fail in as many ways as their members have setters.
    /// </summary>
    public T Read<T>() where T : class, new() => Read<T>(Bytes) ?? new T();

    /// <summary>
    /// The bytes with another revision: <see cref="Bytes"/> itself, rewritten, where the number fits. Else their length changes by
    /// an even number, since later strings stand at even offsets.
    /// </summary>
    public byte[] Revise(int revision)
    {
        int oldCount = Bytes[m_revisionAt], count = sizeof(int) - int.LeadingZeroCount(revision) / 8;
        count += (count + oldCount) % 2;
        if (count > sizeof(int))
            throw new OverflowException($"The revision {revision} does not fit in place of the last one");

        Span<byte> number = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(number, revision);
        if (count != oldCount)
            return [.. Bytes.AsSpan(0, m_revisionAt), (byte)count, .. number[..count], .. Bytes.AsSpan(m_revisionAt + 1 + oldCount)];

        number[..count].CopyTo(Bytes.AsSpan(m_revisionAt + 1));
        return Bytes;
    }

    private static T? Read<T>(byte[] bytes) where T : class => (T?)Rududa.Deserialize(bytes, bytes.Length, typeof(T), s_limits);

    /// <summary>Where the value of the revision begins; the last one, as for any reader.</summary>
    private static int? FindRevision(byte[] bytes)
    {
        int? found = null;
        for (int at = Rududa.HeaderSize + 1; at < bytes.Length;)
        {
            ushort header = BinaryPrimitives.ReadUInt16LittleEndian(bytes.AsSpan(at));
            at += sizeof(ushort);
            if (header == REVISION_HEADER)
                found = at;
            at = checked(at + SizeOfValue(bytes.AsSpan(at), isScalar: header >= SCALAR_MARK));
        }

        return found is { } start && bytes[start] <= sizeof(int) && start + bytes[start] < bytes.Length ? found : null;
    }

    private static int SizeOfValue(ReadOnlySpan<byte> value, bool isScalar)
    {
        if (isScalar)
            return 1 + value[0];

        int width = value[0] == SELF_MARKER ? 0 : value[0] & WIDTH_MASK, total = 0;
        for (int i = width; i > 0; i--)
            total = checked(total * 256 + value[i]);
        return Math.Max(total, 1);
    }
}

/// <summary>
/// The ships with their crew, under the numbers of <see cref="PlayerData"/>. They look themselves up in the design tables.
/// </summary>
public sealed class StoredFleet
{
    [Member(2)] public HeroCollection Heroes { get; set; } = new();
    [Member(9)] public Crew Crew { get; set; } = new();
    [Member(1008)] public StoredDestroyerState? Destroyer { get; set; }
}

/// <summary>What the player holds, under the same numbers.</summary>
public sealed class StoredStock
{
    [Member(3)] public Inventory Inventory { get; set; } = new();
    [Member(252)] public StoredClanBossState? ClanBoss { get; set; }

    /// <summary>How many he has of each item.</summary>
    public Dictionary<int, long> Count() => Enumerable.Range(0, Inventory.StacksCount).Select(index => Inventory[index])
        .GroupBy(stack => stack.Id).ToDictionary(stacks => stacks.Key, stacks => stacks.Sum(stack => (long)stack.Count));
}

/// <summary>The same of <see cref="DestroyerState"/>.</summary>
public sealed class StoredDestroyerState
{
    [Member(3)] public int MaxWavesCompleted { get; set; }
}

/// <summary>The same of <see cref="ClanBossState"/>.</summary>
public sealed class StoredClanBossState
{
    [Member(6)] public DateTime Ts { get; set; }
}

/// <summary>The members of <see cref="PlayerData"/> that the server needs beside these, under the same numbers.</summary>
public sealed class PlayerSummary
{
    [Member(1)] public string? Name { get; set; }
    [Member(12)] public int Level { get; set; }
    [Member(13)] public int Experience { get; set; }
    [Member(16)] public int VIPLevel { get; set; }
    [Member(38)] public StoredSubscriptions? Subscriptions { get; set; }
    [Member(42)] public FrameData? FrameData { get; set; }
    [Member(43)] public AvatarData? AvatarData { get; set; }
    [Member(203)] public int TimeZone { get; set; }
    [Member(204)] public int InboxCounter { get; set; }
    [Member(209)] public int CommonInboxCounter { get; set; }
    [Member(232)] public int PlatformInboxCounter { get; set; }
    [Member(234)] public int TotalPayment { get; set; }
    [Member(238)] public int LastPurchaseTs { get; set; }
    [Member(242)] public int PurchaseCount { get; set; }
    [Member(247)] public int EquippedTitleId { get; set; } = -1;
    [Member(259)] public PlayerProfileStorage? PlayerProfileStorage { get; set; }
    [Member(990)] public float PlayerFleetPower { get; set; }
    [Member(997)] public int DayOfGame { get; set; }
    [Member(1000)] public int Revision { get; set; }
    [Member(1005)] public List<int>? Blacklist { get; set; }
    [Member(1013)] public StoredCodeHunt? CodeHunt { get; set; }
}

/// <summary>The same of <see cref="SubscriptionStates"/>.</summary>
public sealed class StoredSubscriptions
{
    [Member(1)] public List<StoredSubscription> List { get; set; } = [];
}

/// <summary>The same of <see cref="SubscriptionState"/>.</summary>
public sealed class StoredSubscription
{
    [Member(9)] public bool IsValentine { get; set; }
}

/// <summary>The same of <see cref="CyberpunkEventState"/>.</summary>
public sealed class StoredCodeHunt
{
    [Member(5)] public string? PersonalCode { get; set; }
}
