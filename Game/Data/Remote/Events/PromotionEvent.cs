/*
 * Reads six whole percentages from an event's parameters and offers them as fractions. SetValues
 * fills the fields, and the properties convert them at each read through GetCoeff. Before
 * SetValues runs, every boost is 0.
 */
namespace Game.Data;

/// <summary>Raises gains, each by a fraction: 0.25 is a quarter more.</summary>
public sealed class PromotionEvent : EventData
{
    private int m_playerExp;
    private int m_deckExp;
    private int m_silver;
    private int m_raidTickets;
    private int m_stamina;
    private int m_modulePoints;

    public override EventType Type => EventType.Promotion;
    /// <summary>
    /// One negative value makes the whole promotion invalid. Zero is allowed and means no raise,
    /// and there is no upper limit: 150 gives 1.5.
    /// </summary>
    public override bool IsValid =>
        Array.TrueForAll([m_playerExp, m_deckExp, m_silver, m_raidTickets, m_stamina, m_modulePoints], percent => percent >= 0);

    public float BattlePlayerExpBoost => GetCoeff(m_playerExp);
    public float BattleDeckExpBoost => GetCoeff(m_deckExp);
    public float BattleSilverBoost => GetCoeff(m_silver);
    public float BattleRaidTicketsBoost => GetCoeff(m_raidTickets);
    /// <summary>
    /// A fraction like the others despite its name: a "stamina_boost" of 20 gives 0.2.
    /// </summary>
    public float StaminaRegenBoostPercent => GetCoeff(m_stamina);
    public float ModulePointRegenBoost => GetCoeff(m_modulePoints);

    /// <summary>
    /// The divisor must stay a float; whole-number division would turn 25 into 0 instead of 0.25.
    /// </summary>
    public static float GetCoeff(int percent) => percent / 100f;

    public override void SetValues(GameplayEvent anEvent, EventActivity activity)
    {
        base.SetValues(anEvent, activity);
        m_playerExp = Get(anEvent, activity, "battle_player_exp_boost");
        m_deckExp = Get(anEvent, activity, "battle_deck_exp_boost");
        m_silver = Get(anEvent, activity, "battle_silver_boost");
        m_raidTickets = Get(anEvent, activity, "battle_raid_tickets_boost");
        m_stamina = Get(anEvent, activity, "stamina_boost");
        m_modulePoints = Get(anEvent, activity, "module_point_boost");
    }
}
