namespace Game.UI;

/// <summary>The card of an enemy. One that is no hero ship has no modules to tell its colour, so its rank does.</summary>
public class ShipWidgetMob : ShipWidget
{
    protected override int DefaultRankColorId => GameParamsStorage.Ships.RankColors.GetRankColorIdByRank(Ship?.Rank ?? 1);
}
