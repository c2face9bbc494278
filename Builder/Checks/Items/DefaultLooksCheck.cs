/*
 * Sends avatars and frames through the same generic test, which takes the table, the condition for
 * a free item and the atlas, then compares how many looks each title names with how many it gets.
 */
namespace Builder;

/// <summary>A new player has an avatar and a frame, and whatever a title brings exists.</summary>
public sealed class DefaultLooksCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        CheckFree(build, AvatarStorage.Instance.Items, avatar => avatar.IsDefaultAvatar, Avatars.AtlasName);
        CheckFree(build, FrameStorage.Instance.Items, frame => frame.IsDefaultFrame, Frames.AtlasName);
        foreach (PlayerTitleData title in PlayerTitleStorage.Instance.Items)
        {
            // A title with three AvatarIds and only two Avatars has named one that wasn't found.
            if (title.Avatars.Count < title.AvatarIds.Count || title.Frames.Count < title.FrameIds.Count)
                build.Error(title, "the title names an avatar or a frame that does not exist");
        }
    }

    private static void CheckFree<T>(ContentBuild build, IReadOnlyList<T> items, Func<T, bool> isFree, string atlas) where T : ItemData
    {
        // An empty table passes, and the count also guards items[0], to which the report is tied.
        if (items.Count > 0 && !items.Any(isFree))
            build.Error(items[0], $"at least one {typeof(T).Name} must be free from the start");

        // Only free items are held against the names in the atlas folder.
        HashSet<string> sprites = [.. build.Files($"ui/atlases/{atlas}").Select(file => file.Name)];
        foreach (T item in items.Where(item => isFree(item) && !sprites.Contains(item.Icon)))
            build.Error(item, $"ui/atlases/{atlas} has no sprite \"{item.Icon}\"");
    }
}
