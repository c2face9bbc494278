// Shell: counting and the daily clearing.
namespace Game.Modes;

/// <summary>What the player keeps of a winter event.</summary>
public sealed class XmasEventState
{
    public const string GOLDEN_BELLS_ACQUIRED = "golden_bells_acquired";
    public const string DATA_HAS_TRANSFERED = "data_has_transfered";
    public const string QUEST_SET_POINTS = "battle_pass_points";
    public const string SLOTS_ALREADY_GET = "slots_already_get";
    public const string LAST_SLOTS_CLEAR = "last_slots_clear";

    [Member(1), Key(GOLDEN_BELLS_ACQUIRED)] public int GoldenBellsAcquired { get; set; }
    [Member(2), Key(DATA_HAS_TRANSFERED)] public bool DataHasTransfered { get; set; }
    [Member(3), Key(QUEST_SET_POINTS)] public int QuestSetPoints { get; set; }
    [Member(4), Key(SLOTS_ALREADY_GET)] public int SlotsAlreadyGet { get; set; }
    [Member(5), Key(LAST_SLOTS_CLEAR)] public long LastSlotsClear { get; set; }
}
