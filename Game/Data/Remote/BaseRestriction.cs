namespace Game.Data;

/// <summary>Something that a player must meet to get an offer.</summary>
[As(1, typeof(VIPLevelRestriction))]
public abstract class BaseRestriction
{
    public abstract bool CheckRestriction();
}

/// <summary>Compares the player's VIP level with another.</summary>
public sealed class VIPLevelRestriction : BaseRestriction
{
    [Member(1), Key("vipLevel")] public int VIPLevel { get; set; }

    /// <summary>-1 asks for a lower level than <see cref="VIPLevel"/>, 0 for the same and 1 for a higher one.</summary>
    [Member(2), Key("cmpRes")] public int CompareResult { get; set; }

    public override bool CheckRestriction() => PlayerData.Current.VIPLevel.CompareTo(VIPLevel) == CompareResult;
}
