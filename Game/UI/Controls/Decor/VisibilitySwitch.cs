/*
 * Follows the renderer's visibleChanged event from waking to destruction, switching root each time
 * and calling OnActivate once root has been switched on.
 */
namespace Game.UI;

/// <summary>Keeps an object switched on only while a camera sees a renderer.</summary>
public sealed class VisibilitySwitch : Component
{
    [Serialize] public SceneObject? root;
    [Serialize] public Renderer? renderer;

    public Action? OnActivate { get; set; }

    protected override void OnWake()
    {
        renderer ??= Get<Renderer>();
        // Sets the starting state without calling OnActivate; a missing renderer counts as unseen.
        root?.SetActive(renderer is { visible: true });
        renderer?.visibleChanged += Switch;
    }

    protected override void OnDestroy() => renderer?.visibleChanged -= Switch;

    private void Switch(bool visible)
    {
        root?.SetActive(visible);
        if (root && visible)
            OnActivate?.Invoke();
    }
}
