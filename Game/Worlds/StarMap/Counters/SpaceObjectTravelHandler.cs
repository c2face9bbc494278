namespace Game.Worlds;

/// <summary>Finds things on the star maps, and brings the player to them.</summary>
public static class SpaceObjectTravelHandler
{
    private static SpaceObjectsCountersManager? Counters => SpaceObjectsCountersManager.Current;

    /// <summary>The first open episode whose map has one of these things left.</summary>
    public static EpisodeData? GetEpisodeWithActiveCounter(params string[] counterNames) =>
        EpisodeStorage.Instance.OrderedItems.FirstOrDefault(episode => episode != null &&
            PlayerData.Current.IsEpisodeUnlocked(episode, MissionDifficulty.Normal)
            && Counters?.HasActiveCounter(episode, counterNames) == true);

    /// <param name="counterName">Empty for any.</param>
    public static void MoveToEpisodeAndTravelToTarget(CounterType counterType, string counterName)
    {
        if (counterType == CounterType.Unknown)
        {
            KzLog.Error($"Can't traver to {counterType} node");
            return;
        }

        foreach (CounterData counter in Counters?.GetCountersData() ?? [])
        {
            if (counter.CounterType != counterType || (counterName != "" && counter.CounterName != counterName))
                continue;

            MoveToEpisodeAndTravelToTarget(counter.EpisodeSceneName, counter.SpriteName);
            return;
        }
    }

    /// <summary>Opens that map if need be, flies to the nearest thing with the icon, and does there what a tap on it does.</summary>
    public static void MoveToEpisodeAndTravelToTarget(string episodeSceneName, string iconName)
    {
        if (iconName == "")
        {
            KzLog.Error("Can't travel to empty node");
            return;
        }

        if (EpisodeMap.EpisodeToLoad?.MapScene == episodeSceneName)
        {
            Fly(iconName);
            return;
        }

        if (EpisodeStorage.Instance.OrderedItems.FirstOrDefault(episode => episode?.MapScene == episodeSceneName) is not { } target)
            return;

        EpisodeMap.EpisodeToLoad = target;
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        EpisodeMap.TeleportToPortal(target, forwardPortal: false, () => Fly(iconName));
    }

    private static void Fly(string iconName)
    {
        if (EpisodeMap.Instance?.Ship.Alive() is not { } ship)
            return;

        Transform? nearest = Counters?.GetTransforms([iconName]).Where(static found => found)
            .MinBy(found => Vector3.Distance(found.position, ship.Position));
        if (nearest != null)
            Follow(ship, nearest);
    }

    private static void Follow(NodeMapShip ship, Transform target)
    {
        ship.ResetDestination();
        ship.OnReached = Meet;
        ship.SetDestination(target, ship.Position.y, turnInPlace: true, room: target.InParents<NodeMapShip>() ? EpisodeMap.PARKED : 0);
        ship.SetBoostsActive(true);
    }

    private static void Meet(Transform found)
    {
        if (IsPlayerBusy())
            DelegateTask.Run(FlyOn(found));
        else if (found.InParents<LootNode>() is { } loot)
            loot.EmulateClick();
        else
            found.InParents<NodeMapShip>()?.OnClick?.Invoke();
    }

    /// <summary>On the way the player may have opened a page, or picked something up.</summary>
    private static bool IsPlayerBusy() =>
        WindowStack.Instance?.Peek?.Window is not CampaignPanel || ModalWindowManager.Instance.HasAdmitted(static _ => true);

    /// <summary>When the player has time again, what he wanted may be gone or far away.</summary>
    private static IEnumerator FlyOn(Transform found)
    {
        yield return Wait.While(() => found && IsPlayerBusy());
        if (found && EpisodeMap.Instance?.Ship.Alive() is { HasDestination: false } ship)
            Follow(ship, found);
    }
}
