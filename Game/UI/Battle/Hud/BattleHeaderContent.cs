namespace Game.UI;

/// <summary>
/// What the <see cref="BattleHeader"/> tells of one battle: the wave, unless a mode derives from this and says something else. It is asked
/// in every frame.
/// </summary>
public class BattleHeaderContent(BattleInstance battle)
{
    /// <summary>Stands in the place of the wave.</summary>
    public virtual Unit? Boss => null;

    /// <summary>The mode has a panel that tells the time and the boss's health, so the header doesn't.</summary>
    public virtual bool HasOwnPanel => false;

    /// <summary>The player's one ship, where he has no fleet.</summary>
    public virtual Unit? Destroyer => null;

    /// <summary>When the opponent will be gone, whatever time the round has left.</summary>
    public virtual ArenaCountdown? Countdown => null;

    public virtual WaveText Wave => new("AbilityPanel_Wave", battle.DefenderIndex + 1, battle.DefenderCount);

    protected BattleInstance Battle => battle;

    /// <param name="Key">Of the text, which is given the two numbers.</param>
    /// <param name="Text">Is shown when there is no key.</param>
    public readonly record struct WaveText(string? Key, int Number, int Count, string? Text = null);
}
