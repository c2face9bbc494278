namespace Game.Data;

/// <summary>The place of a chest in the shop: silver on the left, gold on the right.</summary>
public enum ContainerPosition { Invalid = -1, Left = 0, Right = 1, Event = 2, Skin = 3, Count = 4 }
