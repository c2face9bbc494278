/*
 * Shows one upgrade track and plays its rise when the player pays for a step. Init binds the row
 * to its parameter, and UpdateContent then fills it from a destroyer. A click starts the Upgrade
 * routine, which pays, tells the owning window and moves the figures to their new values. While it
 * runs, m_isUpgrading keeps UpdateContent and further clicks from disturbing it.
 */
namespace Game.UI;

/// <summary>One track of the destroyer: how far it is, what the next step brings, and what that costs.</summary>
public sealed class DestroyerUpgradeParamWidget : Form
{
    [Serialize] private UILabel m_name = null!, m_baseValue = null!, m_bonus = null!, m_cost = null!;

    /// <summary>One for each row, of which only its own shows.</summary>
    [Serialize] private List<Sprite> m_icons = [];

    [Serialize] private UISlicedProgressBar m_progressBar = null!;
    [Serialize] private Sprite m_currencyIcon = null!;
    [Serialize] private UIButton2 m_upgradeButton = null!;
    [Serialize] private SceneObject m_upgradeEffect = null!;

    private DestroyerShipUpgradeWindow m_window = null!;
    private DestroyerUpgradeParam m_param = null!;
    private DestroyerInstance? m_destroyer;
    private bool m_isUpgrading;

    private static int MaxLevel => GameParamsStorage.Destroyer.DestroyerUpgradeData.MaxLevel;

    /// <summary>
    /// Read from the destroyer on each use, so after a payment it gives the new level at once.
    /// Value and Gain work the same way.
    /// </summary>
    private int Level => m_destroyer?.GetParamLevel(m_param.Param, m_param.AbilityIndex)?.Level ?? 0;
    private float Value => m_destroyer?.GetParam(m_param.Param, m_param.AbilityIndex) ?? 0;
    private float Gain => m_destroyer?.GetParamBonus(m_param.Param, m_param.AbilityIndex, 1) ?? 0;

    public void Init(DestroyerShipUpgradeWindow window, DestroyerUpgradeParam param, int index)
    {
        m_window = window;
        m_param = param;
        foreach ((int row, Sprite icon) in m_icons.Index())
            icon.obj.SetActive(row == index);
        m_currencyIcon.ShowIcon(ItemData.Get(DestroyerStorage.Const.DestroyerExpCurrencyId)?.Icon);
        m_upgradeButton.OnAction = () =>
        {
            if (!m_isUpgrading)
                StartRoutine(Upgrade());
        };
    }

    public void UpdateContent(DestroyerInstance destroyer)
    {
        // The row that is rising shows its own way up.
        m_destroyer = destroyer;
        if (m_isUpgrading)
            return;

        m_name.SetTextById(m_param.NameKey);
        m_upgradeButton.isEnabled = destroyer.CanUpgradeParam(PlayerData.Current.Inventory, m_param.Param, m_param.AbilityIndex);
        m_upgradeButton.obj.SetActive(Level < MaxLevel);
        m_bonus.obj.SetActive(Level < MaxLevel);
        m_cost.text = Figures.Grouped(Level < MaxLevel ? GameParamsStorage.Destroyer.DestroyerUpgradeData.GetCost(Level) : 0);
        // The cast keeps the division from being a whole one: level 3 of 10 fills 0.3 of the bar,
        // not 0.
        Show((float)Level / MaxLevel, Value, Gain);
        m_upgradeEffect.SetActive(false);
    }

    protected override void OnDisabled()
    {
        StopRoutines();
        // A stopped routine never reaches its own reset, and with the flag left on the row would
        // refuse every later refresh and click.
        m_isUpgrading = false;
    }

    private void Show(float progress, float value, float gain)
    {
        m_progressBar.SetValue(progress);
        m_baseValue.text = m_param.Write(value);
        m_bonus.text = m_param.WriteBonus(gain);
    }

    private IEnumerator Upgrade()
    {
        if (PlayerData.WorkingCopy is not { } player || m_destroyer is not { } destroyer)
            yield break;

        m_isUpgrading = true;
        // The old figures are taken before paying, since the properties give the new ones
        // afterwards. A value going from 100 to 110 reads 105 at t = 0.5.
        float bar = m_progressBar.getValue();
        float value = Value;
        float gain = Gain;
        if (destroyer.PayAndUpgradeParam(player.Inventory, m_param.Param, m_param.AbilityIndex))
            m_window.Upgrade();
        m_upgradeButton.isEnabled = false;
        m_upgradeEffect.SetActive(true);
        // Runs for about one second of unscaled time, so a stopped game clock does not hold it up.
        for (float t = 0; t < 1; t += Time.unscaledDelta)
        {
            Show(Mathf.Lerp(bar, (float)Level / MaxLevel, t), Mathf.Lerp(value, Value, t), Mathf.Lerp(gain, 0, t));
            yield return null;
        }

        // Cleared before the refresh, which would otherwise return early and leave the row just
        // short of its final figures.
        m_isUpgrading = false;
        UpdateContent(destroyer);
    }
}
