namespace Game.UI;

/// <summary>One floating text: the parameter's name, and its gain counting up.</summary>
public sealed class ShipWindowUpgradeWidget : Form
{
    private const float s_digitsAnimDuration = 0.4f;
    private const float NAME_GAP = 14;

    [Serialize] private UnitParam m_param;
    [Serialize] private UILabel m_value = null!;
    [Serialize] private UILabel m_paramName = null!;

    /// <summary>Carries the name, and keeps it beside a figure of any width.</summary>
    [Serialize] private Transform? m_paramNameRoot;

    private Routine? m_playTask;

    public UnitParam Param => m_param;

    /// <param name="index">How many seconds it waits, so that the gains of one upgrade come one after the other.</param>
    public void Play(ShipUpgradeText.Upgrade upgrade, int index)
    {
        StopRoutine(m_playTask);
        m_paramName.text = upgrade.ParamName;
        m_playTask = StartRoutine(CountUp(upgrade, index));
    }

    private static string Written(ShipUpgradeText.Upgrade upgrade, float value) =>
        upgrade.Sign(upgrade.IsFloat ? Figures.Exact(value) : Figures.Grouped((long)MathF.Round(value)));

    private IEnumerator CountUp(ShipUpgradeText.Upgrade upgrade, int delay)
    {
        yield return Wait.Seconds(delay);
        PlayAnimation(ShipWindowUpgrades.s_upgradeTextEvent);
        m_value.text = Written(upgrade, upgrade.Value);
        if (m_paramNameRoot is { } name)
        {
            float between = m_value.transform.localPosition.x - m_paramName.transform.localPosition.x;
            name.localPosition = new Vector3(m_value.localSize.x + NAME_GAP + between, 0, 0);
        }

        // A gain of nothing is never shown, not even in the first frame.
        for (float time = Time.delta; time < s_digitsAnimDuration; time += Time.delta)
        {
            m_value.text = Written(upgrade, upgrade.Value * (time / s_digitsAnimDuration));
            yield return null;
        }

        m_value.text = Written(upgrade, upgrade.Value);
    }
}
