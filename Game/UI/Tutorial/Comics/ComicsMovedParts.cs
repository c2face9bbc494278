namespace Game.UI;

// These go on for a while after the story does, and keep their last place when their page is read again.

/// <summary>A picture that travels through its frame.</summary>
public sealed class ComicsMovingFrame : ComicsFramePart
{
    [Serialize] private float _backtime = 1;
    [Serialize] private Vector3 _moveTo;
    [Serialize] private Curve? _easeCurve, _moveUpCurve, _moveForwardCurve;

    public override void Activate() => KzTween.MoveTo(
        transform, _moveTo, _backtime + TTR, delay: 0, ignoreTimeScale: false, Space.Local, _easeCurve, _moveForwardCurve, _moveUpCurve);
}

/// <summary>A picture that turns about its middle.</summary>
public sealed class ComicsRotatingFrame : ComicsFramePart
{
    [Serialize] private float _angle = 30;
    [Serialize] private float _backtime = 1;

    public override void Activate() => TweenRotation.Begin(obj, TTR + _backtime, Quaternion.Euler(0, 0, _angle));
}

/// <summary>A picture that the view closes in on, or leaves.</summary>
public sealed class ComicsScalingFrame : ComicsFramePart
{
    [Serialize] private float _backtime = 1;
    [Serialize] private Vector3 _scaleTo = Vector3.one;
    [Serialize] private Curve? _curve;

    public override void Activate() =>
        KzTween.ScaleTo(transform, _scaleTo, _backtime + TTR, delay: 0, ignoreTimeScale: false, _curve);
}
