namespace Game.Worlds;

/// <summary>
/// A place on a map where something can be done. The map tells it whether it is open, finds it under the pointer and sends the ship
/// there; the kinds say what state they are in and what a click does.
/// </summary>
public abstract class NodeBase : Component
{
    public virtual Transform CachedTransform => transform;

    /// <summary>Written by the map just before <see cref="UpdateState"/>.</summary>
    public bool IsInOpenSector { get; set; }

    /// <summary>Written by the map.</summary>
    public float DistanceToPlayer { get; set; }

    /// <summary>The ship's pointer leads here.</summary>
    public bool Pointer { get; protected set; }

    public abstract NodeUIBase? UiInstanceBase { get; }
    public virtual bool IsClickable => false;

    /// <summary>Why a tap opens nothing; null where it does, and where there is nothing to be seen.</summary>
    public virtual string? Refusal => null;

    public virtual void Init()
    {
    }

    public virtual void OnClick()
    {
    }

    public virtual void UpdateState()
    {
    }

    /// <summary>Says its <see cref="Refusal"/>, if it has one.</summary>
    public void Refuse()
    {
        if (Refusal is { } reason)
            UiInstanceBase?.InChildren<NodePlate>()?.Answer(reason);
    }
}

/// <inheritdoc cref="NodeBase"/>
/// <typeparam name="TNodeUI">Shows the state.</typeparam>
public abstract class NodeBase<TNodeUI, TNodeStateEnum> : NodeBase
    where TNodeUI : NodeUIBase<TNodeStateEnum>
    where TNodeStateEnum : struct, Enum
{
    /// <summary>What the pointer's ray meets.</summary>
    private static readonly Vector3 s_size = new(8, 8, 8);

    [Serialize] private TNodeUI? m_uiInstance;
    [Serialize] private NodeModel? m_modelInstance;

    /// <summary>The beam leads there.</summary>
    [Serialize] private NodeBase? m_previousNode;

    private bool m_isInit;

    public TNodeStateEnum State { get; protected set; }
    public TNodeUI? UiInstance => m_uiInstance.Alive();
    public bool HasUiInstance => m_uiInstance;
    public NodeModel? ModelInstance => m_modelInstance.Alive();
    public override NodeUIBase? UiInstanceBase => UiInstance;

    public override void Init()
    {
        if (!m_isInit)
            ValidateBeamInstanceTransform();
        m_isInit = true;
    }

    public void UpdateUIState() => UiInstance?.SetState(State);

    public void ValidateBeamInstanceTransform()
    {
        if (UiInstance is not { } view)
            return;

        NodeUIBase? previous = m_previousNode.Alive()?.UiInstanceBase;
        view.SetBeamActive(previous != null);
        if (previous != null)
            view.SetBeamOtherJointPosition(previous.BeamJointPosition);
    }

    protected override void OnWake() => Init();

    protected override void OnStart()
    {
        if (NodeMapBase.InstanceBase is not { } map)
            return;

        map.AddNode(this);
        Add<BoxCollider>().size = s_size;
    }
}

/// <summary>Marks the model of a node.</summary>
public sealed class NodeModel : Component;
