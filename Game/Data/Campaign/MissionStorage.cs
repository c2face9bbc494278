namespace Game.Data;

/// <summary>The missions, and the way from one to the next across episodes.</summary>
[StoragePath("data/mission_data")]
public sealed class MissionStorage : StorageBase<MissionData>
{
    [Member(1)] private Constants m_constants = new();

    public static MissionStorage Instance => (MissionStorage)GetInstance<MissionStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Missions;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>A mission without a successor of its own, such as a side mission, leads to the next episode.</summary>
    public MissionData? GetNextMain(MissionData? mission) => mission?.Episode is { } episode
        ? episode.GetNextMainMission(mission) ?? EpisodeStorage.Instance.GetNext(episode)?.GetMainMission(0)
        : null;

    /// <summary>The mission that opens this one.</summary>
    public MissionData? GetPrev(MissionData? mission)
    {
        if (mission?.Episode is not { } episode)
            return null;

        EpisodeData? before = EpisodeStorage.Instance.GetPrev(episode);
        return episode.GetPrevMission(mission) ?? before?.GetMainMission(before.MainMissionCount - 1);
    }

    /// <summary>What holds for the whole campaign.</summary>
    public sealed class Constants : IStorageConstants
    {
        [Serialize] private int m_staminaTimer = 360;
        [Serialize] private int m_pirateCheckDistanceStep = 20;
        [Serialize] private int m_hardUnlockedAfterMissionId = -1;
        [Serialize] private int m_blueprintDropStep = 3; // of this many trophy rolls, between the two bounds below are blueprints
        [Serialize] private int m_blueprintDropMin = 1;
        [Serialize] private int m_blueprintDropMax = 3;
        [Serialize] private LinearTableFunction m_halloweenCurrencyToPirateSpawnChanceFunc = new();

        public int StaminaTimer => m_staminaTimer;
        public int PirateCheckDistanceStep => m_pirateCheckDistanceStep;
        public int HardUnlockedAfterMissionId => m_hardUnlockedAfterMissionId;
        public int BlueprintDropStep => m_blueprintDropStep;
        public int BlueprintDropMin => m_blueprintDropMin;
        public int BlueprintDropMax => m_blueprintDropMax;
        public LinearTableFunction HalloweenCurrencyToPirateSpawnChanceFunc => m_halloweenCurrencyToPirateSpawnChanceFunc;
    }
}
