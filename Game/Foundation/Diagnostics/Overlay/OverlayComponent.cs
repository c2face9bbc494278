namespace Game.Foundation;

/// <summary>A component that draws on the development overlay while it is enabled.</summary>
public abstract class OverlayComponent : Component
{
    protected override void OnEnable() => Dev.overlay += OnOverlay;

    protected override void OnDisable() => Dev.overlay -= OnOverlay;

    protected abstract void OnOverlay();
}
