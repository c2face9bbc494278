/*
 * Defines a record for comparing serializers and fills it with repeatable data. Create builds a
 * player holding ships with modules, item stacks, texts and modes, all through Many. A fixed seed
 * and a fixed date give the same content at each call, so that sizes and times can be compared
 * between runs.
 */
using MemoryPack;
using MessagePack;
using PeerKeyAttribute = MessagePack.KeyAttribute;

namespace Bench;

/// <summary>A player record of the late game, about 300 KB, that all three serializers can store.</summary>
[MemoryPackable, MessagePackObject]
public sealed partial class SyntheticPlayer
{
    /// <summary>
    /// Each member carries its number twice, for our format and for MessagePack, while MemoryPack
    /// goes by the order of declaration. A new member needs both attributes, or it will be missing
    /// from one of the formats.
    /// </summary>
    [Member(1), PeerKey(1)] public string Name { get; set; } = "";
    [Member(2), PeerKey(2)] public long Experience { get; set; }
    [Member(3), PeerKey(3)] public DateTime LastLogin { get; set; }
    [Member(4), PeerKey(4)] public List<SyntheticShip> Ships { get; set; } = [];
    [Member(5), PeerKey(5)] public List<SyntheticStack> Items { get; set; } = [];
    [Member(6), PeerKey(6)] public List<string> Texts { get; set; } = [];
    [Member(7), PeerKey(7)] public Dictionary<string, SyntheticMode> Modes { get; set; } = [];

    public static SyntheticPlayer Create()
    {
        // The one source of all random values, drawn in the order in which the initializers run.
        // Adding, removing or moving a draw changes the values after it, and with them the
        // measured sizes.
        var random = new Random(1);
        var now = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        return new SyntheticPlayer
        {
            Name = "Commodore Ashgrove",
            Experience = 48_000_000,
            LastLogin = now,
            Ships = Many(400, Ship),
            Items = Many(2000, Stack),
            Texts = Many(300, _ => random.GetString("abcdefghijklmnopqrstuvwxyz    ", random.Next(20, 160))),
            Modes = Many(12, i => KeyValuePair.Create($"mode{i}", Mode(i))).ToDictionary(),
        };

        // Ids run from 1000 to 1399. The upper bound of Next is excluded, so levels are 1 to 99.
        // With 15 modules each, 400 ships hold 6,000 modules, the most numerous objects in the
        // record.
        SyntheticShip Ship(int id) => new()
        {
            Id = 1000 + id,
            Level = random.Next(1, 100),
            Experience = random.Next(1_000_000),
            Rarity = (SyntheticRarity)random.Next(4),
            IsLocked = random.Next(2) == 0,
            AbilityLevels = [.. Many(4, _ => random.Next(10))],
            Modules = Many(15, Module),
        };

        // The slot is the module's index in its ship, 0 to 14; levels are 0 to 15, and the bonus
        // is at least 0 and below 1.
        SyntheticModule Module(int slot) => new()
        {
            Id = random.Next(100_000),
            Slot = slot,
            Level = random.Next(16),
            Rarity = (SyntheticRarity)random.Next(4),
            Bonus = random.NextSingle(),
        };

        // The time of gain lies up to 499,999 minutes, about 347 days, before the fixed date.
        SyntheticStack Stack(int id) =>
            new() { Id = 5000 + id, Count = random.Next(50_000), Gained = now.AddMinutes(-random.Next(500_000)) };

        // Mode 3 ends three days after the fixed date. Its 300 keys run from 1000 to 1299, with 0
        // to 3 stars each; the keys must differ, or ToDictionary throws.
        SyntheticMode Mode(int season) => new()
        {
            Season = season,
            Ends = now.AddDays(season),
            Stars = Many(300, i => KeyValuePair.Create(1000 + i, random.Next(4))).ToDictionary(),
        };
    }

    /// <summary>
    /// Calls make with 0 to count - 1 in ascending order and at once, which keeps the random draws
    /// in a fixed sequence. A count of 0 gives an empty list.
    /// </summary>
    private static List<T> Many<T>(int count, Func<int, T> make) => [.. Enumerable.Range(0, count).Select(make)];
}

/// <summary>
/// The values 0 to 3 match the random.Next(4) that Create casts to this type; a fifth value would
/// not appear until those calls are widened.
/// </summary>
public enum SyntheticRarity { Common, Rare, Epic, Legendary }

[MemoryPackable, MessagePackObject]
public sealed partial class SyntheticShip
{
    [Member(1), PeerKey(1)] public int Id { get; set; }
    [Member(2), PeerKey(2)] public int Level { get; set; }
    [Member(3), PeerKey(3)] public int Experience { get; set; }
    [Member(4), PeerKey(4)] public SyntheticRarity Rarity { get; set; }
    [Member(5), PeerKey(5)] public bool IsLocked { get; set; }
    /// <summary>
    /// An array, where the other sequences are lists, so that the serializers handle both kinds.
    /// </summary>
    [Member(6), PeerKey(6)] public int[]? AbilityLevels { get; set; }
    [Member(7), PeerKey(7)] public List<SyntheticModule>? Modules { get; set; }
}

[MemoryPackable, MessagePackObject]
public sealed partial class SyntheticModule
{
    [Member(1), PeerKey(1)] public int Id { get; set; }
    [Member(2), PeerKey(2)] public int Slot { get; set; }
    [Member(3), PeerKey(3)] public int Level { get; set; }
    [Member(4), PeerKey(4)] public SyntheticRarity Rarity { get; set; }
    [Member(5), PeerKey(5)] public float Bonus { get; set; }
}

[MemoryPackable, MessagePackObject]
public sealed partial class SyntheticStack
{
    [Member(1), PeerKey(1)] public int Id { get; set; }
    [Member(2), PeerKey(2)] public int Count { get; set; }
    [Member(3), PeerKey(3)] public DateTime Gained { get; set; }
}

[MemoryPackable, MessagePackObject]
public sealed partial class SyntheticMode
{
    [Member(1), PeerKey(1)] public int Season { get; set; }
    [Member(2), PeerKey(2)] public DateTime Ends { get; set; }
    /// <summary>
    /// Keyed by whole numbers, while the player's Modes are keyed by strings.
    /// </summary>
    [Member(3), PeerKey(3)] public Dictionary<int, int>? Stars { get; set; }
}
