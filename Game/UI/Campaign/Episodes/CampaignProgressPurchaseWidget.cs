namespace Game.UI;

/// <summary>After a lost mission: the player beside the items that would finish this episode and the next.</summary>
public sealed class CampaignProgressPurchaseWidget : Form
{
    [Serialize] private Sprite m_playerAvatar = null!, m_playerFrame = null!;
    [Serialize] private CampaignProgressPurchaseItem m_nextEpisode = null!, m_afterNextEpisode = null!;

    /// <param name="offerId">That of the episode in which the mission was lost, also where nothing is shown; -1 without one.</param>
    public static bool TryDisplayContent(CampaignProgressPurchaseWidget widget, BattleResult? result, out int offerId)
    {
        Avatars.SetPlayerAvatar(widget.m_playerAvatar, widget.m_playerFrame);
        offerId = -1;
        if (result?.BattleType != BattleType.Campaign_Mission || Campaign.LastActiveMission is not { IsSide: false } mission)
            return false;

        MissionDifficulty difficulty = Campaign.LastActiveDifficulty;
        if (mission.Episode is not { } episode || !OpenOfferExists(episode, difficulty, out offerId))
            return false;

        int stars = episode.GetNumberOfStarsForMainMissions(PlayerData.Current, difficulty);
        if (PlayerData.Current.GetMissionStars(mission, difficulty) >= MissionStats.s_maxStars
            || stars == MissionStats.s_maxStars * episode.MainMissionCount)
            return false;

        widget.m_nextEpisode.SetData(episode, difficulty);
        EpisodeData? next = EpisodeStorage.Instance.GetNext(episode) ?? episode;
        MissionDifficulty? offered = MissionData.Difficulties
            .Cast<MissionDifficulty?>()
            .FirstOrDefault(one => OpenOfferExists(next, one!.Value, out _));
        widget.m_afterNextEpisode.SetData(offered is null ? null : next, offered ?? MissionDifficulty.Normal);
        return true;
    }

    public static bool OpenOfferExists(EpisodeData? episode, MissionDifficulty difficulty, out int offerId)
    {
        offerId = -1;
        CampaignProgressData? item = CampaignProgressStorage.Instance.Items.FirstOrDefault(
            item => item.EpisodeId == episode?.Id && item.MissionDifficulty == difficulty);

        // An offer that went on sale stays so, but the store sells it only while the episode isn't won.
        return item is not null && IAPStoreState.Instance.CanGetItem(out offerId, id => id == item.Id)
            && VIPStore.CanOpenOffer(offerId, out _, out _);
    }
}
