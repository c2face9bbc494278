namespace Game.UI;

/// <summary>Shows nothing, and keeps pointer and back key from all windows below it.</summary>
[StaysOnBack]
public sealed class ColliderWindow : Window;
