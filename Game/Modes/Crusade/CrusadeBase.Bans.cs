namespace Game.Modes;

// As a run goes on, some living ships are banned by lot.
public abstract partial class CrusadeBase
{
    private const int MOST_DRAWS = 8;

    /// <summary>Draws the ships that are due. The lot is kept, so asking again, even after a restart, gives the same ones.</summary>
    public List<int> PickRandomShipsToBan()
    {
        if (ShipsToBan.Count > 0)
            return [.. ShipsToBan];

        GetCurrentConfigAndLeague(out CrusadeConfig? config, out _);
        int step = config?.RandomShipBanStageStep ?? 1;
        bool isActive = (step > 0 && config?.RandomShipBanEnabled == true) || (CanBanRandomShips && EventData.BanRepickEnabled);
        int due = BansPerStage * Math.Max(0, CurrentStage / Math.Max(step, 1));
        ShipsToBan = [];
        if (isActive && due > BannedUnitsCount)
            ShipsToBan.AddRange(HeroCollection.TakeRandom(GetLivingShips(), due - BannedUnitsCount));
        return [.. ShipsToBan];
    }

    /// <summary>False when none were drawn.</summary>
    public bool BanPickedShips()
    {
        if (ShipsToBan.Count == 0)
            return false;

        foreach (UnitInfo banned in PlayerUnits.Where(unit => unit.Health01 > 0 && ShipsToBan.Contains(unit.Id)))
        {
            banned.Health01 = 0;
            banned.Shield01 = 0;
            BannedUnitsCount++;
        }

        BanRepickCount = 0;
        ShipsToBan.Clear();
        UpdateDeck();
        return true;
    }

    /// <summary>Draws others, if the run allows it and there are others. The caller charges the price.</summary>
    public List<int>? RepickShipsToBan()
    {
        if (!CanRepickShipsToBan)
            return null;

        BanRepickCount++;
        List<int> before = [.. ShipsToBan], drawn = before;
        for (int draw = 0; draw < MOST_DRAWS && drawn.Count == before.Count && drawn.TrueForAll(before.Contains); draw++)
        {
            ShipsToBan.Clear();
            drawn = PickRandomShipsToBan();
        }

        return drawn;
    }

    public ResourcePrice GetBanRepickPrice()
    {
        GetCurrentConfigAndLeague(out CrusadeConfig? config, out _);
        return new ResourcePrice(CurrencyType.Gold, (int)(config?.BanRepickNumberToCost.Evaluate(BanRepickCount + 1) ?? 0));
    }

    protected List<int> GetLivingShips() => [.. PlayerUnits.Where(unit => unit.Health01 > 0).Select(unit => unit.Id)];
}
