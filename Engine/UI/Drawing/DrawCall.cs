namespace Engine;

/// <summary>A run of a panel's quads that share material and texture; or the place that a widget keeps for a mesh or particles.</summary>
public sealed class DrawCall
{
    internal DrawCall(Panel panel) => this.panel = panel;

    public Panel panel { get; }

    /// <summary>Whatever carries this number in its material is drawn right after the run.</summary>
    public int renderQueue { get; internal set; }
    public Material material => ownMaterial ?? UiShaders.material;

    internal Material? ownMaterial { get; set; }
    internal Texture? texture { get; set; }

    /// <summary>It shows what lies behind it, blurred.</summary>
    internal bool frosted { get; set; }

    /// <summary>Of its frost, from 0 to 1.</summary>
    internal float frostAlpha { get; set; }
    internal int firstQuad { get; set; }
    internal int quads { get; set; }

    /// <summary>Around its quads, in the panel's space.</summary>
    internal Bounds bounds { get; set; }
    internal ShaderValues values { get; } = new();
}
