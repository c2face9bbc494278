/*
 * Turns the attributes of a tag into a Material, for files of their own and for renderers in
 * templates. Read starts from a copy of the "from" material or from Engine/Lit, and hands it to
 * Apply, which renderer elements also call once HasValues says there is something to take. Apply
 * sets the shader first, because the usual state and the known uniforms come from it. TakeValue
 * then fits each underscore value to its uniform.
 */
namespace Engine;

/// <summary>Reads a <c>material</c> tag. Renderers in templates take the same attributes, for a material of their own.</summary>
internal sealed class MaterialReader() : TagFileReader<Material>(AssetKind.Material)
{
    /// <summary>Whether the tag says anything that <see cref="Apply"/> would take.</summary>
    public static bool HasValues(TemplateNode node) =>
        node.untaken.Exists(attribute => attribute.name is ['_', ..] or "shader" or "queue" or "blend" or "cull" or "depth" or "keywords");

    public static Material Apply(TemplateNode node, Material material)
    {
        material.shader = node.Take("shader", material.shader);
        if (node.Take("queue", out int queue))
            material.renderQueue = queue;
        // Read only after the shader is set, so that attributes left out fall back on the new
        // shader's state unless the material has one of its own.
        RenderState usual = material.state ?? material.shader.source.state;
        // Effects take their own blend.
        BlendMode blend = node.untaken.Exists(left => left.name == "blend") ? node.Take("blend", usual.blend) : usual.blend;
        var state = new RenderState(blend, node.Take("cull", usual.cull), node.Take("depth", usual.depth));
        if (state != usual)
            material.state = state;
        foreach (string keyword in node.Take<string[]>("keywords", []))
            material.Keyword(keyword, true);
        // FindAll makes a list of its own, so the loop doesn't walk node.untaken itself while
        // TakeValue takes from the node.
        foreach (TagAttribute attribute in node.untaken.FindAll(attribute => attribute.name[0] == '_'))
            TakeValue(node, attribute.name, material);
        return material;
    }

    protected override Material Read(TemplateNode root)
    {
        Material material = root.Take("from", out Material original) ? new Material(original) : new Material(Shader.Find("Engine/Lit")!);
        // A tag without a name gives an empty one, so a copy doesn't keep the name of its
        // original.
        Apply(root, material).name = root.Take("name") ?? "";
        root.RefuseRest();
        return material;
    }

    protected override void Renew(Material living, Material newer)
    {
        // CopyFrom holds the newer one's textures for the living one before DestroyNow releases
        // the newer one's own holds.
        living.CopyFrom(newer);
        EngineObject.DestroyNow(newer);
    }

    private static void TakeValue(TemplateNode node, string name, Material material)
    {
        Uniform[] uniforms = material.shader.source.uniforms;
        // Array.Find gives a default Uniform, with a null name, when the shader doesn't know the
        // value.
        Uniform uniform = Array.Find(uniforms, known => known.name == name);
        string[] words = ValueParser.Words(node.Take(name)!);
        if (uniform.name is null)
            node.Error($"\"{material.shader.name}\" has no \"{name}\"{ContentReport.Suggest(name, uniforms.Select(u => u.name))}", name);
        else if (uniform.kind == UniformKind.Sampler2D)
            material.Set(name, node.Take<Texture?>(name, null));
        else if (uniform.kind == UniformKind.SamplerCube)
            material.Set(name, node.Take<CubeTexture?>(name, null));
        else if (words.Length == uniform.floats && ShaderSource.TryParseVector(words, out Vector4 vector))
            material.Set(name, vector);
        else if (uniform.floats >= 3)
            material.Set(name, node.Take(name, Color.white));
        else
            node.Error($"{name} takes {(uniform.floats == 1 ? "one number" : "two numbers")}", name);
    }
}
