namespace Game.Core;

public static partial class Frames
{
    /// <inheritdoc cref="Avatars.AvatarAtlas"/>
    public static Atlas? FramesAtlas => UIResourcesContainer.GetContainer()?.GetAtlasByName(AtlasName);
}
