namespace Builder;

/// <summary>Gives the kit's icons of the five roles the names that the ship tables know them by.</summary>
public sealed class RoleIconsStep : IBuildStep
{
    private static readonly string[] s_roles = ["gunship", "tank", "ecm", "guard", "engineer"];

    public void Run(ContentBuild build)
    {
        foreach (SourceFile icon in build.Files(Atlas.FOLDER + "icons", ".svg").Where(file => s_roles.Contains(file.Name)).ToList())
        {
            build.Emit($"{Atlas.FOLDER}icons/role_{icon.Name}.svg", icon.Bytes, icon);
            build.Emit($"{Atlas.FOLDER}icons/role_{icon.Name}{DeckFilter.BIG_SPRITE_EXTENSION}.svg", icon.Bytes, icon);
        }
    }
}
