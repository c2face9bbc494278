namespace Game.Worlds;

/// <summary>Takes its object out of the game as soon as it flies away from the picture and can't be seen any more.</summary>
public sealed class SideScrollerBoundary : Component
{
    /// <summary>Half the object's size.</summary>
    [Serialize] private float m_margin;

    [Serialize] private FlatBody m_body = null!;

    /// <summary>What is still on its way into the picture has not left it.</summary>
    public static bool HasLeft(Rect picture, Vector2 place, Vector2 velocity, float margin) =>
        (place.x < picture.xMin - margin && velocity.x < 0) || (place.x > picture.xMax + margin && velocity.x > 0)
        || (place.y < picture.yMin - margin && velocity.y < 0) || (place.y > picture.yMax + margin && velocity.y > 0);

    protected override void OnFixedStep()
    {
        if (SideScrollerGame.Instance is not { } game || !HasLeft(game.Picture, transform.position, m_body.velocity, m_margin))
            return;

        if (Get<SideScrollerMissile>() is { } missile)
            missile.Die();
        else
            Destroy(obj);
    }
}
