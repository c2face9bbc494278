/*
 * Pairs the star conditions of a mission with their kinds, judges battles against them and words
 * them for the player. Check runs the conditions and notes each outcome, which StarIsRecieved then
 * reports until the next Check overwrites it. The conditions do the judging, while the kinds only
 * choose the text. Both arrays are read with the same index, so they must have the same order and
 * length.
 */
namespace Game.Data;

/// <summary>The up to three stars of a mission, and which of them the last battle won.</summary>
public sealed class StarsConditionData
{
    public const int MAX_STARS = 3;

    private const string KEY = "CampaignBriefingWindow_Mission";

    [Member(0)] private Condition[] m_starConditions = [];
    [Member(1)] private ConditionTypes[] m_conditionTypes = [];

    /// <summary>
    /// Belongs to this object, not to a battle: before the first Check every slot is false, and
    /// slots without a condition are not written by it.
    /// </summary>
    private readonly bool[] m_starRecievedState = new bool[MAX_STARS];

    public StarsConditionData()
    {
    }

    public StarsConditionData(IEnumerable<Condition> conditions, ConditionTypes[] types)
    {
        m_starConditions = [.. conditions];
        m_conditionTypes = types;
    }

    public IReadOnlyList<Condition> Conditions => m_starConditions;
    public IReadOnlyList<ConditionTypes> Types => m_conditionTypes;

    /// <summary>The text of one star in the current language.</summary>
    public static string GetStarDescription(StarsConditionData data, int starIndex)
    {
        Condition condition = data.GetCondition(starIndex);
        // The case for zero losses must come before the general Default one, which would otherwise
        // take it. If kind and condition class disagree, the cast gives null and the text gets an
        // empty argument instead of an exception.
        return data.ConditionType(starIndex) switch
        {
            ConditionTypes.Default when condition is DefaultConditionState { DeadUnits: 0 } => Text("PlayerShipDeadZero", 0),
            ConditionTypes.Default => Text("PlayerShipDead", (condition as DefaultConditionState)?.DeadUnits),
            ConditionTypes.Time => Text("TimeCondition", (condition as TimeConditionState)?.Time),
            ConditionTypes.ShipsCount => Text("ShipCountCondition", (condition as ShipCountConditionState)?.Count),
            ConditionTypes.ShipName => Text("ShipNameCondition", (condition as ShipNameConditionState)?.ShipName),
            ConditionTypes.UseShipType => Text("UseShipTypeCondition_" + (condition as UseShipTypeConditionState)?.Role?.Name),
            ConditionTypes.DontUseShipType => Text("DontUseShipTypeCondition_" + (condition as DontUseShipTypeConditionState)?.Role?.Name),
            ConditionTypes.DontUseActiveAbility => Text("DontUseActiveAbilityTypeCondition"),
            _ => Text("WinCondition"),
        };
    }

    /// <summary>Judges a battle and returns its stars.</summary>
    public int Check(BattleResult battleResult)
    {
        if (m_starConditions.Length > MAX_STARS)
            KzLog.Error($"A mission has {m_starConditions.Length} star conditions; only the first {MAX_STARS} are judged");

        int stars = 0;
        // The bound guards the result array, which has three slots: with five conditions, the last
        // two are neither run nor counted.
        for (int i = 0; i < Math.Min(m_starConditions.Length, MAX_STARS); i++)
        {
            bool won = m_starConditions[i].Check(battleResult);
            // Stored by position, not just counted: winning the first and third of three
            // conditions returns 2 but leaves slot 1 false.
            m_starRecievedState[i] = won;
            stars += won ? 1 : 0;
        }

        return stars;
    }

    public ConditionTypes ConditionType(int index) => m_conditionTypes[index];

    public Condition GetCondition(int index) => m_starConditions[index];

    /// <summary>
    /// Takes 0 to 2, whatever the number of conditions, and tells nothing about the current battle
    /// until Check has run.
    /// </summary>
    public bool StarIsRecieved(int index) => m_starRecievedState[index];

    private static string Text(string name, object? argument = null) => TextStorage.GetText(KEY + name, argument ?? "");
}
