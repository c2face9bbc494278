// Shell: tries, battles and rewards.
namespace Game.Modes;

/// <summary>What the player record keeps of the titan.</summary>
public sealed class TitanState
{
    /// <summary>How many buff levels were bought for the next battle.</summary>
    [Member(2), Key("buffLevel")] public int BuffLevel { get; set; }

    public const BattlePos TitanBattlePos = BattlePos.Front;

    public List<int> BannedPlayerUnits { get; set; } = [];

    public static int GetTitanId() => MobStorage.Const.TitanId;

    public void UpdateDeck() => BannedPlayerUnits.ForEach(id => PlayerData.Current.HeroCollection.TitanBattle.RemoveByHeroId(id));

    public bool Start() => false;

    /// <summary>Whether a battle or a season's end pays an item that the condition accepts.</summary>
    public bool IsItemDropped(Predicate<int>? condition) => false;
}
