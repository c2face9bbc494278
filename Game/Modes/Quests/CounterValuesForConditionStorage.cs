namespace Game.Modes;

/// <summary>What a quest's condition has to remember between events, by the condition's id; only the latest seven.</summary>
public sealed class CounterValuesForConditionStorage
{
    public const string VALUES = "storage_data";
    public const string LIST = "data";

    /// <summary>Kept in the record only.</summary>
    [Member(1), Key(VALUES)] public List<ConditionToValueInstance> Values { get; set; } = [];

    [Member(2), Key(LIST)] public ConditionMaxValuesStorage List { get; set; } = new();

    public void WriteValue(string key, long value) => Find(key).Value = value;

    public long GetValue(string key) => Find(key).Value;

    private ConditionToValueInstance Find(string key) => List.GetElement(key, addIfNotExists: true)!;
}

public sealed class ConditionMaxValuesStorage : LimitedListWrapped<ConditionToValueInstance>;

/// <summary>The counter of one condition.</summary>
public sealed class ConditionToValueInstance : ILimitedListElement
{
    public const string ID = "id";
    public const string QUEST_KEY = "quest_key";
    public const string VALUE = "value";

    [Member(0), Key(ID)] public string Id { get; set; } = "";

    /// <summary>Kept in the record only.</summary>
    [Member(1), Key(QUEST_KEY)] public string QuestKey { get; set; } = "";

    [Member(2), Key(VALUE)] public long Value { get; set; }
}
