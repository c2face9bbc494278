namespace Game.Worlds;

/// <summary>Finds things on the star maps, and brings the player to them.</summary>
public static class SpaceObjectTravelHandler
{
    /// <summary>The crates, which tasks count.</summary>
    public const string PICKUP = "icon_map_pickup";

    /// <summary>So many seconds the ship waits for the player to close a page.</summary>
    internal const float PATIENCE = 15;

    private static SpaceObjectsCountersManager? Counters => SpaceObjectsCountersManager.Current;

    /// <summary>The first open episode whose map has one of these things left.</summary>
    public static EpisodeData? GetEpisodeWithActiveCounter(params string[] counterNames) =>
        EpisodeStorage.Instance.OrderedItems.FirstOrDefault(episode => episode != null &&
            PlayerData.Current.IsEpisodeUnlocked(episode, MissionDifficulty.Normal)
            && Counters?.HasActiveCounter(episode, counterNames) == true);

    /// <param name="counterName">Things with another name are passed, also those with the same icon. Empty for any.</param>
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

            string episode = counterName == "" ? counter.EpisodeSceneName : FindMap(counterName);
            MoveToEpisodeAndTravelToTarget(episode, counter.SpriteName, counterName);
            return;
        }
    }

    /// <summary>Opens that map if need be, flies to the nearest thing with the icon, and does there what a tap on it does.</summary>
    public static void MoveToEpisodeAndTravelToTarget(string episodeSceneName, string iconName, string counterName = "")
    {
        if (iconName == "")
        {
            KzLog.Error("Can't travel to empty node");
            return;
        }

        if (EpisodeMap.EpisodeToLoad?.MapScene == episodeSceneName)
        {
            Fly(iconName, counterName);
            return;
        }

        if (EpisodeStorage.Instance.OrderedItems.FirstOrDefault(episode => episode?.MapScene == episodeSceneName) is not { } target)
            return;

        EpisodeMap.EpisodeToLoad = target;
        EpisodeMap.TransitionType = EpisodeMap.TransitionTypes.None;
        EpisodeMap.TeleportToPortal(target, forwardPortal: false, () => Fly(iconName, counterName));
    }

    /// <summary>The map that the player sees, if it has one of these left, or else the first that has.</summary>
    private static string FindMap(string counterName) =>
        EpisodeMap.EpisodeToLoad is { } shown && Counters?.HasActiveCounter(shown, [counterName]) == true
            ? shown.MapScene
            : GetEpisodeWithActiveCounter(counterName)?.MapScene ?? "";

    /// <summary>When the nearest leaves or somebody else catches it, the ship turns to the next. It stops when none is left here.</summary>
    private static void Fly(string iconName, string counterName)
    {
        if (EpisodeMap.Instance?.Ship.Alive() is not { } ship)
            return;

        ship.ResetDestination();
        if (Counters?.GetTransforms([iconName])
            .Where(found => found.Alive()?.live == true
                && (counterName == "" || found.Get<SpaceObjectsCounter>()?.CounterName == counterName))
            .MinBy(found => Vector3.Distance(found.position, ship.Position)) is not { } nearest)
        {
            return;
        }

        ship.OnReached = found => Meet(found, iconName, counterName);
        ship.OnLost = () => Fly(iconName, counterName);
        ship.SetDestination(nearest, ship.Position.y, turnInPlace: true, room: nearest.InParents<NodeMapShip>() ? EpisodeMap.PARKED : 0);
        ship.SetBoostsActive(true);
    }

    private static void Meet(Transform found, string iconName, string counterName)
    {
        if (IsPlayerBusy())
            DelegateTask.Run(FlyOn(EpisodeMap.Instance!.Ship!, iconName, counterName));
        else if (found.InParents<LootNode>() is { } loot)
            loot.EmulateClick();
        else
            found.InParents<NodeMapShip>()?.OnClick?.Invoke();
    }

    /// <summary>On the way the player may have opened a page, or picked something up.</summary>
    internal static bool IsPlayerBusy() =>
        WindowStack.Instance?.Peek?.Window is not CampaignPanel || ModalWindowManager.Instance.HasAdmitted(static _ => true);

    /// <summary>Whoever only looks something up flies on after it. After a while, or elsewhere, he has something else in mind.</summary>
    private static IEnumerator FlyOn(NodeMapShip ship, string iconName, string counterName)
    {
        Vector3 place = ship.Position;
        double until = Time.real + PATIENCE;
        yield return Wait.While(() => Time.real < until && IsPlayerBusy());
        if (Time.real < until && ship is { exists: true, HasDestination: false }
            && Vector3.Distance(ship.Position, place) < EpisodeMap.PARKED)
        {
            Fly(iconName, counterName);
        }
    }
}
