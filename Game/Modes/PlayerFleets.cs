namespace Game.Modes;

/// <summary>The recorded fleets of other players, as sides of a battle.</summary>
public static class PlayerFleets
{
    /// <summary>The ships close up, so that one which this game doesn't know leaves no gap.</summary>
    public static Player CreateSide(string name, BattleSide side, HeroInstanceDeck? fleet)
    {
        var team = new Player(name, side);
        foreach ((int place, HeroInstance ship) in (fleet?.HeroesAsList ?? []).Where(ship => ship.BaseData != null)
            .Take(Player.MaxUnits).Index())
            team.AddUnit(ship, (BattlePos)place);
        return team;
    }
}
