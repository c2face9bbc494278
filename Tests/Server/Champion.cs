namespace Tests;

/// <summary>The strongest player that an honest game allows: every ship and officer, and all of them finished.</summary>
public static class Champion
{
    /// <summary>Makes him the player of this process. The real tables must be loaded.</summary>
    public static PlayerData Begin()
    {
        Assert.That(PlayerStart.Begin());
        PlayerData player = PlayerData.Current;
        string[] highest = [$"{player.MaxLevel}"];
        RecordCommands.Level(highest);
        foreach (HeroData ship in HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady))
        {
            if (!player.HeroCollection.Contains(ship.Id))
                player.HeroCollection.Add(ship.Id);
        }

        player.Crew.ValidateMembers();
        player.Crew.Members.ForEach(officer => officer.Level = CrewStorage.Const.MaxLevel);
        player.Crew.UpdateCrewBuff();
        player.HeroCollection.Heroes.ForEach(ship =>
        {
            ship.Rank = UnitInstanceBase.MAX_RANK;
            ship.UpgradeLevel = int.MaxValue;
            ship.RankUpgradeLevel = int.MaxValue;
        });
        GrowCommand.Grow(highest);
        return player;
    }

    /// <summary>What a player with his ships commits.</summary>
    public static byte[] MakeRecord(string name, int level)
    {
        PlayerData player = PlayerData.Current;
        player.Name = name;
        player.Level = level;
        player.Revision = 0;
        return Rududa.Serialize(player);
    }
}
