namespace Game.UI;

/// <summary>Announces a season, in the layout of its kind, as soon as there are pages to lie over.</summary>
public sealed class BattlePassNotificationOpenTask : TaskBase
{
    public required BattlepassSeason Context { get; init; }

    protected override IEnumerator Routine()
    {
        while (WindowStack.Instance is null)
            yield return null;

        if (Context.SeasonType == BattlepassSeasonType.Type1)
            ModalWindowManager.Instance.AddModalTask<BattlepassNotificationWindowTypeA>(window => window.Season = Context);
        else if (Context.SeasonType == BattlepassSeasonType.Type2)
            ModalWindowManager.Instance.AddModalTask<BattlepassNotificationWindowTypeB>(window => window.Season = Context);
    }
}
