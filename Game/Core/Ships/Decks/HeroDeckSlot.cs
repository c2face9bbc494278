namespace Game.Core;

/// <summary>A place of a fleet whose ships keep their wounds between battles.</summary>
public sealed class HeroDeckSlot(int heroId, float health01)
{
    public HeroDeckSlot() : this(HeroCollection.INVALID_ID, 1)
    {
    }

    [Member(1), Key("id")] public int Id { get; set; } = heroId;

    /// <summary>From 0 to 1.</summary>
    [Member(2), Key("Health")] public float Health { get; set; } = Math.Clamp(health01, 0, 1);

    public bool IsDead => Health == 0;
}
