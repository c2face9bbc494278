namespace Game.Modes;

/// <summary>How the battle against an event's boss looks. He has a panel of his own in the HUD.</summary>
public sealed class ImmortalBossLook : BattleLook
{
    public override BattleHeaderContent CreateHeader(BattleInstance battle) => new Header(battle);

    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<DebriefingWindow_ImmortalBoss>();

    public override ResultWindow AfterDefeat(BattleResult result) => ResultWindow.Of<DebriefingWindow_ImmortalBoss>();

    private sealed class Header(BattleInstance battle) : BattleHeaderContent(battle)
    {
        public override Unit? Boss { get; } = battle.GetBossUnit();
        public override bool HasOwnPanel => true;
    }
}
