namespace Game.UI;

/// <summary>Other players, for the samples of the windows that show them.</summary>
public static class SamplePeople
{
    private const int HOUR = 3600;

    private static readonly string[] s_names =
        ["Marlow [b]Quill", "Ottoline", "Brandt Ferro", "WWWWWWWWWWWWWWWWWWWW", "Sister Lantern", "Pim", "Old Tallow", "Jessamy Vane"];

    /// <summary>The same one for the same id. One name is as wide as names can be, and another brings mark-up.</summary>
    public static PlayerInfo Get(int clientId) => Fill(new PlayerInfo(), clientId);

    public static List<FriendInfo> GetFriends(int count) =>
        [.. Enumerable.Range(1, count).Select(id => (FriendInfo)Fill(new FriendInfo(), id))];

    private static PlayerInfo Fill(PlayerInfo player, int clientId)
    {
        int number = Math.Abs(clientId);
        player.ClientId = clientId;
        player.Name = s_names[number % s_names.Length];
        player.Level = 12 + number * 7 % 90;
        player.AvatarData = Avatars.Pick(AvatarStorage.Instance.Items, number * 5);
        player.FrameData = Frames.GetDefaultFrame(number);
        player.TitleId = number % 5 == 0 ? PlayerTitleStorage.Instance.Items.First().Id : -1;
        player.LastActiveTime = DateTime.UtcNow.AddSeconds(-HOUR * (number % 4) * number).Ticks;
        return player;
    }
}
