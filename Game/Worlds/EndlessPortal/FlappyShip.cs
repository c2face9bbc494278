namespace Game.Worlds;

/// <summary>The ship in the Endless Portal. It hangs still until the first kick, and wears the skin that the player's own has.</summary>
public sealed class FlappyShip : Component
{
    /// <summary>The ship that flies here.</summary>
    public const int SawOneId = 14030;

    private const float HEADING = 90;

    [Serialize] private FlatBody m_body = null!;

    /// <summary>The speed of a kick.</summary>
    [Serialize] private float m_force = 1;

    [Serialize] private Transform m_bodyHolder = null!;
    [Serialize] private float m_tiltCoef = -1;
    [Serialize] private AudioSourceEx m_audio = null!;
    [Serialize] private SceneObject m_defaultModel = null!;
    [Serialize] private SceneObject m_skinModel = null!;
    [Serialize] private ParticleSystem m_flare = null!;

    public FlatBody Body => m_body;

    public void Jump()
    {
        m_body.velocity = new Vector2(0, m_force);
        m_flare.Play();
        m_audio.Play();
    }

    /// <summary>Brings the ship back after a crash. It falls at once, for the gates are already moving.</summary>
    public void PutAt(Vector3 place)
    {
        m_body.velocity = Vector2.zero;
        transform.JumpTo(place);
        obj.SetActive(true);
    }

    protected override void OnWake()
    {
        bool hasSkin = PlayerData.WorkingCopy?.HeroCollection.TryGet(SawOneId) is { SkinIndex: > 0 };
        m_defaultModel.SetActive(!hasSkin);
        m_skinModel.SetActive(hasSkin);
    }

    protected override void OnFixedStep() => m_bodyHolder.localRotation = Quaternion.Euler(m_tiltCoef * m_body.velocity.y, HEADING, 0);

    private void OnContactBegin(Collider other)
    {
        if (other && other.InParents<FlappyPipe>() is { } pipe)
            FlappyGame.Instance?.GameOver(pipe.transform);
    }
}
