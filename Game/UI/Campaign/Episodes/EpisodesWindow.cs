/*
 * Lists the episodes as cards and takes the player to the one he picks. OnShow fills a card for
 * each episode and ties its callbacks to Open and Close; once the content is ready, the list
 * scrolls to the furthest open episode. m_eventOnHide carries the reason for hiding: OnHide reads
 * it to decide about the lobby background, and OnAfterHide resets it.
 */
namespace Game.UI;

/// <summary>All episodes. A tap on one opens its map; its buttons lead to the next mission of a difficulty, or to a side mission.</summary>
public sealed class EpisodesWindow : Window, IShowBackground
{
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private List<EpisodeWidget> m_episodes = [];

    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;

    /// <summary>
    /// The order of the buttons follows the order of the tags. The list must already hold a card
    /// when this is read.
    /// </summary>
    [GameTag(Tag_UIForm.Episodes_Ep1_Normal, Tag_UIForm.Episodes_Ep1_Hard, Tag_UIForm.Episodes_Ep1_Side)]
    public UIButton2[] episodesButtons => [m_episodes[0].NormalButton, m_episodes[0].HardButton, m_episodes[0].SideButton];

    public void SetWidgetOnScreen(EpisodeWidget? card)
    {
        // A missing, destroyed or hidden card is passed over, so callers needn't check.
        if (card.Alive() is { obj.activeSelf: true } shown)
            m_scroll.Reveal(shown.transform);
    }

    /// <summary>To the fleet, over the same background.</summary>
    public void OnAttackClick(MineState mine)
    {
        // Anything but Event.Hide makes OnHide leave the background where it is.
        m_eventOnHide = Event.Custom1;
        WindowStack.Instance?.Push<DeckWindow>(window => window.InitMine(mine));
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
    }

    protected override void OnShow()
    {
        // OfType drops null entries, so that the cards and this array share one index.
        EpisodeData[] episodes = [.. EpisodeStorage.Instance.OrderedItems.OfType<EpisodeData>()];
        UIHelper.InitWidgets(m_episodes, episodes.Length, (i, card) =>
        {
            card.SetContent(episodes[i]);
            card.OnOpen = () => Open(episodes[i]);
            card.OnLeave = Close;
        });
        m_scroll.ResetPosition();
    }

    /// <summary>
    /// Runs after OnShow has put the scroll back to its start. Hidden cards are skipped, since the
    /// list may hold more cards than there are episodes.
    /// </summary>
    protected override void OnContentReady() => SetWidgetOnScreen(m_episodes.FindLast(card => card.obj.activeSelf && !card.IsClosed));

    protected override void OnHide()
    {
        if (m_eventOnHide == Event.Hide && GameCore.Instance?.GameState != GameState.Lobby)
            LobbyBackgroundWindow.TryAndHide();
    }

    /// <summary>
    /// Reset here and not in OnHide, which still has to read the value.
    /// </summary>
    protected override void OnAfterHide() => m_eventOnHide = Event.Hide;

    [Sample]
    private static void Begun(EpisodesWindow window)
    {
    }

    [Sample]
    private static void Far(EpisodesWindow window)
    {
        // A mission without an episode drops out, since a comparison with null is false.
        foreach (MissionData mission in MissionStorage.Instance.Items.Where(mission => mission.Episode?.GetNumber() < 3))
        {
            foreach (MissionDifficulty difficulty in MissionData.Difficulties)
            {
                MissionStats.MissionStatsData stats = PlayerData.Current.GetMissionStats(mission).GetStats(difficulty);
                if (mission.Episode!.GetNumber() == 1 || difficulty == MissionDifficulty.Normal)
                {
                    stats.CompleteTimes = 1;
                    // In episode 1 every mission gets 3 stars. In episode 2 it depends on the id:
                    // 7 leaves a remainder of 1 and gets 3, while 8 gets 2.
                    stats.Stars = mission.Id % 3 == 1 || mission.Episode.GetNumber() == 1 ? 3 : 2;
                }
            }
        }
    }

    private void Open(EpisodeData episode)
    {
        if (!PlayerData.Current.IsEpisodeUnlocked(episode, MissionDifficulty.Normal))
        {
            // The mission before the episode's first main one is named in the notice as the key to
            // it; if there is none, the tap does nothing.
            if (MissionStorage.Instance.GetPrev(episode.GetMainMission(0)) is { } key)
                Notice.Queue("EpisodesWindow_Locked", episode.Name, key.Name, key.Episode!.Name);
            return;
        }

        if (!Campaign.IsEpisodeLockDisabled(episode))
        {
            UIHelper.OnEpisodeLockIsActive(episode);
            return;
        }

        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        // Must be worked out before EpisodeToLoad is overwritten below, or the episodes would be
        // equal in any case. From an encounter even the same episode has to be loaded, since its
        // map isn't the current state.
        bool isElsewhere = EpisodeMap.EpisodeToLoad != episode || GameCore.Instance?.GameState == GameState.Encounter_Map;
        Close();
        if (!isElsewhere)
            return;

        EpisodeMap.EpisodeToLoad = episode;
        GameStateTransitionTask.Start(GameState.Campaign_EpisodeMap);
    }
}
