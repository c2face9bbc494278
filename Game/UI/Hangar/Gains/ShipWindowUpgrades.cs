namespace Game.UI;

/// <summary>The texts that float up over a ship after an upgrade, one for each parameter that its template names.</summary>
public sealed class ShipWindowUpgrades : Form
{
    public static readonly Event s_upgradeTextEvent = Event.Custom3;

    [Serialize] private List<ShipWindowUpgradeWidget> m_params = [];

    /// <summary>
    /// They take the place of those that still float. Gains without a text of their own are left out, and still take their turn.
    /// </summary>
    public void PlayUpgrades(IReadOnlyList<ShipUpgradeText.Upgrade> upgrades)
    {
        Clear();
        for (int i = 0; i < upgrades.Count; i++)
            m_params.Find(text => text.Param == upgrades[i].Param)?.Play(upgrades[i], i);
    }

    /// <summary>Takes away what floats, and what is still to come: all of it belongs to a page that was left or to another ship.</summary>
    public void Clear()
    {
        m_params.ForEach(text => text.StopRoutines());
        SampleAnimation(s_upgradeTextEvent, SampleMethod.FirstFrame);
    }
}
