/*
 * Shows the destroyer's model with one row for each upgrade track. OnInit ties each row to the
 * track of the same index and hands it this window, whose Upgrade redraws the rows and plays the
 * effects. OnShow loads the model and OnHide destroys it, so m_ship is only of use in between.
 */
namespace Game.UI;

/// <summary>Raises the destroyer's parameters, each along a track of its own.</summary>
public sealed class DestroyerShipUpgradeWindow : Window
{
    /// <summary>
    /// Built once from the tracks; their order is the order of the rows.
    /// </summary>
    private static readonly List<DestroyerUpgradeParam> s_upgrades =
        [.. DestroyerInstance.Tracks.Select(track => new DestroyerUpgradeParam(track.Param, track.AbilityIndex))];

    [Serialize] private List<DestroyerUpgradeParamWidget> m_upgradeWidgets = [];
    [Serialize] private ShipModelWidget m_destroyerModel = null!;
    [Serialize] private Material? m_lightning;

    private ShipView? m_ship;

    private static DestroyerInstance? Destroyer => PlayerData.Current.DestroyerCollection.Default;

    /// <summary>A row has been paid for: all may have changed, and lightning runs over the hull.</summary>
    public void Upgrade()
    {
        UpdateRows();
        PlayAnimation(Event.Custom5, recursive: true);
        // The view is null until the model has loaded, and may have been destroyed since; the
        // effect is then left out. The animation plays only if the shell took the material.
        if (m_ship.Alive()?.Behaviour.Shell is { } shell && shell.SetMaterial(m_lightning))
            shell.PlayAnimation("lightning");
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        UIHelper.InitWidgets(m_upgradeWidgets, s_upgrades.Count, (index, row) => row.Init(this, s_upgrades[index], index));
    }

    protected override void OnShow()
    {
        // The view arrives through the callback, so m_ship may still be null when OnShow ends.
        if (Destroyer is { } destroyer)
            m_destroyerModel.LoadModel(destroyer, view => m_ship = view);
        m_destroyerModel.SetEnabled(true);
        UpdateRows();
    }

    protected override void OnAfterShow() => UICore.Instance.GetWindow<StatusPanel>().UpdateContent();

    protected override void OnHide()
    {
        m_destroyerModel.DestroyModel();
        // Dropped along with the model, so that a later Upgrade doesn't reach for a destroyed
        // view.
        m_ship = null;
    }

    [Sample]
    private static void Typical(DestroyerShipUpgradeWindow window) =>
        PlayerData.Current.Inventory.Add(new ItemPack(DestroyerStorage.Const.DestroyerExpCurrencyId, 500));

    [Sample]
    private static void Raised(DestroyerShipUpgradeWindow window)
    {
        PlayerData.Current.Inventory.Add(new ItemPack(DestroyerStorage.Const.DestroyerExpCurrencyId, 5000));
        int top = GameParamsStorage.Destroyer.DestroyerUpgradeData.MaxLevel;
        foreach ((int row, DestroyerUpgradeParam track) in s_upgrades.Index())
        {
            // Gives the rows falling levels to show different stages. The product is divided as a
            // whole number: with a top of 10 and 4 tracks the rows stop at 10, 8, 5 and 3. The
            // level is read anew on each pass, and a missing destroyer or level ends the loop.
            while (Destroyer?.GetParamLevel(track.Param, track.AbilityIndex) is { } level
                && level.Level < top - top * row / s_upgrades.Count)
                level.Upgrade();
        }
    }

    private void UpdateRows()
    {
        if (Destroyer is { } destroyer)
            m_upgradeWidgets.ForEach(row => row.UpdateContent(destroyer));
    }
}
