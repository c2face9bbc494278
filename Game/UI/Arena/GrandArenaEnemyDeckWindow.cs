/*
 * Shows one opponent at a time, taken from Player, which the opener sets beforehand. OnShow reads
 * the list of enemies, fills the page through UpdateContent and starts WatchSeason, which closes
 * the window when the season is over. Step moves Player along that list and fills the page again.
 * IsOpenedFromDeck hides the buttons for stepping and attacking, and also decides how many windows
 * are closed at the end.
 */
namespace Game.UI;

/// <summary>The fleets of an opponent in the grand arena. From the hub one can step to the next opponent and attack.</summary>
public sealed class GrandArenaEnemyDeckWindow : Window
{
    [Serialize] private UILabel m_name = null!, m_level = null!, m_power = null!, m_scores = null!, m_rank = null!, m_scoreDelta = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private SceneObject m_prevButton = null!, m_nextButton = null!, m_orderNote = null!;
    [Serialize] private UIButton2 m_battleButton = null!;
    [Serialize] private List<GrandArenaEnemyDeckWidget> m_decks = [];
    [Serialize] private UILabel[] m_lockedMessage = [];

    private List<PlayerLeaderboardInfo> m_enemies = [];

    public PlayerLeaderboardInfo? Player { get; set; }

    /// <summary>It lies over the choice of the fleets, and only shows.</summary>
    public bool IsOpenedFromDeck { get; set; }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_battleButton.OnAction = () =>
        {
            // Player is read at the press, so the attack goes to the opponent shown after any
            // steps.
            if (Player is { } player)
                GrandArenaWindow.OnBattleClick(player.ClientId, null);
        };
        GetEventListener(m_prevButton).onClick = _ => Step(-1);
        GetEventListener(m_nextButton).onClick = _ => Step(1);
    }

    protected override void OnShow()
    {
        m_enemies = GrandArenaWindow.GetEnemies();
        UpdateContent();
        StartRoutine(WatchSeason());
    }

    protected override Action GetChoice()
    {
        PlayerLeaderboardInfo? shown = Player;
        // The opponent is looked up again by client id in the list held when the action runs. If
        // he has left it, the old record is shown.
        return () =>
        {
            // A poll may have renewed all records.
            Player = m_enemies.Find(enemy => enemy.ClientId == shown?.ClientId) ?? shown;
            UpdateContent();
        };
    }

    /// <summary>
    /// Ends WatchSeason, which OnShow starts anew; otherwise a hidden window would go on watching.
    /// </summary>
    protected override void OnHide() => StopRoutines();

    [Sample]
    private static void FromTheHub(GrandArenaEnemyDeckWindow window)
    {
        SampleModes.GrandArena();
        GrandArenaStateObserverTask.ArenaInfo!.Enemies = GrandArenaWindow.SampleEnemies();
        // The second enemy, so that there is one to step back to.
        window.Player = GrandArenaStateObserverTask.ArenaInfo.Enemies[1];
        window.IsOpenedFromDeck = false;
    }

    [Sample]
    private static void OneFleet(GrandArenaEnemyDeckWindow window)
    {
        FromTheHub(window);
        window.Player = GrandArenaStateObserverTask.ArenaInfo!.Enemies[^1];
        window.IsOpenedFromDeck = true;
    }

    [Sample]
    private static void ThreeFleets(GrandArenaEnemyDeckWindow window)
    {
        FromTheHub(window);
        // Replaces the list that FromTheHub has made, so Player has to be taken from the new one.
        GrandArenaStateObserverTask.ArenaInfo!.Enemies = GrandArenaWindow.SampleEnemies(best: 1);
        window.Player = GrandArenaStateObserverTask.ArenaInfo.Enemies[0];
    }

    private void Step(int by)
    {
        // ElementAtOrDefault gives null before the first and past the last enemy, and then the
        // present one stays. From index 0 a step of -1 asks for -1 and changes nothing.
        Player = m_enemies.ElementAtOrDefault(m_enemies.IndexOf(Player!) + by) ?? Player;
        UpdateContent();
    }

    private void UpdateContent()
    {
        if (Player is not { } player)
            return;

        // An opponent who isn't in the list has place -1, which hides the button for the previous
        // one. The second value is the number of fleets that his league fights with.
        int place = m_enemies.IndexOf(player), open = GrandArenaState.GetNumberOfDecksByRank(player.Rank);
        m_prevButton.SetActive(!IsOpenedFromDeck && place > 0);
        m_nextButton.SetActive(!IsOpenedFromDeck && place < m_enemies.Count - 1);
        m_battleButton.obj.SetActive(!IsOpenedFromDeck);
        m_name.text = player.FormattedName;
        UIHelper.AddGMMenuTooltip(this, m_name, m_avatar, player);
        Avatars.SetAvatar(m_avatar, m_avatarFrame, player);
        m_power.text = Figures.Grouped(GrandArenaEnemyWidget.GetPower(player));
        m_level.text = Figures.Grouped(player.Level);
        // Ranks are counted from 0, so rank 0 reads as 1.
        m_rank.text = Figures.Grouped(player.Rank + 1);
        m_scoreDelta.text = Figures.Text($"+{player.ScoresDelta}");
        m_scores.text = Figures.Grouped(player.Scores);
        m_orderNote.SetActive(GrandArenaState.IsOrderUnknown(player.Rank));
        foreach ((int i, GrandArenaEnemyDeckWidget deck) in m_decks.Index())
        {
            // With one open fleet, panel 0 is filled while panels 1 and up are locked and show
            // their message. m_lockedMessage is read by the panel's index, so it needs an entry
            // for each panel.
            m_lockedMessage[i].obj.SetActive(i >= open);
            if (i < open)
                deck.SetContent(i, player);
            else
                deck.SetLockedDeck();
        }
    }

    /// <summary>Closes when the season ends. While the server is asked there is no data, which ends nothing.</summary>
    private IEnumerator WatchSeason()
    {
        var second = Wait.RealSeconds(1);
        // Asked once a second of real time. While another window is on top the loop goes on
        // waiting, since Pop would otherwise take that one away.
        while (!IsActive() || GrandArenaStateObserverTask.IsRequestActive || IsSeason())
            yield return second;
        // Opened over the choice of the fleets, the window takes that one along, hence 2.
        WindowStack.Instance?.Pop(IsOpenedFromDeck ? 2 : 1);

        static bool IsSeason() => GrandArenaStateObserverTask.ArenaInfo is { State: ServiceState.Active };
    }
}
