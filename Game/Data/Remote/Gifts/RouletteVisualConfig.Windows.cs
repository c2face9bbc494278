namespace Game.Data;

// In the form in which the wheel and its neighbours take them.
public sealed partial class RouletteVisualConfig
{
    public RouletteVisualsData RouletteVisualsData => new(RouletteColorValue, RouletteTrailColorValue);
    public RoulettePowerPanelVisualsData PowerPanelVisualsData => new(PowerPanelColorValue, PowerPanelColorValue);

    public CharacterStyle CharacterStyle =>
        new(CharacterSpriteName, CharacterPositionV2Value, CharacterRotationV2Value, CharacterSizeV4Value);
}
