namespace Game.Scene;

/// <summary>Shows one of some objects, drawn anew whenever it is enabled.</summary>
public sealed class SetActiveRandom : Component
{
    [Serialize] private List<SceneObject> m_objects = [];

    protected override void OnEnable()
    {
        int chosen = Rng.Range(0, m_objects.Count);
        for (int i = 0; i < m_objects.Count; i++)
            m_objects[i].Alive()?.SetActive(i == chosen);
    }
}
