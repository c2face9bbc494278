namespace Game.UI;

/// <summary>The colour of a share of victories, from red to violet.</summary>
public static class ArenaWinsPercentColor
{
    private const string DEFAULT = "FFFFFF";

    private static readonly (int Bound, string Color)[] s_colors =
        [(25, "e93c20"), (50, "ea7a0d"), (75, "fdd224"), (89, "20f720"), (100, "b34cfa")];

    public static string GetColorForPercent(int percent) => Array.Find(s_colors, entry => percent <= entry.Bound).Color ?? DEFAULT;
}
