/*
 * Fills the window in which a caught player answers a pirate. OnFill hands PirateId and PrefabId
 * to InitPirate, so both must be set before the window is filled. InitPirate looks up the pirate's
 * state and data by id, prepares the state and has ShowPirate draw the texts, the enemy fleet and
 * the energy cost. The state stays in m_state, where Attack and LetGo find it when a button is
 * pressed, and OnHide drops it.
 */
namespace Game.UI;

/// <summary>A pirate has caught the player, who can fight it or let it go. The back key does neither.</summary>
[StaysOnBack]
public sealed class PirateDialogWindow : Window
{
    private const string USUAL_TEXT = "PirateDialogWindow_Text";

    /// <summary>The fixed fleet; 0 for one that is made to match the player's.</summary>
    public int PrefabId { get; set; }

    public int PirateId { get; set; }

    /// <summary>The ship template that the pirate wears on the map.</summary>
    public string? Model { get; set; }

    [Serialize] private UILabel m_title = null!, m_dialogText = null!;
    [Serialize] private EncounterFleetWidget m_fleet = null!;
    [Serialize] private UILabel m_energyValue = null!;
    [Serialize] private SceneObject m_energyContainer = null!, m_nonEnergyContainer = null!;
    [Serialize] private UIButton2 m_attackButton = null!, m_rewardButton = null!, m_backButton = null!, m_closeButton = null!;

    private PirateState? m_state;
    private PirateData? m_data;

    public void InitPirate(int pirateId, int prefabId)
    {
        // A lookup that finds nothing, or an entity of another type, keeps what the field held
        // before. That lets a state that was set beforehand, as Typical does, survive the fill.
        m_state = SpaceEntityStates.Instance.Get(pirateId) as PirateState ?? m_state;
        m_data = SpaceEntityData.Get(pirateId)?.SpecificData as PirateData ?? m_data;
        // Without both halves nothing is drawn and the pirate isn't prepared.
        if (m_state is not { } pirate || m_data is not { } data)
            return;

        pirate.Init();
        ShowPirate(pirate, data, prefabId);
    }

    public void UpdateEnergyConsumption(PirateData data)
    {
        // The two conditions are opposites, so exactly one container shows: a cost of 5 shows the
        // first, 0 or less the second.
        m_energyContainer.SetActive(data.InteractEnergyConsumption > 0);
        m_nonEnergyContainer.SetActive(data.InteractEnergyConsumption <= 0);
        m_energyValue.text = Figures.Grouped(data.InteractEnergyConsumption);
    }

    protected override void OnInit()
    {
        m_attackButton.OnAction = Attack;
        m_rewardButton.OnAction = () =>
            new WindowTask<RewardPackWindow>(window => window.Reward = SpaceEntityStates.Instance.CurrentReward).Run();
        m_backButton.OnAction = m_closeButton.OnAction = LetGo;
    }

    protected override void OnFill() => InitPirate(PirateId, PrefabId);

    protected override void OnHide()
    {
        // Without this the fallback in InitPirate could bring back the pirate of an earlier
        // showing.
        m_state = null;
        m_data = null;
    }

    [Sample]
    private static void Typical(PirateDialogWindow window)
    {
        window.m_state = new PirateState { PlayerInfo = SampleFleets.Opponent() };
        window.m_data = new PirateData();
    }

    private void ShowPirate(PirateState pirate, PirateData data, int prefabId)
    {
        bool isFixed = prefabId != 0;
        m_title.SetTextById("PirateDialogWindow_Title");
        // A pirate's own words need both a fixed fleet and a text that isn't empty; with prefabId
        // 0 the usual text is used even if PirateDialogue is set.
        m_dialogText.SetTextById(isFixed && pirate.PirateDialogue is { Length: > 0 } own ? own : USUAL_TEXT, " ");
        EnemySide fleet = isFixed ? EnemySide.Of(pirate.Army) : EnemySide.Of(pirate.PlayerInfo?.Deck);
        m_fleet.SetContent(pirate.PlayerInfo, fleet, Model);
        UpdateEnergyConsumption(data);
    }

    private void Attack()
    {
        // No pirate was found for this window, so there is nothing to fight.
        if (m_state is not { } pirate)
            return;

        if (!pirate.EnoughStaminaForAttack(out _))
            UIHelper.ShowStaminaOffer(notEnough: true);
        else
            WindowStack.Instance?.Push<DeckWindow>(window => window.InitPirate(pirate));
    }

    private void LetGo()
    {
        if (m_state is { } pirate)
        {
            // These need the pirate's state; the steps after this block run without it too, so the
            // ship gets moving and the window closes in either case.
            pirate.StepOut();
            pirate.IsArmyGenerated = false;
            pirate.IsRewardGenerated = false;
        }

        // At once, so that a ship that was after it isn't sent on after the next.
        EngineObject.DestroyNow(SceneObject.Find($"Pirate_{PirateId}"));

        // Whichever has sent it: otherwise no pirate of that kind attacks again.
        PirateSpawner.UntriggerAttack();
        PiratePrefabSpawner.UntriggerAttack();
        PiratePrefabSpawnerPumpkin.UntriggerAttack();
        EpisodeMap.Instance?.Ship.Alive()?.Resume();
        Close();
    }
}
