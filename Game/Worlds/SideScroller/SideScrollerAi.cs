namespace Game.Worlds;

/// <summary>The manoeuvre of an enemy: it flies in, stops for a while, and flies on or dashes at the player.</summary>
public sealed class SideScrollerAi : Component
{
    private const float TURN_STRENGTH = 8;

    [Serialize] private float m_stopAfter = 1.5f;
    [Serialize] private float m_stopTime = 3;
    [Serialize] private float m_speedAfter = 50;
    [Serialize] private bool m_aimPlayerShip;
    [Serialize] private FlatBody m_rigidbody = null!;

    /// <summary>Swings round by itself while its enemy aims: that points its x axis at the player, and a hull flies along z.</summary>
    [Serialize] private Transform? m_model;

    private static Vector3? PlayerPosition =>
        SideScrollerGame.Instance is { State: SideScrollerGame.GameState.Playing, Ship: { } ship } && ship ? ship.transform.position : null;

    protected override void OnStart() => StartRoutine(Manoeuvre());

    private IEnumerator Manoeuvre()
    {
        yield return Wait.Seconds(m_stopAfter);
        float climb = m_rigidbody.velocity.y;
        m_rigidbody.velocity = new Vector2(0, climb);
        for (float left = m_stopTime; left > 0; left -= Time.delta)
        {
            if (m_aimPlayerShip && m_rigidbody.velocity.x == 0 && PlayerPosition is { } aim)
                TurnTo(aim - transform.position);
            yield return null;
        }

        m_rigidbody.velocity = m_aimPlayerShip && PlayerPosition is { } goal
            ? (Vector2)(goal - transform.position).normalized * m_speedAfter
            : new Vector2(-m_speedAfter, climb);
    }

    private void TurnTo(Vector2 way)
    {
        Quaternion before = m_model.Alive()?.rotation ?? default;
        transform.rotation = Quaternion.Euler(0, 0, Vector2.SignedAngle(Vector2.right, way));
        m_model.Alive()?.rotation = Quaternion.Lerp(before, Quaternion.LookRotation(way), 1 - MathF.Exp(-TURN_STRENGTH * Time.delta));
    }
}
