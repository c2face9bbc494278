namespace Game.Scene;

/// <summary>An effect that tells how wide and high the cursor must be that aims it.</summary>
public interface IFxCursorAbility
{
    Vector2 GetWidthAndHeight();
}

/// <summary>An effect that needs time to reach its targets. Hits that come after its life has ended are lost.</summary>
public interface IFxFlight
{
    /// <summary>Seconds until its last projectile has covered a distance.</summary>
    /// <param name="distance">In world units.</param>
    /// <param name="count">A sequence's number of shots; 0 for the template's.</param>
    /// <param name="speed">A sequence's speed; null for the template's.</param>
    float GetFlightTime(float distance, int count, float? speed);
}

/// <summary>
/// An effect whose trigger touches ships and walls. It only reports them, and never its own ship or a friendly wall;
/// whether a touch is a hit is for <see cref="UseActionSequenceView"/> to say.
/// </summary>
public abstract class FxWeapon : ColliderOwner
{
    public Unit? Instigator { get; set; }

    /// <summary>Hears of hostile walls that let it through.</summary>
    protected Action<Unit>? OnPass { get; set; }

    /// <summary>True once it has been fired, after which its numbers are fixed.</summary>
    protected bool IsStarted { get; private set; }

    protected virtual bool SeesWalls => true;

    public void SetLifeTime(float seconds) => Get<LifeTime>()?.Reset(seconds);

    protected void Start(Unit instigator, Action<Unit>? onPass = null)
    {
        Instigator = instigator;
        OnPass = onPass;
        IsStarted = true;
    }

    /// <summary>Makes it fit to be fired again.</summary>
    protected void Unload() => IsStarted = false;

    /// <summary>Whether a speed or a radius may still be set to this value; logs the refusal.</summary>
    protected bool Accepts(float value, [System.Runtime.CompilerServices.CallerMemberName] string setter = "")
    {
        bool accepted = value > 0 && !IsStarted;
        if (!accepted)
            KzLog.Error($"{setter} failed");
        return accepted;
    }

    /// <summary>The width and height of its collider in the world.</summary>
    protected Vector2 GetCrossSection()
    {
        Vector3 size = Collider switch
        {
            BoxCollider box => box.size,
            SphereCollider sphere => Vector3.one * (2 * sphere.radius),
            CapsuleCollider capsule => Vector3.one * (2 * capsule.radius),
            _ => throw new NotImplementedException($"Invalid collider type: {Collider?.GetType().Name}"),
        };
        Vector3 scale = Collider.transform.worldScale;
        return new Vector2(size.x * scale.x, size.y * scale.y);
    }

    protected void SetColliderEnabled(bool on) => Collider.Alive()?.enabled = on;

    /// <summary>Keeps the trigger shut for some seconds.</summary>
    protected void OpenAfter(float seconds)
    {
        SetColliderEnabled(seconds <= 0);
        if (seconds > 0)
            StartRoutine(Open());

        IEnumerator Open()
        {
            yield return Wait.Seconds(seconds);
            SetColliderEnabled(true);
        }
    }

    protected override void OnAwake() => Collider.Alive()?.isTrigger = true;

    protected sealed override void OnTriggerEnter(TriggerEventData data) => Touch(data.type, data.GetFirst<ColliderOwner>());

    protected void Touch(ColliderType type, ColliderOwner? other)
    {
        if (type == ColliderType.Ship && other is ShipView { Ship: { } ship } view && ship != Instigator)
        {
            OnShipTouched(ship, view);
        }
        else if (type == ColliderType.Wall && SeesWalls && other is FxWall { Unit: { } unit } wall && wall.IsHostileTo(Instigator))
        {
            if (wall.BlockProjectiles)
                OnWallTouched(unit, wall);
            else
                OnPass?.Invoke(unit);
        }
    }

    protected virtual void OnShipTouched(Ship ship, ShipView view) { }

    /// <summary>A hostile wall that blocks.</summary>
    protected virtual void OnWallTouched(Unit unit, FxWall wall) { }
}
