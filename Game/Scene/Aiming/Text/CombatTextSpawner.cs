namespace Game.Scene;

/// <summary>
/// Releases a ship's texts one at a time, and keeps the finished ones for the next. What is released shows at once, but for two cases:
/// a word waits for the last one, and a small number joins the one that stands.
/// </summary>
public sealed class CombatTextSpawner : Component
{
    public const int PoolSize = 10;
    public const string FOLDER = "Combat Text";

    private const float BATTLE_DELAY = 0.18f, HANGAR_DELAY = 0.4f, OTHER_DELAY = 0.2f;

    /// <summary>How long a word stands at least; the more wait, the less.</summary>
    private const float READING_TIME = 0.5f, LEAST_READING_TIME = 0.25f;

    /// <summary>When more words wait, they come in pairs, one above the other, until all are said: late news is no news.</summary>
    private const int MOST_PATIENT_WORDS = 2;

    private readonly Queue<CombatTextInfo> m_queue = [];
    private readonly Queue<CombatTextInfo> m_words = new(PoolSize);
    private readonly Dictionary<int, Queue<CombatText>> m_instancesByPrefabId = [];

    /// <summary>Along the spawner's own axes; left at zero it is the top of the hull.</summary>
    [Serialize] private Vector3 m_position;

    private float m_time;
    private readonly List<CombatText> m_spoken = new(2);
    private bool m_inPairs;
    private CombatTextInfo m_number;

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

    public void Push(CombatTextConfig? config, CombatNumber number, Vector3 vector) => Push(config, number.Text, vector, number);

    public void Push(CombatTextConfig? config, string text, Vector3? vector = null) => Push(config, text, vector, null);

    protected override void OnEnable() => Forget();

    protected override void OnFrame()
    {
        m_time += Time.delta;
        OnUpdateEvent?.Invoke();
        if (m_time > GetDelay() && m_queue.TryDequeue(out CombatTextInfo next))
        {
            m_time = 0;
            if (next.CombatText)
                Release(next);
        }

        if (m_words.Count > 0)
            TakeTurns();
    }

    protected override void OnDestroy() => Forget();

    private void Push(CombatTextConfig? config, string text, Vector3? vector, CombatNumber? number)
    {
        if (!GlobalEnabled || config?.Prefab is not { } template)
            return;

        if (!m_instancesByPrefabId.TryGetValue(template.id, out Queue<CombatText>? pool))
            pool = m_instancesByPrefabId[template.id] = new Queue<CombatText>(PoolSize);

        CombatText shown = pool.TryDequeue(out CombatText? free) && free ? free : Clone(template, SceneFolder.Get(FOLDER));
        if (vector is { } way)
            shown.SetVector(way);
        Fx.Welcome(shown.obj);
        shown.SetText(text);
        shown.Owner = Owner;
        shown.Number = number;
        m_queue.Enqueue(new CombatTextInfo(shown, template.id, text => Keep(text, template.id)));
    }

    private void Release(CombatTextInfo info)
    {
        if (info.CombatText.IsWord)
        {
            m_words.Enqueue(info);
        }
        else if (info.CombatText.Number is { IsSmall: true } more && info.PrefabId == m_number.PrefabId
            && m_number.CombatText.Alive()?.Add(more) == true)
        {
            info.OnDone(info.CombatText);
        }
        else
        {
            m_number = info;
            Fire(info);
        }
    }

    private void TakeTurns()
    {
        m_spoken.RemoveAll(static word => !word || !word.IsShowing);
        if (m_spoken.Count > 0)
        {
            float earliest = MathF.Max(LEAST_READING_TIME, READING_TIME / m_words.Count);
            foreach (CombatText word in m_spoken)
                word.MakeRoom(earliest);
            return;
        }

        m_inPairs = m_words.Count > (m_inPairs ? 1 : MOST_PATIENT_WORDS);
        Speak(m_words.Dequeue());
        if (m_inPairs)
            Speak(m_words.Dequeue());
    }

    private void Speak(CombatTextInfo info)
    {
        if (info.CombatText.Alive() is not { } word)
            return;

        // A wreck has nothing more to say.
        if (Owner.Alive()?.Ship is { IsDead: true })
        {
            info.OnDone(word);
            return;
        }

        m_spoken.Add(word);
        Fire(info);
    }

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
        if (m_instancesByPrefabId.TryGetValue(prefabId, out Queue<CombatText>? pool) && pool.Count <= PoolSize)
            pool.Enqueue(text);
        else
            Destroy(text.obj);
    }

    private void Forget()
    {
        IEnumerable<CombatText> waiting = m_queue.Concat(m_words).Select(info => info.CombatText);
        foreach (CombatText text in m_instancesByPrefabId.Values.SelectMany(pool => pool).Concat(waiting))
            Fx.Remove(text);
        m_instancesByPrefabId.Clear();
        m_queue.Clear();
        m_words.Clear();
        m_spoken.Clear();
        m_inPairs = false;
        m_number = default;
        m_time = 0;
    }

    private readonly record struct CombatTextInfo(CombatText CombatText, int PrefabId, Action<CombatText> OnDone);
}
