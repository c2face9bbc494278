namespace Game.UI;

/// <summary>The colours of a prize wheel.</summary>
public readonly record struct RouletteVisualsData(Color RouletteColor, Color RouletteTrailColor);

/// <summary>The colours of the steps that the power panel has reached, and of those above.</summary>
public readonly record struct RoulettePowerPanelVisualsData(Color EnabledColor, Color DisabledColor);

/// <summary>The character beside a prize wheel. Its size holds the place on the screen, too: x, y, width and height.</summary>
public readonly record struct CharacterStyle(string CharacterSprite, Vector2 Position, Vector2 Rotation, Vector4 Size);

/// <summary>Colours a wheel and its trail.</summary>
public sealed class RouletteVisualStyleApplier : Component
{
    [Serialize] private List<Sprite> m_wheelSprites = [];
    [Serialize] private Sprite? m_trailSprite;

    public void ApplyConfigs(RouletteVisualsData visuals)
    {
        m_wheelSprites.ForEach(sprite => sprite.color = visuals.RouletteColor.WithAlpha(sprite.color.a));
        m_trailSprite?.color = visuals.RouletteTrailColor;
    }
}

/// <summary>Draws the character that a wheel's configuration puts beside it.</summary>
public sealed class CharacterDrawWIthStyle : Component
{
    [Serialize] private Sprite m_sprite = null!;

    public void ApplyConfig(bool showCharacter, CharacterStyle style)
    {
        bool isKnown = UIResourcesContainer.TryGetMainAtlasForIcon(style.CharacterSprite, out Atlas? atlas);
        m_sprite.obj.SetActive(showCharacter && isKnown && style.CharacterSprite.Length > 0);
        if (!m_sprite.obj.activeSelf)
            return;

        m_sprite.atlas = atlas;
        m_sprite.spriteName = style.CharacterSprite;
        Transform place = m_sprite.transform;
        place.localRotation = Quaternion.Euler(style.Rotation.x, 0, style.Rotation.y);
        place.localPosition = new Vector3(style.Size.x, style.Size.y, place.localPosition.z);
        (m_sprite.width, m_sprite.height) = ((int)style.Size.z, (int)style.Size.w);
        m_sprite.MarkChanged();
    }
}
