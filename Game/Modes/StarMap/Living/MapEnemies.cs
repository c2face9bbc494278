namespace Game.Modes;

/// <summary>The fleets that wait on the star map.</summary>
public static class MapEnemies
{
    private const int NOBODY = -1, NO_TITLE = -1;

    /// <summary>A commander who exists only here.</summary>
    public static PlayerInfo CreateCommander(int level, string? name = null, AvatarData? avatar = null) => new(
        NOBODY, name ?? Names.GetRandomName(), avatar ?? Avatars.GetDefaultAvatar(), lastActiveTime: 0, new HeroInstanceDeck(), decks: null,
        level, vipLevel: 0, namePrefix: null, NO_TITLE, crew: null, Frames.GetDefaultFrame());

    /// <summary>A commander with that fleet, as experienced as its best ship.</summary>
    public static PlayerInfo CreateCommander(ArmyInfo army)
    {
        PlayerInfo commander = CreateCommander(army.Units.Select(unit => unit.Level).DefaultIfEmpty(1).Max());
        foreach (HeroInstance ship in HeroGenerator.ConvertArmyToHeroes(army).OfType<HeroInstance>())
            commander.Deck!.Add(ship);
        return commander;
    }

    /// <summary>Somebody of the first level with a fleet of that power; null when no fleet can be made.</summary>
    public static PlayerInfo? CreateBot(float power)
    {
        PlayerInfo bot = CreateCommander(HeroGenerator.Default.GetArmyWithPower(power));
        bot.Level = 1;
        bot.VipLevel = 1;
        return bot.Deck!.IsEmpty() ? null : bot;
    }

    /// <summary>The defending side with the ships of a fleet.</summary>
    public static Player CreateSide(HeroInstanceDeck fleet)
    {
        var side = new Player("Enemy", BattleSide.Defender);
        side.AddFleet(fleet);
        return side;
    }
}
