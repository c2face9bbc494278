namespace Game.Scene;

/// <summary>Makes one copy of a template, some time after it was enabled.</summary>
public sealed class CreateInstanceOnEnable : Component
{
    [Serialize] private SceneObject? m_prefab;

    /// <summary>Below 0 the copy is never made by itself.</summary>
    [Serialize] private float m_delay;

    /// <summary>The copy stays under this object and is shown and hidden with it; otherwise it goes into the folder.</summary>
    [Serialize] private bool m_attach = true;
    [Serialize] private string m_folder = "";
    [Serialize] private Space m_space = Space.Local;
    [Serialize] private Vector3 m_position;
    [Serialize] private Vector3 m_rotation;
    [Serialize] private Vector3 m_scale = Vector3.one;

    private SceneObject? m_instance;
    private float m_timeLeft;

    public void CreateInstance()
    {
        if (m_instance || !m_prefab)
            return;

        m_instance = BattleSettings.CreateEffect(m_prefab, transform, m_position, Quaternion.Euler(m_rotation), m_scale)!;
        if (m_space == Space.World)
        {
            m_instance.transform.position = m_position;
            m_instance.transform.eulerAngles = m_rotation;
        }

        if (!m_attach)
            m_instance.transform.SetParent(m_folder == "" ? null : SceneFolder.Get(m_folder));
    }

    protected override void OnEnable()
    {
        m_instance.Alive()?.SetActive(true);
        m_timeLeft = m_delay;
    }

    protected override void OnFrame()
    {
        if (m_timeLeft >= 0 && (m_timeLeft -= Time.delta) < 0)
            CreateInstance();
    }

    protected override void OnDisable()
    {
        if (m_attach)
            m_instance.Alive()?.SetActive(false);
    }
}
