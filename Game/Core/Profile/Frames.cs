namespace Game.Core;

/// <summary>Which frame stands round a player's avatar.</summary>
public static partial class Frames
{
    public const string AtlasName = "frames_atlas";

    /// <inheritdoc cref="Avatars.GetDefaultAvatar"/>
    public static FrameData? GetDefaultFrame(int? playerId = null) =>
        Avatars.Pick(FrameStorage.Instance.Items.Where(frame => frame.IsDefaultFrame), playerId);

    public static bool IsAvailableFrame(FrameData frame) => frame.IsDefaultFrame || PlayerData.Current.Inventory.GetCount(frame.Id) > 0;

    /// <summary>The title that unlocks the frame.</summary>
    public static PlayerTitleData? TryGetTitleAssociatedWithFrame(FrameData frame) =>
        PlayerTitleStorage.Instance.Items.FirstOrDefault(title => title.FrameIds.Contains(frame.Id));
}
