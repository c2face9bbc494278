/*
 * Films every hull mesh through ShipPortrait and emits the pictures as PNG files with the hull as
 * their source, taking them from the cache where the inputs are unchanged.
 */
using System.Security.Cryptography;

namespace Builder;

/// <summary>Renders each ship's hull into the sprite of its name, and into an avatar if the table of avatars asks for one.</summary>
public sealed class PortraitStep : IBuildStep
{
    /// <summary>
    /// Run reads the avatars, so the preview must have loaded the tables.
    /// </summary>
    public BuildStage Stage => BuildStage.AfterTables;

    public void Run(ContentBuild build)
    {
        if (build.Find(HullDetail.PATH) is not { } detail)
            return;

        var avatars = AvatarStorage.Instance.Items.Select(avatar => avatar.Icon).ToHashSet();
        GeneratorCache cache = build.Cache();
        byte[] detailKey = SHA256.HashData(detail.Bytes);
        build.ForEach("portraits", build.Files(HullStep.SHIPS, ".mesh"), hull =>
        {
            // Decoding and lighting are costly: they run only if the cache asks for a picture, and
            // once for both.
            var portrait = new Lazy<ShipPortrait>(() => Of(hull, detail));
            // Either input changes the key; the leading 0 or 1 keeps icon and avatar apart.
            byte[] key = [.. SHA256.HashData(hull.Bytes), .. detailKey];
            build.Emit($"{Atlas.FOLDER}icons_ships/{hull.Name}.png", cache.Get([0, .. key], () => portrait.Value.Icon().ToPng()), hull);
            if (avatars.Contains(hull.Name))
                build.Emit($"{Atlas.FOLDER}avatars_atlas/{hull.Name}.png",
                    cache.Get([1, .. key], () => portrait.Value.Avatar().ToPng()), hull);
        });
    }

    public static ShipPortrait Of(SourceFile hull, SourceFile detail) =>
        new(MeshFile.Read(hull.Bytes), Backend.codec.Decode(detail.Bytes)!);
}
