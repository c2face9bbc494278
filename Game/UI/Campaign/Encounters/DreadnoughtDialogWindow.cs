/*
 * Presents a met dreadnought and sends the player on to a deck, a vendor or a reward preview, or
 * away. State supplies the enemy, the reward and the fight, and has to be set before the window
 * fills. Attack and trade push further windows without firing UnparkTrigger; only Leave does that,
 * and the close button, the back input and a background click all end there.
 */
namespace Game.UI;

/// <summary>The player has come alongside a dreadnought, and may fight it, trade with it, or let it go on.</summary>
public sealed class DreadnoughtDialogWindow : Window
{
    private const string MODEL = "dreadnought";

    [Serialize] private UILabel m_title = null!, m_dialogText = null!;
    [Serialize] private EncounterFleetWidget m_fleet = null!;
    [Serialize] private UIButton2 m_attackButton = null!, m_tradeButton = null!, m_rewardButton = null!, m_closeButton = null!;

    public DreadnoughtState? State { get; set; }

    /// <summary>Fired when the player leaves without a battle: the dreadnought waits for it.</summary>
    public TriggerTask? UnparkTrigger { get; set; }

    protected override void OnInit()
    {
        m_attackButton.OnAction = () =>
        {
            if (State is { } state)
                WindowStack.Instance?.Push<DeckWindow>(window => window.InitDreadnought(state));
        };
        m_tradeButton.OnAction = () =>
        {
            // A missing map or episode ends as number 0, for which GetVendor gives null, so the
            // click does nothing.
            if (GetVendor(EpisodeData.Get(EpisodeMap.Instance?.EpisodeId ?? -1)?.GetNumber() ?? 0) is { } vendor)
                WindowStack.Instance?.Push<StoreWindow>(window => window.StoreState = vendor);
        };
        m_rewardButton.OnAction = () => new WindowTask<RewardPackWindow>(window => window.Reward = State?.Reward).Run();
        m_closeButton.OnAction = Leave;
        BindInputEvent(InputEvent.ButtonBack, Leave);
        OnBackgroundClick(Leave);
    }

    protected override void OnFill()
    {
        m_title.SetTextById("DreadnoughtDialogWindow_Title");
        m_dialogText.SetTextById("DN_Dialog_Text", " ");
        // Passing the model makes the widget show the dreadnought itself instead of the strongest
        // ship in the fleet.
        m_fleet.SetContent(State?.Player, EnemySide.Of(State?.Player?.Deck), MODEL);
    }

    [Sample]
    private static void Typical(DreadnoughtDialogWindow window) => window.State = new DreadnoughtState { Player = SampleFleets.Opponent() };

    /// <summary>The first five episodes have a vendor each.</summary>
    private static StoreState? GetVendor(int episode) => episode switch
    {
        1 => PlayerData.Current.DreadnoughtVendorState,
        2 => PlayerData.Current.DreadnoughtVendorState2,
        3 => PlayerData.Current.DreadnoughtVendorState3,
        4 => PlayerData.Current.DreadnoughtVendorState4,
        5 => PlayerData.Current.DreadnoughtVendorState5,
        _ => null,
    };

    private void Leave()
    {
        // The window is told to close before the trigger fires, so whatever waits on the trigger
        // runs after that request.
        Close();
        UnparkTrigger?.Fire();
    }
}
