namespace Game.Worlds;

/// <summary>Has its object counted while it is enabled.</summary>
public sealed class SpaceObjectsCounter : Component
{
    [Serialize] private string _counterName = "";

    /// <summary>Only its kind is noted, and nobody flies here.</summary>
    [Serialize] private bool _ignoreTransform;

    public string CounterName => _counterName;
    public bool IgnoreTransform { get => _ignoreTransform; set => _ignoreTransform = value; }

    public void SetCounterName(string name) => _counterName = name;

    protected override void OnEnable() => Update(isRemove: false);

    protected override void OnDisable() => Update(isRemove: true);

    private void Update(bool isRemove) =>
        SpaceObjectsCountersManager.Current?.UpdateCount(_counterName, transform, _ignoreTransform, isRemove);
}
