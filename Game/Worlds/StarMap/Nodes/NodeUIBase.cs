namespace Game.Worlds;

/// <summary>What is seen of a node besides its model.</summary>
public abstract class NodeUIBase : Component
{
    /// <summary>Where beams begin and end.</summary>
    public abstract Vector3 BeamJointPosition { get; }
}

/// <summary>Switches objects on and off with the state of its node, and spans the beam to the node before.</summary>
public abstract class NodeUIBase<TNodeStateEnum> : NodeUIBase where TNodeStateEnum : struct, Enum
{
    private const string BEAM = "_Beam";

    private readonly Dictionary<TNodeStateEnum, List<SceneObject>> m_objectsByStateValue = [];

    /// <summary>The objects of the first two states, which most kinds share.</summary>
    [Serialize] protected List<SceneObject> m_inLockedSector = [], m_inOpenSector_Locked = [];

    [Serialize] private Vector3 m_beamJointPosition;
    [Serialize] private Transform? m_beamTransform;

    private Vector3 m_beamOtherJointPosition = Vector3.forward * 10;

    public Transform CachedTransform => transform;
    public override Vector3 BeamJointPosition => transform.position + m_beamJointPosition;

    /// <summary>Objects that belong to no state are left alone; one that belongs to several stays on between them.</summary>
    public virtual void SetState(TNodeStateEnum state)
    {
        List<SceneObject> shown = m_objectsByStateValue.GetValueOrDefault(state, []);
        shown.ForEach(static shown => shown.Alive()?.SetActive(true));
        foreach (SceneObject other in m_objectsByStateValue.Values.SelectMany(static objects => objects))
        {
            if (other && !shown.Contains(other))
                other.SetActive(false);
        }
    }

    public void SetObjectsByState(TNodeStateEnum state, IEnumerable<SceneObject> objects)
    {
        List<SceneObject> known = [.. objects.Where(static known => known)];
        if (known.Count > 0)
            m_objectsByStateValue[state] = known;
        else
            m_objectsByStateValue.Remove(state);
    }

    public void SetBeamActive(bool isActive) => m_beamTransform.Alive()?.obj.SetActive(isActive);

    public void SetBeamOtherJointPosition(Vector3 worldPosition)
    {
        m_beamOtherJointPosition = transform.PointToLocal(worldPosition);
        ValidateBeamTransform();
    }

    /// <summary>Lays the beam, whose model is one unit long, from joint to joint.</summary>
    public void ValidateBeamTransform()
    {
        if (!m_beamTransform)
            m_beamTransform = new SceneObject(BEAM, transform).transform;
        if (m_beamTransform.parent != transform)
            m_beamTransform.SetParent(transform);

        Vector3 goal = transform.position + m_beamOtherJointPosition;
        m_beamTransform.position = BeamJointPosition;
        m_beamTransform.LookAt(goal, transform.up);
        m_beamTransform.localScale = new Vector3(1, 1, Vector3.Distance(BeamJointPosition, goal));
    }

    protected virtual void Init()
    {
    }

    protected virtual void onDestroy()
    {
    }

    protected override void OnWake() => ValidateBeamTransform();

    protected override void OnEnable() => Init();

    protected override void OnDestroy()
    {
        m_objectsByStateValue.Clear();
        m_inLockedSector.Clear();
        m_inOpenSector_Locked.Clear();
        onDestroy();
    }
}
