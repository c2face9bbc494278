namespace Game.UI;

/// <summary>Pictures that the design data names.</summary>
public static class CardIcons
{
    /// <summary>A ship's picture comes before the avatar that has its name.</summary>
    public static (Atlas Atlas, SpriteData Sprite)? Find(string? icon)
    {
        if (string.IsNullOrEmpty(icon))
            return null;

        Atlas? atlas = UIResourcesContainer.GetContainer()?.GetAtlasByName("ShipIconAtlas");
        return (atlas?.Get(icon) is not null || UIResourcesContainer.TryGetAtlasForItemIcon(icon, out atlas))
            ? (atlas, atlas.Get(icon)!)
            : null;
    }

    /// <summary>Shows the named picture, or none: a card that is used again must not keep the picture of another thing.</summary>
    public static void ShowIcon(this Sprite? sprite, string? icon)
    {
        if (sprite is null)
            return;

        (Atlas Atlas, SpriteData Sprite)? found = Find(icon);
        sprite.enabled = found is not null;
        if (found is var (atlas, data))
        {
            sprite.atlas = atlas;
            sprite.spriteName = data.name;
        }
    }

    /// <summary>The same in a colour. Where nothing is named, the others in its row close up.</summary>
    public static void ShowIcon(this Sprite sprite, string? icon, Color color)
    {
        sprite.obj.SetActive(!string.IsNullOrEmpty(icon));
        sprite.ShowIcon(icon);
        sprite.color = color;
    }
}
