namespace Game.Modes;

/// <summary>What the player record keeps of something that appears on the star map. The list of all of them holds every kind.</summary>
[As(1, typeof(PirateState)), As(2, typeof(TransportState)), As(3, typeof(EncounterState))]
public abstract class SpaceEntityState
{
    [Member(1), Key("id")] public int Id { get; set; } = -1;

    /// <summary>Which of its variants it is; of pirates the fixed fleet, or 0 for one that is made to match the player's.</summary>
    [Member(2), Key("prefab_id")] public int PrefabId { get; set; }

    /// <summary>Enters a battle with it.</summary>
    public virtual bool StartBattle() => true;

    public virtual void ProcessBattleResult(BattleResult result)
    {
    }
}

/// <summary>Transports that wait to be emptied.</summary>
public sealed class TransportState : SpaceEntityState
{
    /// <summary>How many are left until the next ones come.</summary>
    [Member(1), Key("count")] public int Count { get; set; }

    [Member(2), Key("cooldown_ts"), Moment(nameof(LatestCooldownTs))] public int CooldownTs { get; set; }

    private int LatestCooldownTs =>
        TimeManager.CurrentTime + ((SpaceEntityData.Get(Id)?.SpecificData as TransportData)?.Cooldown ?? 0);
}

/// <summary>A portal into an encounter.</summary>
public sealed class EncounterState : SpaceEntityState
{
    /// <summary>Kept for older records; a timer moves the portal.</summary>
    [Member(1), Key("cooldown_ts")] public int PositionCoolDown { get; set; }

    /// <summary>Until then it lets nobody through again. That is a minute, so after a wrong clock it may as well be over.</summary>
    [Member(2), Key("cooldown_access"), Moment(nameof(TimeManager.CurrentTime))] public int IsOpenCoolDown { get; set; }

    [Member(3), Key("current_position")] public int CurrentPositionId { get; set; }
}
