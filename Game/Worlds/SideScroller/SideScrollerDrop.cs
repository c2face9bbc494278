namespace Game.Worlds;

/// <summary>Something useful that a destroyed enemy has left. It drifts to the left until the player's ship touches it.</summary>
public sealed class SideScrollerDrop : Component
{
    [Serialize] private float m_velocity = 10;
    [Serialize] private FlatBody m_rigidbody = null!;
    [Serialize] private DropType m_type;
    [Serialize] private int m_value = 50;
    [Serialize] private int m_scoreReward = 200;
    [Serialize] private SceneObject? m_soundEffect;

    public enum DropType { Health = 0, Shield = 1, WeaponPower = 2 }

    public DropType Type => m_type;
    public int Value => m_value;
    public int ScoreReward => m_scoreReward;

    protected override void OnWake() => m_rigidbody.velocity = Vector2.left * m_velocity;

    private void OnContactBegin(Collider other)
    {
        if (!other || other.Get<SideScrollerPlayer>() is null)
            return;

        Fx.Spawn(m_soundEffect, transform.position);
        Destroy(obj);
    }
}
