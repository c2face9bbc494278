/*
 * Reads the player's stock of one currency each frame and rewrites the label when the amount
 * differs from the one last written. The plus button gets its action on wake. A tap sends silver
 * to the exchanger and gold to the VIP store, does nothing for the other listed currencies and
 * logs an error for the rest.
 */
namespace Game.UI;

/// <summary>How much the player has of a currency, on pages that hide the status panel. The plus leads to more.</summary>
public sealed class StatusValue : Component
{
    [Serialize] private Label _countTextArea = null!;
    [Serialize] private CurrencyType _currencyType;
    [Serialize] private UIButton2 _plusButton = null!;

    /// <summary>
    /// Null until the first write, so that even an amount of 0 is written once.
    /// </summary>
    private int? m_shown;

    public void OnPlus()
    {
        switch (_currencyType)
        {
            case CurrencyType.Silver:
                EventManager.SendNewPlayerAction("status_panel_exchange");
                WindowStack.Instance?.Push<ExchangerWindow>();
                break;
            case CurrencyType.Gold:
                VIPStore.Open();
                break;
            case CurrencyType.ModuleUpgradePoints or (>= (CurrencyType)5 and <= (CurrencyType)16) or (CurrencyType)20
                or (>= (CurrencyType)100 and <= (CurrencyType)104) or (>= (CurrencyType)201 and <= (CurrencyType)221):
                // They come from playing.
                break;
            default:
                KzLog.Error($"Click for {_currencyType} not implemented");
                break;
        }
    }

    protected override void OnWake() => _plusButton.OnAction = OnPlus;

    protected override void OnFrame()
    {
        if (PlayerData.WorkingCopy is not { } player || player.Inventory.GetResource(_currencyType) is var count && count == m_shown)
            return;

        m_shown = count;
        _countTextArea.text = Figures.Short(count);
    }
}
