/*
 * Puts the current player's data into known states for the samples of the factory's windows. Fill
 * and Crowd both begin with Prepare, which empties the slots and raises the player's VIP level and
 * the ships' ranks, and only then start work. The changes go straight into PlayerData.Current.
 */
namespace Game.UI;

/// <summary>Puts the factory into the states that its windows are looked at in.</summary>
internal static class FactorySamples
{
    private const int VETERANS = 4;

    public static void Clear() => HeroUpgrade.Types.SelectMany(HeroUpgrade.GetUpgradeSlots).ToList().ForEach(slot => slot.Reset());

    /// <summary>On each track one berth works, one is done, one is free and one locked.</summary>
    public static void Fill()
    {
        List<HeroInstance> ships = Prepare(patron: 6);
        foreach (HeroUpgrade.Type type in HeroUpgrade.Types)
        {
            HeroUpgrade.SetUpgradeLevel(type, ships[0], 4);
            HeroUpgrade.Start(type, 0, ships[0].Id);
            HeroUpgrade.Start(type, 1, ships[1].Id);
            // Slot 1 must have been started before it can be completed; slot 2 and those after it
            // are left untouched.
            HeroUpgrade.CompleteBuff(type, 1);
        }
    }

    /// <summary>A ship lies in every berth.</summary>
    public static void Crowd()
    {
        List<HeroInstance> ships = Prepare(patron: 10);
        foreach (ModuleBase module in ships.SelectMany(ship => ship.Modules))
            module.Rank = Math.Max(module.Rank, GameParamsStorage.Ships.UpgradeData.Requirements);
        foreach (HeroUpgrade.Type type in HeroUpgrade.Types)
        {
            // Ship i goes into slot i, so the fleet needs at least as many ships as the track has
            // slots.
            for (int i = 0; i < HeroUpgrade.GetUpgradeSlots(type).Count; i++)
                HeroUpgrade.Start(type, i, ships[i].Id);
        }
    }

    private static List<HeroInstance> Prepare(int patron)
    {
        Clear();
        PlayerData player = PlayerData.Current;
        player.VIPLevel = Math.Max(player.VIPLevel, patron);
        // With one ship owned, three are added; with four or more, Take gets zero or less and adds
        // none.
        foreach (HeroData design in HeroStorage.Instance.Items.Where(design => design.MatchmackingReady
            && !player.HeroCollection.Contains(design.Id))
            .Take(VETERANS - player.HeroCollection.Heroes.Count))
            player.HeroCollection.Add(design.Id);
        List<HeroInstance> ships = player.HeroCollection.Heroes;
        foreach (HeroInstance ship in ships)
            ship.Rank = Math.Max(ship.Rank, GameParamsStorage.Ships.RankUpgradeData.Requirements);
        return ships;
    }
}
