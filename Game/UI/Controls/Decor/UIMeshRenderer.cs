namespace Game.UI;

/// <summary>Gives the renderer on its object a place in the drawing order of the widgets around it.</summary>
public class UIMeshRenderer : Widget
{
    public override bool isVisible => enabled;
    public override bool hasVertices => true;
    public override bool inBounds => false;
    public override bool ownDrawCall => true;

    /// <summary>The render queue of the renderer's own material; 0 without one.</summary>
    public int rq { get => RendererMaterial?.renderQueue ?? 0; set => RendererMaterial?.renderQueue = value; }

    private Material? RendererMaterial => Get<Renderer>()?.material;

    // The queue is known only when all panels have been ordered, which is just before the cameras draw.
    protected override void OnWake()
    {
        base.OnWake();
        Get<Renderer>()?.willRender += () => rq = drawCall?.renderQueue ?? 0;
    }
}
