namespace Game.Data.Requirements;

/// <summary>
/// A kind of condition that is stored as plain data: the name of its class and some values. Each class below this one is a kind, and is
/// found by itself.
/// </summary>
public abstract class Requirement
{
    private static Dictionary<string, Requirement>? s_requirements;

    /// <summary>One of each kind, by the name of its class.</summary>
    public static IReadOnlyDictionary<string, Requirement> Requirements => s_requirements ??= typeof(Requirement).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.BaseType == typeof(Requirement))
        .ToDictionary(type => type.FullName!, type => (Requirement)Activator.CreateInstance(type)!);

    /// <returns>How many hold; all of them do if it is as many as there are. One of an unknown kind holds.</returns>
    public static int Check(Data[] datas) =>
        datas.Sum(data => Requirements.TryGetValue(data.RequirementType, out Requirement? kind) ? kind.CheckInternal(data.Values) : 1);

    /// <returns>1 if it holds, or 0.</returns>
    public abstract int CheckInternal(object[] values);

    public sealed class Data(Type requirementType, params object[] values)
    {
        public string RequirementType { get; } = requirementType.FullName!;
        public object[] Values { get; } = values;
    }
}

/// <summary>The player has reached a level.</summary>
public sealed class Level : Requirement
{
    public override int CheckInternal(object[] values) => PlayerData.Current.Level >= (int)values[0] ? 1 : 0;

    public sealed record LevelData(int RequiredLevel)
    {
        public Requirement.Data GetData() => new(typeof(Level), RequiredLevel);
    }
}

/// <summary>The player has bought a slot less often than its limit; 0 is none.</summary>
public sealed class PurchaseLimit : Requirement
{
    public override int CheckInternal(object[] values) =>
        (int)values[1] <= 0 || IAPStoreState.Instance.GetState((int)values[0], true)?.PurchaseCount < (int)values[1] ? 1 : 0;

    public sealed record PurchaseLimitData(int SlotId, int Limit)
    {
        public Requirement.Data GetData() => new(typeof(PurchaseLimit), SlotId, Limit);
    }
}

/// <summary>A ship of the player's has a rank within two bounds, which count, too. One that he lacks has rank 0.</summary>
public sealed class ShipRank : Requirement
{
    public override int CheckInternal(object[] values)
    {
        int rank = PlayerData.Current.HeroCollection.TryGet((int)values[0]) is { } ship ? (int)ship.RankExWithUpgradeLevel : 0;
        return rank >= (int)values[1] && rank <= (int)values[2] ? 1 : 0;
    }

    public sealed record ShipRankData(int ShipId, int MinRank, int MaxRank)
    {
        public Requirement.Data GetData() => new(typeof(ShipRank), ShipId, MinRank, MaxRank);
    }
}

/// <summary>It is one day of the week, or a time between two dates, on the server's clock.</summary>
public sealed class Time : Requirement
{
    public override int CheckInternal(object[] values)
    {
        DateTime now = TimeManager.CurrentDateTimeGMT0;
        bool holds = (bool)values[0]
            ? now > DateTime.FromBinary((long)values[1]) && now <= DateTime.FromBinary((long)values[2])
            : (byte)now.DayOfWeek == (byte)values[1];
        return holds ? 1 : 0;
    }

    /// <param name="From">A date in its binary form, or the day of the week, from Sunday on.</param>
    /// <param name="OnlyOne">Whether the two are dates.</param>
    public sealed record TimeData(long From, long To, bool OnlyOne)
    {
        public Requirement.Data GetData() => OnlyOne ? new(typeof(Time), true, From, To) : new(typeof(Time), false, unchecked((byte)From));
    }
}

/// <summary>Switches an offer off.</summary>
public sealed class DisabledOffer : Requirement
{
    public override int CheckInternal(object[] values) => 0;

    public sealed record DisabledOfferData(int OfferId)
    {
        public Requirement.Data GetData() => new(typeof(DisabledOffer), OfferId);
    }
}
