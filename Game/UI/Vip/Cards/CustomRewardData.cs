namespace Game.UI;

/// <summary>A reward that is no item: it brings its own picture and texts.</summary>
public readonly record struct CustomRewardData(int Amount, string Name, string Description, SpriteAsset? Sprite);
