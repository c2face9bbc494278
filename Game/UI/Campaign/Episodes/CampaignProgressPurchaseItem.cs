/*
 * Shows the item that completes an episode on a card and switches on the stars of one difficulty;
 * SetData does both, and SetEpisodeImage can also fill a bare ItemWidget elsewhere.
 */
namespace Game.UI;

/// <summary>The item that finishes an episode, with the stars of its difficulty.</summary>
public sealed class CampaignProgressPurchaseItem : Component
{
    private const int NO_ITEM_ID = 52010;

    [Serialize] private ItemWidget m_itemWidget = null!;
    [Serialize] private SceneObject m_normalMissionStarsContainer = null!, m_hardMissionStarsContainer = null!;
    [Serialize] private SceneObject m_veteranMissionStarsContainer = null!;

    public void SetData(EpisodeData? episode, MissionDifficulty difficulty)
    {
        SetEpisodeImage(m_itemWidget, episode);
        SetupDifficulty(difficulty);
    }

    /// <summary>
    /// Takes the first item of the episode whatever its difficulty, so the picture doesn't depend
    /// on the stars shown. When nothing matches, NO_ITEM_ID is shown instead.
    /// </summary>
    public static void SetEpisodeImage(ItemWidget itemWidget, EpisodeData? episode) => itemWidget.SetContent(
        CampaignProgressStorage.Instance.Items.FirstOrDefault(item => item.EpisodeId == episode?.Id)?.Id ?? NO_ITEM_ID, 1);

    public void SetupDifficulty(MissionDifficulty difficulty)
    {
        // At most one group is on, since the three tests exclude one another.
        m_normalMissionStarsContainer.SetActive(difficulty == MissionDifficulty.Normal);
        m_hardMissionStarsContainer.SetActive(difficulty == MissionDifficulty.Hard);
        m_veteranMissionStarsContainer.SetActive(difficulty == MissionDifficulty.Veteran);
    }
}
