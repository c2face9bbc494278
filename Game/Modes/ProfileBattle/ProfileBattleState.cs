// Shell: opponents and results.
namespace Game.Modes;

/// <summary>The player's battles against the fleets that defend other players' profiles.</summary>
public sealed class ProfileBattleState
{
    /// <summary>Whether the player has ever edited the own defence fleet.</summary>
    [Member(1), Key("profile_defense_fleet_dirty")] public bool ProfileDefenseFleetDirty { get; set; }

    public int LastOpponentId { get; set; } = -1;

    public HeroInstanceDeck? OpponentDeck { get; set; }

    public bool TryStartBattle() => false;
}
