namespace Server;

/// <summary>Gives ships a wanted power.</summary>
public sealed class FleetBuilder
{
    /// <summary>A hundredth of a ship's power is less than a level.</summary>
    private const float TOLERANCE = 0.01f;

    /// <summary>Those who take the hits fly ahead, those who repair behind.</summary>
    private static readonly string[] s_formation = ["Tank", "Guard", "Gunship", "ECM", "Engineer"];

    private readonly List<(HeroData Ship, float NewPower)> m_choice;
    private readonly Crew? m_crew;

    /// <param name="choice">Each ship is used once, the first ones first.</param>
    public FleetBuilder(IEnumerable<HeroData> choice, Crew? crew)
    {
        m_crew = crew;
        m_choice = [.. choice.Select(ship => (ship, Grow(ship.Id, 0, crew).Power))];
    }

    /// <summary>The same ships in the same places, grown or shrunk together. No ship falls below what its record gives a new one.</summary>
    public static HeroInstanceDeck Scale(HeroInstanceDeck fleet, float power, Crew? crew)
    {
        float before = Math.Max(HeroPower.GetPower(fleet), 1);
        var scaled = new HeroInstanceDeck();
        float wanted = 0, given = 0;
        for (int place = 0; place < fleet.Size; place++)
        {
            if (fleet.IsEmpty(place))
                continue;

            // Levels give power in steps, and each ship makes up for what the ones before it got too much.
            HeroInstance ship = fleet[place]!;
            wanted += power * ship.Power / before;
            scaled[place] = Grow(ship.Id, wanted - given, crew);
            given += scaled[place]!.Power;
        }

        return scaled;
    }

    /// <summary>Four ships, of different roles as far as possible; fewer where four new ones would be too strong.</summary>
    public HeroInstanceDeck Build(float power)
    {
        List<HeroData> chosen = [];
        float room = power;
        while (chosen.Count < HeroDeckBase.DeckSize && m_choice.Count > 0)
        {
            List<(HeroData Ship, float NewPower)> fitting = m_choice.FindAll(entry => entry.NewPower <= room);
            if (fitting.Count == 0 && chosen.Count > 0)
                break;

            if (fitting.Count == 0)
                fitting.Add(m_choice.MinBy(entry => entry.NewPower));
            (HeroData Ship, float NewPower) next = fitting.Find(entry => !chosen.Exists(other => other.Role == entry.Ship.Role));
            if (next.Ship == null)
                next = fitting[0];
            m_choice.Remove(next);
            chosen.Add(next.Ship);
            room -= next.NewPower;
        }

        var fleet = new HeroInstanceDeck();
        foreach (HeroData ship in chosen.OrderBy(ship => Array.IndexOf(s_formation, ship.Role?.Name)))
            fleet.Add(Grow(ship.Id, 0, m_crew));
        return Scale(fleet, power, m_crew);
    }

    /// <summary>Every ship that no fleet has taken, up to a number.</summary>
    /// <param name="upgradeLevel">How far the shipyard has taken each.</param>
    public List<HeroInstance> BuildReserve(int count, float powerOfEach, int upgradeLevel) =>
        m_choice.Take(count).Select(entry => Grow(entry.Ship.Id, powerOfEach, m_crew, upgradeLevel)).ToList();

    private static HeroInstance Grow(int shipId, float power, Crew? crew, int upgradeLevel = 1)
    {
        var description = UnitInfo.Create(shipId);
        description.UpgradeLevel = upgradeLevel;
        if (power > 0)
            GrowEvenly(description, Math.Max(power - (crew?.GetPower() ?? 0), 0));
        HeroInstance ship = HeroInstance.Create(description)!;
        ship.Crew = crew;
        return ship;
    }

    /// <summary>
    /// Some powers need a high level and modules that have been left behind, as no player would grow a ship. So it gets the lowest level
    /// that gives the power or a little more.
    /// </summary>
    private static void GrowEvenly(UnitInfo ship, float power)
    {
        HeroGenerator generator = HeroGenerator.Default;
        int chosen = (int)power;
        int lowest = int.MaxValue;
        for (int tried = chosen; tried <= (int)(power * (1 + TOLERANCE)); tried++)
        {
            int given = generator.SetTargetPower(ship, tried);
            if (ship.Level < lowest)
            {
                lowest = ship.Level;
                chosen = tried;
            }

            // The strongest ship there is has less than that.
            if (given < tried)
                break;

            // Every power up to the given one has the same levels.
            tried = given;
        }

        generator.SetTargetPower(ship, chosen);
    }
}
