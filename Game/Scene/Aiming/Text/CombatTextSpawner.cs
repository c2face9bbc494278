namespace Game.Scene;

/// <summary>Lets a ship's texts rise one at a time from a point above it, and keeps the finished ones for the next.</summary>
public sealed class CombatTextSpawner : Component
{
    public const int POOL_SIZE = 10;
    public const string FOLDER = "Combat Text";

    private const float BATTLE_DELAY = 0.18f, HANGAR_DELAY = 0.4f, OTHER_DELAY = 0.2f;

    private readonly Queue<CombatTextInfo> m_queue = [];
    private readonly Dictionary<int, Queue<CombatText>> m_instancesByPrefabId = [];

    /// <summary>Along the spawner's own axes; left at zero it is the top of the hull.</summary>
    [Serialize] private Vector3 m_position;

    private float m_time;

    public static bool GlobalEnabled { get; set; } = true;

    public ShipView? Owner { get; set; }

    /// <summary>Called every frame before a text is released.</summary>
    public Action? OnUpdateEvent { get; set; }

    public float GetDelay() => Owner.Alive()?.Mode switch
    {
        ShipViewMode.Battle => BATTLE_DELAY,
        ShipViewMode.Hangar => HANGAR_DELAY,
        _ => OTHER_DELAY,
    };

    public float GetTimeToPlayAll() => m_queue.Count * GetDelay();

    public void Push(CombatTextConfig? config, string text, Vector3? vector = null)
    {
        if (!GlobalEnabled || config?.Prefab is not { } template)
            return;

        if (!m_instancesByPrefabId.TryGetValue(template.id, out var pool))
            pool = m_instancesByPrefabId[template.id] = new Queue<CombatText>(POOL_SIZE);

        var shown = pool.TryDequeue(out var free) && free ? free : Clone(template, SceneFolder.Get(FOLDER));
        if (vector is { } way)
            shown.SetVector(way);
        Fx.Welcome(shown.obj);
        shown.SetText(text);
        shown.Owner = Owner;
        m_queue.Enqueue(new CombatTextInfo(shown, text => Keep(text, template.id)));
    }

    protected override void OnEnable() => Forget();

    protected override void OnFrame()
    {
        m_time += Time.delta;
        OnUpdateEvent?.Invoke();
        if (m_time <= GetDelay() || !m_queue.TryDequeue(out var next))
            return;

        m_time = 0;
        if (next.CombatText)
            Fire(next);
    }

    protected override void OnDestroy() => Forget();

    private void Fire(CombatTextInfo info)
    {
        if (m_position == Vector3.zero && Owner)
            m_position = Vector3.up * Owner.Behaviour.ShipRenderer.bounds.extents.y;

        info.CombatText.SetStartScale();
        info.CombatText.transform.position = transform.position + transform.rotation * m_position;
        info.CombatText.Fire(info.OnDone, true);
    }

    private void Keep(CombatText text, int prefabId)
    {
        if (m_instancesByPrefabId.TryGetValue(prefabId, out var pool) && pool.Count <= POOL_SIZE)
            pool.Enqueue(text);
        else
            Destroy(text.obj);
    }

    private void Forget()
    {
        foreach (var text in m_instancesByPrefabId.Values.SelectMany(pool => pool).Concat(m_queue.Select(info => info.CombatText)))
            Fx.Remove(text);
        m_instancesByPrefabId.Clear();
        m_queue.Clear();
        m_time = 0;
    }

    private readonly record struct CombatTextInfo(CombatText CombatText, Action<CombatText> OnDone);
}
