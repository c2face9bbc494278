using Builder.Sounds;

namespace Builder;

/// <summary>
/// Gives each sound effect a template of its name, which plays one of its takes, and an element <c>sfx-NAME</c> that does so inside an
/// effect.
/// It stands outside the synthesiser's folder, so that changing it doesn't make every clip anew.
/// </summary>
public sealed class SoundTemplateStep : IBuildStep
{
    public void Run(ContentBuild build)
    {
        build.Emit("sounds/elements.xml", $"<kit>\n{string.Join('\n', Library.Effects.Select(Define))}\n</kit>");
        foreach (Effect effect in Library.Effects)
            build.Emit($"sounds/prefabs/{effect.Name}.xml", $"""<sfx-{effect.Name} is="" alone="true"/>""");
    }

    private static string Define(Effect effect)
    {
        string takes = string.Join(' ', Enumerable.Range(0, effect.Takes).Select(effect.ClipName));
        return $"""<define name="sfx-{effect.Name}" from="sfx" clip="{effect.Name}" """ +
            $"""takes="{takes}" rank="{effect.Rank}" loop="{effect.Loops}"/>""";
    }
}
