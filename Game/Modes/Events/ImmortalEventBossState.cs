// Shell: the saved members, tries, rewards and battles.
namespace Game.Modes;

/// <summary>The player's tries against the boss of a live event.</summary>
public sealed class ImmortalEventBossState
{
    public const BattlePos BossUnitBattlePos = BattlePos.Front;

    public List<int> BannedPlayerUnits { get; set; } = [];

    public static int GetBossUnitId() => MobData.Exist(MobStorage.Const.JollyRodgerId) ? MobStorage.Const.JollyRodgerId : MobStorage.Const.TitanId;

    public UnitInfo? GetPlayerUnit(int id) => null;

    public void UpdateDeck() => BannedPlayerUnits.ForEach(id => PlayerData.Current.HeroCollection.ImmortalEventBossBattle.RemoveByHeroId(id));

    public bool TryStartBattle() => false;
}
