/*
 * Shows the reward ladders of the episode whose map the player is on. OnShow turns the player's
 * location into an episode, picks the background for it, finds the quest set with the episode's id
 * and gives it to three CampaignProgressRewardElement widgets, whose index is the tier. The
 * widgets do the claiming themselves.
 */
namespace Game.UI;

/// <summary>What the stars of the current episode pay, a ladder for each difficulty.</summary>
public sealed class CampaignProgressRewardsWindow : Window, IShowBackground, IStatusPanelButtonsHideBehaviour
{
    /// <summary>
    /// Must match the number of tiers for which CampaignProgressRewardElement has names, icons and
    /// colours.
    /// </summary>
    private const int ELEMENTS = 3;
    private const float PAGE_LAYER = 10;

    [Serialize] private UIButton2 m_buttonClose = null!;
    [Serialize] private List<CampaignProgressRewardElement> m_element = [];
    [Serialize] private Table m_grid = null!;
    [Serialize] private UITexture m_place = null!;

    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    protected override void OnInit()
    {
        m_buttonClose.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_buttonClose);
    }

    protected override void OnShow()
    {
        // Outside the map there is no current episode.
        bool isOnMap = PlayerData.Current.CurrentLocation == GameState.Campaign_EpisodeMap;
        m_zLayer = isOnMap ? PAGE_LAYER : 0;
        // Hidden first, so that no ladder of an earlier showing is left when the method returns
        // early or finds no quests.
        m_element.ForEach(element => element.obj.SetActive(false));
        if (!isOnMap)
            return;

        // The location counts episodes from 1 and the list from 0: location 1 is index 0. An index
        // outside the list gives a null episode.
        int index = PlayerData.Current.CurrentLocationParam - 1;
        EpisodeData? episode = EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(index);
        m_place.textureName = LobbyBackgroundWindow.PlaceOf(episode) ?? LobbyBackgroundWindow.OPEN_SPACE;
        // The id -1 stands for no episode, so a bad location ends in the error below instead of an
        // exception.
        if (GeneralData.Current.Quests.CampaignProgressQuestsSets.Find(set => set.CampaignId == (episode?.Id ?? -1)) is { } quests)
            UIHelper.InitWidgets(m_element, ELEMENTS, (i, element) => element.SetData(quests, i));
        else
            KzLog.Error($"Can't find data to fill, current episode:{index}, id:{episode?.Id}");
        m_grid.Reposition();
    }

    [Sample]
    private static void OnTheMap(CampaignProgressRewardsWindow window)
    {
        PlayerData player = PlayerData.Current;
        player.CurrentLocation = GameState.Campaign_EpisodeMap;
        player.CurrentLocationParam = 1;
        // Six main missions at 3 stars make 18 stars.
        foreach (int id in EpisodeStorage.Instance.OrderedItems[0]!.MainMissions.Take(6))
        {
            player.GetMissionStats(id).Stats[0].CompleteTimes = 1;
            player.GetMissionStats(id).Stats[0].Stars = 3;
        }
        // The stars were written straight into the player's data, so the quests have to be brought
        // up to date before the ladders are drawn.
        QuestStates.Instance?.UpdateQuests();
    }
}
