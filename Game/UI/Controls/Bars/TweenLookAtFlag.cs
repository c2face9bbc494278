namespace Game.UI;

/// <summary>On the caster's effect of an ability: the ship turns towards its target.</summary>
public sealed class TweenLookAtFlag : Component;
