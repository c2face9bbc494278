namespace Game.Core;

/// <summary>The title that the player shows with his name: one of those in his inventory, or none.</summary>
public static class PlayerTitleManager
{
    private const int NONE = -1;

    public static bool HasTitle(int id) => PlayerTitleData.Exist(id) && PlayerData.Current.Inventory.GetCount(id) > 0;

    /// <summary>Does nothing with a title that the player doesn't own.</summary>
    public static void EquipTitle(int id)
    {
        if (id != NONE && !HasTitle(id))
            return;

        // The commit that comes last is under way before the restart asks for the server's copy.
        PlayerData.Current.EquippedTitleId = id;
        ChatObserverTask.Start();
        GameCore.Instance?.Resync();
        DataSync.CommitAll();
    }

    public static void UnequipTitle() => EquipTitle(NONE);

    /// <summary>Takes off a title that the player no longer owns.</summary>
    public static PlayerTitleData? GetEquippedTitle()
    {
        PlayerData player = PlayerData.Current;
        if (HasTitle(player.EquippedTitleId))
            return PlayerTitleData.Get(player.EquippedTitleId);

        player.EquippedTitleId = NONE;
        return null;
    }

    public static int GetEquippedTitleId() => GetEquippedTitle()?.Id ?? NONE;

    public static bool IsTitleEquipped() => GetEquippedTitle() != null;

    public static bool IsTitleEquipped(int id) => GetEquippedTitle()?.Id == id;
}
