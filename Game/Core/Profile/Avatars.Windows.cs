namespace Game.Core;

/// <content>Showing a player: the avatar, and the frame round it. Either sprite may be missing.</content>
public static partial class Avatars
{
    public const string AtlasName = "avatars_atlas";

    /// <summary>Looked up at each need, since the bundles may open later than this class is first used.</summary>
    public static Atlas? AvatarAtlas => UIResourcesContainer.GetContainer()?.GetAtlasByName(AtlasName);

    /// <summary>A missing item is replaced by a random default. A list that redraws must pass the player's record instead.</summary>
    public static void SetAvatar(Sprite? avatarSprite, AvatarData? avatar, Sprite? frameSprite, FrameData? frame)
    {
        Show(frameSprite, Frames.FramesAtlas, frame ?? Frames.GetDefaultFrame());
        Show(avatarSprite, AvatarAtlas, avatar ?? GetDefaultAvatar());
    }

    public static void SetAvatar(Sprite? avatarSprite, Sprite? frameSprite, PlayerInfo? player)
    {
        if (player == null)
            return;

        (AvatarData? avatar, FrameData? frame) = GetLooks(player);
        SetAvatar(avatarSprite, avatar, frameSprite, frame);
    }

    public static void SetPlayerAvatar(Sprite? avatarSprite, Sprite? frameSprite) =>
        SetAvatar(avatarSprite, PlayerData.Current.AvatarData, frameSprite, PlayerData.Current.FrameData);

    internal static void Show(Sprite? sprite, Atlas? atlas, ItemData? item)
    {
        if (sprite is null)
            return;

        sprite.enabled = atlas is not null && item is not null;
        if (sprite.enabled)
        {
            sprite.atlas = atlas;
            sprite.spriteName = item!.Icon;
        }
    }
}
