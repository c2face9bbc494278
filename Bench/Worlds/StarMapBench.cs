/*
 * Times the campaign's star map in two ways: in real seconds, from the request for the map until
 * its ship has a view, and then frame by frame while that ship flies. Run prepares the game and a
 * record of victories, and goes on to InWindow only if DrawingBench.Peer agrees. InWindow enters
 * the lobby, opens the map, adds the pirates and hands Fly to FrameTimer as the work of one frame.
 */
using System.Collections;
using System.Diagnostics;
using Tests;

namespace Bench;

/// <summary>The richest map, from the lobby's button on, while the ship flies from mission to mission.</summary>
public sealed class StarMapBench : IBenchmark
{
    private const int EPISODE = 1002, PIRATES = 10;

    private static readonly int[] s_stops = [2003, 2006];

    /// <summary>
    /// Counts the destinations given so far. Its remainder picks the stop: 0 gives 2003, 1 gives
    /// 2006, 2 gives 2003 again.
    /// </summary>
    private int m_flights;

    public string Name => "Star map";

    public void Run(Report report)
    {
        InitKzLog.UserLogsEnabled = false;
        GameContent.Load();
        GameCore.Create();
        FrameLedger.Await(new LoadUITask().Run());
        PlayerStart.Begin();
        GameCore.WinUpTo(MissionData.Get(s_stops[1])!, MissionDifficulty.Normal);
        if (DrawingBench.Peer(report))
            FrameTimer.InWindow(report, () => InWindow(report));
    }

    private void InWindow(Report report)
    {
        FrameLedger.Await(GameStateTransitionTask.Start(GameState.Lobby));

        // Or the page of what these victories have earned would open over the map while its frames are measured.
        foreach (QuestsChainState chain in QuestStates.Instance!.QuestSets.SelectMany(set => set.QuestsChainStates))
            chain.PlayerNotified = true;
        long start = Stopwatch.GetTimestamp();
        EpisodeMap.EpisodeToLoad = EpisodeData.Get(EPISODE);
        GameStateTransitionTask.Start(GameState.Campaign_EpisodeMap);

        // In real time, as the player waits for it.
        for (long frame = start; GameStateTransitionTask.Started > 0 || EpisodeMap.Instance?.Ship.Alive()?.View == null;)
        {
            // The clock is read again before App.Step, so the time a step takes is passed to the
            // next one. Read after it, slow loading would be missing from the game's time.
            float seconds = (float)Stopwatch.GetElapsedTime(frame).TotalSeconds;
            frame = Stopwatch.GetTimestamp();
            App.Step(seconds);
        }

        report.Row("from the lobby's button to a ship that obeys", $"{Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s", "3 s");
        // Added only after the row above, so that loading and cloning them doesn't count as
        // waiting for the map.
        FrameLedger.Await(DelegateTask.Run(AddPirates()));
        FrameTimer.Measure(report, "a frame while the ship flies among ten pirates, 1280 × 720, four samples and glow", Fly, "33 ms, 0 B");
    }

    /// <summary>Ten of them roam the map, as many as no player meets.</summary>
    private static IEnumerator AddPirates()
    {
        var found = new List<PirateShip>();
        SceneObject.FindAll(found, inactive: true);
        // The first ship found is the template, so the scene must hold at least one PirateShip,
        // active or not.
        List<PirateShip> pirates = [.. Enumerable.Range(0, PIRATES).Select(_ => EngineObject.Clone(found[0], found[0].transform.parent))];
        foreach (PirateShip pirate in pirates)
        {
            pirate.obj.SetActive(true);
            if (DataLoader.LoadUnit(PirateSpawner.PirateShipPrefab) is { } model)
                pirate.SetView(EngineObject.Clone(model).Get<ShipView>());
            yield return null;
        }
    }

    private void Fly()
    {
        EpisodeMap map = EpisodeMap.Instance!;
        if (!map.Ship!.HasDestination)
        {
            MissionNode next = map.GetFocusEffectObject(s_stops[m_flights++ % s_stops.Length])!;
            map.Ship.SetDestination(map.GetPosInPlane(next.CachedTransform.position), turnInPlace: false);
        }

        // A fixed step: the game advances equally in each measured frame, however long the frame
        // really takes.
        App.Step(1 / 60f);
    }
}
