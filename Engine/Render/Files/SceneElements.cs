/*
 * Maps template tags to components that draw, light or look. Create adds the component, and
 * Configure fetches it again and takes the attributes, so Create has to come first. Overrides call
 * the base Configure for the shared part, and their order matters where both could take the same
 * attribute. Attributes left out mostly fall back on defaults set here.
 */
namespace Engine;

/// <summary>What the elements that draw share: <c>material</c>, and values that make a material of the tag's own.</summary>
internal abstract class RendererElement<T>(string name) : TemplateElement(name) where T : Renderer
{
    public sealed override void Create(TemplateNode node) => node.Add<T>();

    public override void Configure(TemplateNode node)
    {
        T renderer = node.obj.Get<T>()!;
        if (node.Take("material", out Material?[] materials))
            renderer.sharedMaterials = materials;
        // Works on a copy of the first material, after "material" has been taken, so that the
        // tag's values don't change a material others share.
        if (MaterialReader.HasValues(node))
            renderer.sharedMaterial = MaterialReader.Apply(node, new Material(renderer.MaterialAt(0)));
    }
}

internal sealed class MeshElement() : RendererElement<MeshRenderer>("mesh")
{
    public override void Configure(TemplateNode node)
    {
        // A tag without a mesh sets null, replacing what the renderer had.
        node.obj.Get<MeshRenderer>()!.sharedMesh = node.Take<Mesh?>("mesh", null);
        base.Configure(node);
    }
}

internal abstract class EffectElement<T>(string name) : RendererElement<T>(name) where T : EffectRenderer
{
    private enum Blend { Add, Alpha }

    public override void Configure(TemplateNode node)
    {
        T effect = node.obj.Get<T>()!;
        effect.texture = node.Take<Texture?>("texture", null);
        // Must be taken before the base runs, or MaterialReader would see "blend" as a value for a
        // material.
        effect.cover = node.Take("blend", Blend.Add) == Blend.Alpha ? 1 : 0;
        // A missing or empty list leaves the effect's own gradient.
        if (node.Take("color", out Color[] colors) && colors.Length > 0)
            effect.color = new Gradient(colors);
        base.Configure(node);
    }
}

internal sealed class ParticlesElement() : EffectElement<ParticleSystem>("particles");

internal sealed class TrailElement() : EffectElement<TrailRenderer>("trail");

internal sealed class LineElement() : EffectElement<LineRenderer>("line")
{
    public override void Configure(TemplateNode node)
    {
        base.Configure(node);
        LineRenderer line = node.obj.Get<LineRenderer>()!;
        // One width serves both ends, 1 if the tag gives none.
        line.startWidth = line.endWidth = node.Take("width", 1f);
    }
}

/// <summary>Lights and cameras may give the direction they <c>look</c> in instead of a rotation.</summary>
internal abstract class LookingElement<T>(string name) : TemplateElement(name) where T : Component
{
    public sealed override void Create(TemplateNode node) => node.Add<T>();

    public override void Configure(TemplateNode node)
    {
        // Without "look" the rotation stays as it is.
        if (node.Take("look", out Vector3 direction))
            node.obj.transform.localRotation = Quaternion.LookRotation(direction);
    }
}

internal sealed class LightElement() : LookingElement<Light>("light");

/// <summary><c>sees</c> and <c>ignores</c> list layers by number.</summary>
internal sealed class CameraElement() : LookingElement<Camera>("camera")
{
    public override void Configure(TemplateNode node)
    {
        base.Configure(node);
        // Without "sees" the mask is -1, all 32 bits. Seeing 0 and 3 gives 1 | 8 = 9; ignoring 3
        // then leaves 9 & ~8 = 1. A layer in both lists is ignored.
        node.obj.Get<Camera>()!.layers = (node.Has("sees") ? Mask(node, "sees") : -1) & ~Mask(node, "ignores");
    }

    /// <summary>
    /// An empty list gives 0. C# takes the shift modulo 32, so layers should be 0 to 31: 32 would
    /// set the bit of layer 0.
    /// </summary>
    private static int Mask(TemplateNode node, string attribute) =>
        node.Take<int[]>(attribute, []).Aggregate(0, (mask, layer) => mask | 1 << layer);
}
