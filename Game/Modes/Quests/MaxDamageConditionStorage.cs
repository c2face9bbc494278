namespace Game.Modes;

/// <summary>The highest damage that a quest's condition has seen, by the condition's id. Whoever writes compares.</summary>
public sealed class MaxDamageConditionStorage
{
    public const string VALUES = "storage_data";

    [Member(1), Key(VALUES)] public List<MaxDamageInstance> Values { get; set; } = [];

    public void WriteValue(string key, long maxDamage)
    {
        MaxDamageInstance? instance = Find(key);
        if (instance == null)
            Values.Add(instance = new MaxDamageInstance { QuestKey = key });
        instance.Value = maxDamage;
    }

    public long GetValue(string key) => Find(key)?.Value ?? 0;

    private MaxDamageInstance? Find(string key) => Values.Find(instance => instance.QuestKey == key);
}

/// <summary>The highest damage for one condition.</summary>
public sealed class MaxDamageInstance
{
    public const string QUEST_KEY = "quest_key";
    public const string VALUE = "max_damage_value";

    [Member(1), Key(QUEST_KEY)] public string QuestKey { get; set; } = "";
    [Member(2), Key(VALUE)] public long Value { get; set; }
}
