namespace Game.Data;

/// <summary>A bracket of <see cref="count"/> places, and what each of them is paid at the end of a season.</summary>
public sealed class ArenaLeagueReward
{
    [Member(1), Key("items")] public List<SecureItemPack> items = [];
    [Member(2), Key("cnt")] public int count;
    [Member(3), Key("bItems")] public List<SecureItemPack> bonusItems = [];
}
