namespace Game.UI;

/// <summary>A message at a great moment, over the picture of the place that the player has reached.</summary>
public sealed class MilestoneWindow : MessageWindow
{
    private const string ALL_LAMPS = "comics/comic_all_lamps";

    [Serialize] private UITexture m_place = null!;

    /// <summary>Without one the way is at its end, and all Lamps burn.</summary>
    public EpisodeData? Episode { get; set; }

    protected override void OnShow()
    {
        base.OnShow();
        m_place.textureName = LobbyBackgroundWindow.PlaceOf(Episode) ?? ALL_LAMPS;
    }

    /// <summary>The name of the episode is the text's only parameter, and is read anew in each language.</summary>
    protected override void OnFill()
    {
        if (Episode is { } episode)
            SetParams(episode.Name);
        base.OnFill();
    }

    protected override void OnHide()
    {
        base.OnHide();
        Episode = null;
    }

    [Sample]
    private static void LastLamp(MilestoneWindow window) => window.MessageKey = "CampaignCompleted";

    [Sample]
    private static void NextEpisode(MilestoneWindow window)
    {
        window.Episode = EpisodeStorage.Instance.OrderedItems[3];
        window.MessageKey = "EpisodeUnlocked";
    }
}
