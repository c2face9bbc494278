namespace Game.UI;

/// <summary>
/// The activity points that a quest pays, as a card among its rewards. They are no item, so it brings their texts itself.
/// </summary>
public sealed class ActivityPointsWidget : ItemWidget
{
    public void SetContent(int points) => CountLabel?.text = Figures.Grouped(points);

    protected override void OnClick() => new WindowTask<CurrencyTooltipWindow>(tooltip =>
    {
        tooltip.Texts = ("DailyQuests_Acitvity_Points_Name", "DailyQuests_Acitvity_Points_Description");
        tooltip.StickTo = Anchor;
    }).Run();
}
