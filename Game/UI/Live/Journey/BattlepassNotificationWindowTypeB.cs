namespace Game.UI;

/// <summary>The same announcement in the look of the other kind of season.</summary>
public sealed class BattlepassNotificationWindowTypeB : BattlepassNotificationWindowTypeA
{
    [Sample]
    private static void SecondKind(BattlepassNotificationWindowTypeB window) => Prepare(window, BattlepassSeasonType.Type2);
}
