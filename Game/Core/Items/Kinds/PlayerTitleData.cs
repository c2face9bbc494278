namespace Game.Core;

/// <summary>A title shown before the player's name. It may bring avatars and frames with it.</summary>
public sealed class PlayerTitleData : ItemData
{
    private const int LABEL_COLOR_DIGITS = 6;

    /// <summary>Eight hexadecimal digits: red, green, blue, alpha.</summary>
    public string Color { get; set; } = "ffffffff";

    public List<int> AvatarIds { get; set; } = [];
    public List<int> FrameIds { get; set; } = [];

    /// <summary>Whether the title is offered to those who lack it only while its event runs.</summary>
    public bool IsEvent { get; set; }

    public int SortOrder { get; set; }
    public bool HideUntilReceived { get; set; }

    public IReadOnlyList<AvatarData> Avatars => [.. AvatarIds.Select(Get<AvatarData>).OfType<AvatarData>()];
    public IReadOnlyList<FrameData> Frames => [.. FrameIds.Select(Get<FrameData>).OfType<FrameData>()];

    public override string Name => TextStorage.Items_PlayerTitle.Item(Id).Name;
    public override string Desc => TextStorage.Items_PlayerTitle.Item(Id).Desc;

    /// <summary>The name in its colour, as label mark-up. Labels know no alpha digits and would print them.</summary>
    public string Value => $"[{Color[..Math.Min(Color.Length, LABEL_COLOR_DIGITS)].ToUpperInvariant()}]{Name}[-]";

    public static new PlayerTitleData? Get(int id) => PlayerTitleStorage.Instance.Get(id);

    public static new bool Exist(int id) => PlayerTitleStorage.Instance.Contains(id);
}
