namespace Game.UI;

/// <summary>What scripts can do in the hangar.</summary>
internal static class HangarCommands
{
    /// <summary><c>hangar HERO [SKIN]</c>: puts a ship on the platform, owned or not.</summary>
    [DevCommand("hangar")]
    private static void Show(string[] words)
    {
        if (words is not [var name, ..] || HangarCore.Instance is not { } hangar)
            throw new ArgumentException("hangar HERO [SKIN], in the hangar's scene");

        HeroInstance ship = HeroInstance.Create(ItemCommands.Find(name, HeroData.Get, HeroStorage.Instance.Items, "ship").Id, 1)!;
        ship.SkinIndex = words.Length > 1 ? int.Parse(words[1], null) : 0;
        hangar.LoadModel(ship);
    }

    /// <summary><c>hangar lightning [COLOUR]</c></summary>
    [DevCommand("hangar lightning")]
    private static void Lightning(string[] words) =>
        HangarCore.Instance?.PlayLightning(words.Length > 0 && Color.TryParse(words[0], out Color color) ? color
            : new Color(0.45f, 0.85f, 1, 1));
}
