namespace Engine;

/// <summary>The door to templates outside a bundle's own loading: checking them, and building one from a text.</summary>
public static class Templates
{
    /// <summary>An <c>anim</c> tag gave this object a state of that name.</summary>
    public static event Action<SceneObject, string>? animationMade;

    /// <summary>The faults of a template or scene in the open bundles.</summary>
    public static IReadOnlyList<string> Check(string path)
    {
        var report = new ContentReport();
        (Bundle? bundle, BundleEntry? entry) = Assets.Candidates(Assets.bundles, path, typeof(SceneObject)).FirstOrDefault();
        if (bundle is null)
            report.Error(new Place(path), "there is no such template");
        else
            Check(bundle.ReadBytes(entry.Path), entry.Path, report);
        return report.lines;
    }

    /// <summary>
    /// Builds a compiled template against the open bundles and reports all that is wrong with it, by every <see cref="ITemplateCheck"/>
    /// too.
    /// </summary>
    /// <param name="optionalToo">Also warns of optional fields left unset.</param>
    /// <returns>What was built, for slower checks.</returns>
    public static TemplateNode Check(byte[] compiled, string path, ContentReport report, bool optionalToo = false)
    {
        TemplateNode root = new TemplateBuilder(PackedTemplate.Unpack(compiled), path, report, checking: true).Build();
        foreach (TemplateNode node in root.Walk())
        {
            foreach (Component component in node.obj.components)
                FieldBinder.CheckRequired(node, component, component.GetType().Name, optionalToo);
        }

        foreach (ITemplateCheck check in TypeCatalog.CreateAll<ITemplateCheck>())
            check.Check(root);
        return root;
    }

    /// <summary>
    /// A template from a text, for tests and tools; clone it to use it. Faults go to the report, or without one are thrown.
    /// </summary>
    /// <param name="kits">More sources, whose defines and colours it may use.</param>
    public static SceneObject FromXml(string xml, string name = "template", ContentReport? report = null, params string[] kits)
    {
        ContentReport faults = report ?? new ContentReport();
        var compiler = new TemplateCompiler(faults);
        Tag root = Tag.Parse(xml, name + ".xml", faults) ?? new Tag("object", default);
        foreach (Tag source in kits.Select(kit => Tag.Parse(kit, "kit.xml", faults)).Append(root).OfType<Tag>())
            compiler.Learn(source);
        SceneObject template = Build(PackedTemplate.Unpack(compiler.Compile(root, name)), name, faults);
        return report is null && faults.errorCount > 0 ? throw new ContentException(string.Join('\n', faults.lines)) : template;
    }

    /// <summary>
    /// Moves the template itself into the scene, which spares the copy of what exists only once, such as a window.
    /// Its bundle forgets it, so loading it again builds another.
    /// </summary>
    public static void TakeOut(SceneObject template, Transform? parent)
    {
        if (!template.isTemplate || template.transform.parent is not null)
            throw new ArgumentException($"{template} is not the root of a template.");
        foreach (Bundle bundle in Assets.bundles)
            bundle.Forget(template);
        template.EnterScene(parent);
    }

    /// <summary>
    /// The root of a compiled tag file that is no template (a clip, a controller, a material), as a node to take attributes from.
    /// </summary>
    public static TemplateNode NodeOf(PackedTemplate packed, string path, ContentReport report) =>
        new(new TemplateBuilder(packed, path, report, checking: false), packed.root, SceneObject.NewTemplate(path), null);

    internal static void RaiseAnimationMade(SceneObject target, string state) => animationMade?.Invoke(target, state);

    private static SceneObject Build(PackedTemplate packed, string path, ContentReport report) =>
        new TemplateBuilder(packed, path, report, checking: false).Build().obj;

    private abstract class Reader(AssetKind kind) : AssetReader(kind, typeof(SceneObject))
    {
        public override object Decode(byte[] bytes) => PackedTemplate.Unpack(bytes);

        public override EngineObject Make(object decoded, string path, ContentReport report) =>
            Build((PackedTemplate)decoded, path, report);
    }

    private sealed class TemplateReader() : Reader(AssetKind.Template);

    private sealed class SceneReader() : Reader(AssetKind.Scene);
}
