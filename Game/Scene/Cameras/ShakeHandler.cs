/*
 * Produces a random offset that fades to nothing, on components drawn from a shared pool. Begin
 * takes an instance and resets it, since it may carry values from an earlier run; OnFrame then
 * rewrites Offset until the time is up, and DestroyOnComplete returns the object before it raises
 * the static event.
 */
namespace Game.Scene;

/// <summary>One running shake: a random offset that dies out evenly, in real time.</summary>
public sealed class ShakeHandler : Component
{
    public const string POOL_ID = "ShakeHandlerPool";
    public const int POOL_PREWARM_SIZE = 1;

    private static SceneObject? s_prefab;

    private Vector2 m_amount;
    private float m_duration;
    private float m_elapsed;

    public static event Action? OnElementReturnedToPool;

    public Vector2 Offset { get; private set; }

    public static SceneObject GetPrefab()
    {
        if (!s_prefab)
            s_prefab = SceneObject.NewTemplate("Shake position").Add<ShakeHandler>().obj;

        return s_prefab;
    }

    public static ShakeHandler Begin(Vector2 amount, float duration)
    {
        ShakeHandler shake = StaticPool.Instance.GetInstance(POOL_ID, GetPrefab(), true)!.Get<ShakeHandler>()!;
        shake.m_amount = amount;
        shake.m_duration = duration;
        shake.m_elapsed = 0;
        shake.Offset = Vector2.zero;
        return shake;
    }

    public void DestroyOnComplete()
    {
        StaticPool.Instance.Return(POOL_ID, obj);
        OnElementReturnedToPool?.Invoke();
    }

    protected override void OnFrame()
    {
        m_elapsed += Time.unscaledDelta;
        // Testing the end first keeps a duration of zero from reaching the division. After 0.5 s
        // of 2 s the strength is 1 - 0.25 = 0.75.
        if (m_elapsed >= m_duration)
            DestroyOnComplete();
        else
            Offset = Vector2.Scale(m_amount, new Vector2(Rng.Range(-1f, 1f), Rng.Range(-1f, 1f))) * (1 - m_elapsed / m_duration);
    }
}
