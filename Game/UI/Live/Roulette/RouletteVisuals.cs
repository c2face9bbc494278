namespace Game.UI;

/// <summary>The colours of a prize wheel.</summary>
public readonly record struct RouletteVisualsData(Color RouletteColor, Color RouletteTrailColor);

/// <summary>The colours of the steps that the power panel has reached, and of those above.</summary>
public readonly record struct RoulettePowerPanelVisualsData(Color EnabledColor, Color DisabledColor);

/// <summary>The character beside a prize wheel. Its size holds the place on the screen, too: x, y, width and height.</summary>
public readonly record struct CharacterStyle(string CharacterSprite, Vector2 Position, Vector2 Rotation, Vector4 Size);
