namespace Game.UI;

/// <summary>One value of a ship: without the factory, what the factory has added, and what its next step would.</summary>
public sealed class ShipsFactoryUpgradeParam : Form
{
    private const float EFFECT_SECONDS = 0.3f;

    [Serialize] private UnitParam m_param;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_baseValueLabel = null!;
    [Serialize] private UILabel m_currentBonusLabel = null!;
    [Serialize] private UILabel m_nextBonusLabel = null!;

    private bool m_isPercent;
    private float m_currentBonus;
    private float m_nextBonus;

    public UnitParam Param => m_param;

    /// <summary>Where the numbers stand when a share of the next bonus has gone over into the current one.</summary>
    public static (string Current, string Next) GetBonuses(bool isPercent, float currentBonus, float nextBonus, float share)
    {
        // What is still to come is the difference of the two numbers as they are written, so that they add up.
        float next = isPercent
            ? FactoryFigures.FloorTwoDigits(currentBonus + nextBonus) - FactoryFigures.FloorTwoDigits(currentBonus)
            : nextBonus;
        float left = MathF.Round(next * (1 - share), 4);
        return (FactoryFigures.Bonus(currentBonus + nextBonus * share, isPercent), FactoryFigures.Bonus(left, isPercent));
    }

    public void SetContent(HeroUpgrade.Type type, UnitParam param, float? baseValue, float currentBonus, float nextBonus, int upgradeLevel)
    {
        StopRoutines();
        m_isPercent = param is UnitParam.CritChance or UnitParam.CritDamage or UnitParam.DodgeChance or UnitParam.DamageResist;
        m_currentBonus = currentBonus;
        m_nextBonus = nextBonus;
        m_name.SetTextById($"UnitParam_{param}");
        m_baseValueLabel.text = baseValue is not { } value ? ShipFigures.NONE
            : m_isPercent ? Figures.Text($"{FactoryFigures.Round(value)}%")
            : Figures.Grouped(FactoryFigures.Round(value));
        Show(0);
        m_currentBonusLabel.obj.SetActive(baseValue is not null);
        m_nextBonusLabel.obj.SetActive(baseValue is not null && upgradeLevel < HeroUpgrade.GetUpgradeData(type).MaxLevel);
    }

    /// <summary>Pours the next bonus into the current one.</summary>
    public void PlayUpgradeEffect()
    {
        StopRoutines();
        StartRoutine(Pour());
    }

    private void Show(float share) =>
        (m_currentBonusLabel.text, m_nextBonusLabel.text) = GetBonuses(m_isPercent, m_currentBonus, m_nextBonus, share);

    private IEnumerator Pour()
    {
        double start = Time.real;
        for (float share = 0; share < 1;)
        {
            share = Mathf.Clamp01((float)(Time.real - start) / EFFECT_SECONDS);
            Show(share);
            yield return null;
        }
    }
}
